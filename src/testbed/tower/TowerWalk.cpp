/*
 * Climbs the tower, opens its chests, buys buffs, sweeps the lower layers and claims score and
 * first-clear awards. Each walk enters by the city building. Those about chests and buffs are
 * first placed on a layer that has them by standOn, so they needn't fight their way up.
 */
#include "battle/Battle.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "localserver/NewDay.h"
#include "localserver/tower/Climb.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/common/closeGains.h"

namespace {

// The layer is a template argument so that standOn<3> or standOn<6> is a plain function taking
// just the role, as a walk's preparation must be. The day is started before the role enters the
// layer.
template <int layer>
void standOn(Role& role) {
    startDay(role);
    enterLayer(role, layer);
}

void enterTower(Traveller& player) {
    visitBuilding(player, EBuildingType::Bgz);
    player.tap("btnTower");
}

}  // namespace

WALK(tower_climb, Veteran) {
    enterTower(player);
    CHECK_EQ(player.read("lbLayer"), "第1层");
    player.rest(1.5);
    picture("opponent");
    player.tap("btnFight");
    winBattle(player, "qyPataBalanceWinWnd");
    player.rest(1.5);
    picture("victory");
    player.tap("btnReturn");
    CHECK_EQ(player.toast(), "挑战成功，继续前进吧");
    CHECK_EQ(player.read("dgDayScore"), "100");
    player.rest(1.5);
    picture("beaten");
    player.tap("btnNext");
    CHECK_EQ(player.read("lbLayer"), "第2层");
    CHECK(player.find("btnFight"));
    CHECK_EQ(player.read("firstAwards/award.2/lbNum"), "12000");
}

WALK(tower_cards, Veteran, standOn<3>) {
    enterTower(player);
    // Going on is refused until a chest has been opened, so this first tap must bring a toast and
    // no new layer.
    player.tap("btnNext");
    CHECK_EQ(player.toast(), "请先开启一个宝箱");
    player.tap("card.1");
    closeGains(player);
    // Read after the first chest, so the 5 diamonds are the price of the second alone.
    const double diamonds = g_GameData.Wealth[ECommonAwardType::Diamond];
    player.tap("card.2");
    closeGains(player);
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], diamonds - 5);
    player.rest(1);
    picture("turned");
    player.tap("btnNext");
    CHECK_EQ(player.read("lbLayer"), "第4层");
}

WALK(tower_buffs, Veteran, standOn<6>) {
    enterTower(player);
    player.rest(1);
    picture("offers");
    player.tap("buff.2");
    CHECK_EQ(player.read("buff.2/lbHint"), "已购买");
    player.tap("btnBuffs");
    CHECK_EQ(player.readRow(0, "lbCount", "buffs"), "(4)");
    picture("held");
    constexpr Vec2 kBesideTheList{200, 400};
    // Taps at a point outside the list of buffs, to put it away before the buttons below are used.
    player.tapAt(kBesideTheList);
    player.tap("btnNext");
    player.tap("btnFight");
    player.tap("btnStart");
    player.waitForWindow("qyCombatWnd");
    // Looks into the battle's own record: the buff bought in the tower must have come along, and
    // exactly once.
    CHECK_EQ(g_CombatSystem->battle()->record.SelfFormation[0].BuffList.size(), 1U);
}

WALK(tower_sweep, Veteran) {
    enterTower(player);
    player.tap("btnSweep");
    player.tap("buff.1");
    CHECK_EQ(player.read("buff.1/lbHint"), "已购买");
    // The buff pages go up ten layers at a time; after the last, the same button leads on to the
    // chests.
    for (const char* layer : {"第16层", "第26层", "第36层"}) {
        player.tap("btnBuffNext");
        CHECK_EQ(player.read("lbBuffLayer"), layer);
    }
    player.tap("btnBuffNext");
    CHECK_EQ(player.read("lbCardLayer"), "第3层");
    picture("cards");
    // Opens one chest on each page until there is no next button, so the number of pages isn't
    // fixed here.
    while (player.find("btnAwardNext")) {
        player.tap("card.3");
        closeGains(player);
        player.tap("btnAwardNext");
        player.rest(0.5);
    }
    player.waitForControl("btnContinue");
    player.rest(0.5);
    picture("awards");
    player.tap("btnContinue");
    CHECK_EQ(player.read("lbLayer"), "第46层");
}

WALK(tower_awards, Veteran) {
    enterTower(player);
    player.tap("btnRank");
    player.waitForWindow("qyRankListWnd");
    picture("ranking");
    player.pressBack();
    // The tower must be in front again before btnScore can be tapped.
    player.waitFor("the tower to be back", [&] { return player.seesWindow("qyPataWnd"); });
    player.rest(0.5);

    player.tap("btnScore");
    player.tapRow(0, "btnClaim");
    closeGains(player);
    CHECK(player.seesText("已领取"));
    picture("claimed");
    player.tap("btnClose");

    player.tap("btnFirstAward");
    player.tapRow(0, "btnClaim");
    closeGains(player);
    // The claimed row has gone from the top, and the award for layer 2 has moved up.
    CHECK_EQ(player.readRow(0, "lbLayer"), "通关第2层");
    picture("first-clears");
}
