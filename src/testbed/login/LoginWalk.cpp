/*
 * Travels the road of the login up to the notice, closes it and opens the window about age.
 */
#include "testbed/Road.h"
#include "testbed/Walk.h"

WALK(login_age, Icon) {
    travel(player, {"logo", "sign-in", "registration", "notice"});
    player.tap("btnClose");
    player.tap("ageBtn");
    player.waitForWindow("qyAgePopWnd");
}
