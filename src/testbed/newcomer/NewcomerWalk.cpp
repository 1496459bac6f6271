#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"

namespace {

double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }

void fightOften(Role& role) { reportDeed(role, Deed::FightInArena, 10); }

/// Came on the server nine days ago.
void comeNineDaysAgo(Role& role) {
    role.game.store("CreateTime", role.game["CreateTime"].whole() - 9 * kSecondsADay);
}

}  // namespace

WALK(newcomer_week, Newcomer, fightOften) {
    player.tap("btnNewerTask");
    const double before = diamonds();
    player.tapRow("登录游戏", "btnGetAward");
    CHECK_EQ(diamonds(), before + 20);
    player.rest(3);
    player.tapRow("在竞技场挑战10次", "btnGetAward");
    player.rest(3);
    CHECK_EQ(player.read("lbScore"), "2");
    player.tap("group.3");
    picture("offer");
    player.tapEach({"btnBuy", "btnYes"});
    CHECK_EQ(diamonds(), before + 20 - 500);
    player.rest(3);
    player.tapEach({"group.2", "tab2"});
    picture("tomorrow");
    player.tapEach({"tab1", "group.1"});
    player.tapRow("通关第1章", "btnGo");
    CHECK(player.seesWindow("qyWarPathWnd"));
}

WALK(newcomer_second_week, Veteran, comeNineDaysAgo) {
    player.tap("btnNewerNextTask");
    CHECK_EQ(player.countRows(), 18);
    const double before = diamonds();
    player.tapRow("登录游戏", "btnGetAward");
    CHECK(diamonds() > before);
}
