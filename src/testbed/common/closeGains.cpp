/*
 * Sees qyAwardWnd appear before waiting for its end, lest a late window be missed.
 */
#include "testbed/common/closeGains.h"

#include "testbed/Traveller.h"

void closeGains(Traveller& player) {
    player.waitForWindow("qyAwardWnd");
    player.waitFor("the gains to be gone", [&] { return !player.seesWindow("qyAwardWnd"); });
}
