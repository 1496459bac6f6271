/*
 * Plays the mines that servers share: collecting, taking a place, conquering another and raiding a
 * foreign server. openMap brings each walk from the city to the map, after which mines are tapped
 * by their number and the outcome is read from the client's handler through mines(). The raid
 * alone sets the server's time by hand.
 */
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"

namespace {

qyMineCrossHandler& mines() { return *g_Self->kMineCrossHandler; }

void openMap(Traveller& player) {
    visitBuilding(player, EBuildingType::Kuafu);
    player.tap("btnMineWar");
    player.waitForWindow("qyMineCrossSceneWnd");
    // The window can be there before its map, and until currentMap gives one there are no mines to
    // tap.
    player.waitFor("the map", [] { return mines().currentMap() != nullptr; });
    player.rest(1);
}

/// Noon and a half: other servers can be raided.
std::int64_t timeOfWar() { return serverDay() * kSecondsADay + (12 - kServerTimeZone) * 3600 + 1800; }

}  // namespace

WALK(mine_collect, Veteran) {
    openMap(player);
    const double stamina = g_GameData.Wealth[ECommonAwardType::Tili];
    player.tap("mine.12");
    CHECK(g_GameData.Wealth[ECommonAwardType::Tili] > stamina);
    // The first tap collected the stamina; the same mine, now empty, opens its window instead.
    player.tap("mine.12");
    player.waitForWindow("qyMineCrossNodeInfoWnd");
    player.rest(1);
    picture("own-point");
    player.tap("btnOutput");
    player.waitForWindow("qyMineCrossResOutWnd");
    player.pressBack();
    player.pressBack();
    player.tap("btnMyMine");
    player.tapEach({"btnPlus", "btnYes"});
    CHECK_EQ(mines().own()->AttackNum, 10);
}

WALK(mine_conquer, Veteran) {
    openMap(player);
    player.tap("mine.13");
    player.tap("place.3/btnPlace");
    player.tap("btnYes");
    CHECK_EQ(mines().getMyMineCrossNode(), 13);
    player.tap("panel/btnClose");
    // Place 3 of mine 13 was taken without a fight, while this one has to be won. The role's mine
    // then changes from 13 to 8, as it holds one at a time.
    player.tap("mine.8");
    player.tap("place.1/btnPlace");
    player.tap("btnYes");
    winComingBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyMineCrossSceneWnd");
    CHECK_EQ(mines().getMyMineCrossNode(), 8);
    player.tap("btnLog");
    CHECK(player.readRow(0, "lbLog").starts_with(game.role().game.BaseInfo.RoleName));
    player.tap("panel/btnClose");
    player.tap("btnRank");
    player.row(game.role().game.BaseInfo.RoleName);
    player.tap("panel/btnClose");
    player.tap("btnBuff");
    CHECK_EQ(player.countRows(), 10);
}

WALK(mine_raid, Veteran) {
    openMap(player);
    ManualServerClock clock;
    // Set before the list of servers is opened, because raids depend on the hour. The clock lives
    // to the end of the walk, so the repair is seen at that time too.
    clock.now = timeOfWar();
    player.tap("btnServer");
    player.waitForWindow("qyMineCrossServerListWnd");
    player.tapRow("S-3", "", "servers");
    player.waitForWindow("qyMineCrossSceneWnd");
    CHECK_EQ(mines().curServerId, 3);
    player.rest(1);
    picture("other-server");
    player.tapEach({"mine.13", "btnAttack", "btnNamed"});
    winComingBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyMineCrossSceneWnd");
    player.rest(1);
    picture("ruin");
    // The battle must lead back to the raided server, not home. There the same mine answers only
    // that it is under repair, and btnMyMine leads home.
    CHECK_EQ(mines().curServerId, 3);
    player.tap("mine.13");
    CHECK(player.toast().starts_with("矿点修复中"));
    player.tap("btnMyMine");
    CHECK(mines().isAtHome());
}
