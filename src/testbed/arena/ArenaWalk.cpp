/*
 * Plays the arena: fights with their records and statistics, line-ups, sweeping, and worship at
 * home and across servers. Most walks enter through the building; the one across servers opens its
 * window directly. Battles are decided by the helpers for winning and losing, so a walk can rely
 * on the outcome. Ranks shown in windows are compared with the server's role, while coins and gold
 * are read from the game's data before and after.
 */
#include "gamelogic/arena/Openers.h"
#include "gamelogic/crossserver/Openers.h"
#include "localserver/arena/ArenaLadder.h"
#include "protocol/common/Messages.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"

namespace {

// Read from the server's role, so comparing it with a window shows whether the player has been
// told the right rank.
int ownRank(LocalGame& game) { return kArena.of(game.role()).ArenaBaseInfo.Rank; }

/// What every hero did in a battle, as the window of its statistics shows it.
std::string statistics(Traveller& player) {
    player.waitForWindow("qyBalanceWnd");
    player.rest(1.5);
    std::string numbers;
    for (const auto side : {"own", "enemy"})
        for (int hero = 1; hero <= 5; ++hero)
            for (const auto amount : {"damage", "behit", "cure"})
                numbers += player.read(fmt::format("{}.{}/{}/number", side, hero, amount)) + " ";
    // Two sides, five heroes and three amounts make 30 numbers in a fixed order. As one string,
    // the statistics of a battle can be compared with those of its record in a single check.
    return numbers;
}

// With rank 1 as the best so far, a win brings no new best. arena_rise therefore meets
// qyArenaRankUpWnd instead of the window with the old and new rank that arena_challenge sees.
void haveBeenFirst(Role& role) { kArena.of(role).ArenaBaseInfo.BestRank = 1; }

}  // namespace

WALK(arena_challenge, Veteran) {
    visitBuilding(player, EBuildingType::Arena);
    player.waitForControl("player.1/btnFight");
    // Name and rank are taken before the fight, as the win changes the player's rank and with it
    // the list of opponents.
    const std::string opponent = player.read("player.1/lbName");
    const int before = ownRank(game);
    player.tap("player.1/btnFight");
    player.tap("btnArenaFight");
    winBattle(player);
    player.tap("btnStat");
    const std::string fought = statistics(player);
    player.pressBack();
    player.tap("btnReturn");
    CHECK_EQ(player.read("dgOldRank"), std::to_string(before));
    CHECK_EQ(player.read("dgNewRank"), std::to_string(ownRank(game)));
    CHECK(ownRank(game) < before);
    player.rest(1);
    picture("new-best");
    player.pressBack();
    CHECK_EQ(player.read("dgRank"), std::to_string(ownRank(game)));
    CHECK_EQ(player.read("lbFights"), "4/5");

    player.tap("btnRecord");
    CHECK_EQ(player.readRow(0, "lbName"), opponent);
    // The record shows the places gained: from rank 10 to rank 7 it would read 3.
    CHECK_EQ(player.readRow(0, "lbChange"), std::to_string(before - ownRank(game)));
    picture("record");
    player.tapRow(0, "btnRecord");
    // The record must give the same 30 numbers as the window right after the fight.
    CHECK_EQ(statistics(player), fought);
    CHECK(player.seesText(opponent));
    picture("statistics");
    player.pressBack();

    // The contests between servers lead to the list of all battles.
    ask::WS_Common_RecordList_Req();
    player.waitForWindow("qyBattleRecordWnd");
    CHECK_EQ(player.readRow(0, "lbName"), opponent);
    player.tapRow(0);
    CHECK_EQ(statistics(player), fought);
}

WALK(arena_rise, Veteran, haveBeenFirst) {
    visitBuilding(player, EBuildingType::Arena);
    player.tap("player.1/btnFight");
    player.tap("btnArenaFight");
    winBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyArenaRankUpWnd");
    player.rest(0.7);
    picture("counting");
    // Nothing is tapped here: the band has to go away by itself before the rank below it is read.
    player.waitFor("the band to be gone", [&] { return !player.seesWindow("qyArenaRankUpWnd"); });
    CHECK_EQ(player.read("dgRank"), std::to_string(ownRank(game)));
}

WALK(arena_line_up, Veteran) {
    visitBuilding(player, EBuildingType::Arena);
    player.tap("btnAward");
    player.waitForWindow("qyRankAwardWnd");
    player.pressBack();
    player.tap("btnRule");
    player.waitForWindow("qyRuleCommonWnd");
    player.pressBack();
    player.tap("btnFormation");
    // The last argument names the list in which the row is looked for.
    player.tapRow(0, "btnTouch", "heroList");
    player.waitForWindow("qyRank_TipSingleWnd");
    player.tap("btnDetail");
    player.waitForWindow("qyHeroDetailWnd");
}

WALK(arena_sweep, Veteran) {
    visitBuilding(player, EBuildingType::Arena);
    const double coins = g_GameData.Wealth[ECommonAwardType::Arena];
    player.tap("player.5/btnSweep");
    player.waitForWindow("qyPataSaoDangAwardWnd");
    player.tap("btnContinue");
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Arena], coins + 100);
    // One sweep uses up all five fights, which is what makes btnReset worth tapping next.
    CHECK_EQ(player.read("lbFights"), "0/5");
    player.rest(1);
    picture("no-fights-left");
    player.tap("btnReset");
    player.tap("btnYes");
    CHECK_EQ(player.read("lbFights"), "5/5");
}

WALK(arena_worship, Veteran) {
    visitBuilding(player, EBuildingType::Arena);
    player.tap("btnFame");
    player.rest(1);
    // A check that something is absent passes at once, so the rest before it gives a wrongly
    // opened window time to appear.
    CHECK(!player.seesWindow("qyTipPlayerWnd"));
    player.tapRow(0);
    player.waitForWindow("qyTipPlayerWnd");
    player.pressBack();
    const double gold = g_GameData.Wealth[ECommonAwardType::Gold];
    player.rest(1);
    player.tap("btnWorship");
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Gold], gold + 10000);
    player.rest(3);
    picture("worshipped");
    player.tap("btnGo");
    player.waitForWindow("qyArenaWnd");
}

WALK(arena_worship_across_servers, Veteran) {
    showCSWorshipWnd();
    const double coins = g_GameData.Wealth[ECommonAwardType::Arena];
    player.tapRow(0);
    player.tap("btnWorship");
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Arena], coins + 100);
    player.rest(3);
    picture("worshipped");
    player.tapRow(3);
    player.tap("btnChallenge");
    // The duel has loaded once this layer is there; a picture taken earlier would not show it.
    player.waitFor("the opponent's name", [&] { return player.find("layerRecord"); });
    player.rest(2);
    picture("duel");
    loseComingBattle(player, "qyBalanceLoseWnd");
    player.rest(1.5);
    picture("beaten");
    player.tap("btnReturn");
    player.waitForWindow("qyCSWorshipWnd");
}
