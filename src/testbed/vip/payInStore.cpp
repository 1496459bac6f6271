/*
 * Confirms a purchase, and can also wait out and close the window that a risen level may open.
 */
#include "testbed/vip/payInStore.h"

#include "testbed/Traveller.h"

void payInStore(Traveller& player) { player.tap("btnYes"); }

void payAndSeeVipRise(Traveller& player) {
    payInStore(player);
    player.rest(4);
    if (player.seesWindow("qyShowVipLevelUpWnd")) player.pressBack();
}
