/*
 * Buys two grabs at the claw machine, takes a picture while the claw is at prize.6, and checks
 * that one grab is left.
 */
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

WALK(activity_claw_machine, Veteran) {
    visitBuilding(player, EBuildingType::WaWa);
    player.waitForWindow("qyWawajiWnd");
    player.tap("btnCoin");
    player.tap("count/btnPlus");
    player.tap("btnSure");
    CHECK_EQ(player.read("lbGrabs"), "剩余2次");
    player.tap("prize.6");
    player.rest(1.2);
    picture("grabbing");
    CHECK_EQ(player.read("lbGrabs"), "剩余1次");
}
