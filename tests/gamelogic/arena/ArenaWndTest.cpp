/*
 * Walks through the arena's windows with a veteran role: opponents, sweeps, resets, the way into a
 * fight, celebrations, records and the worship of the leader. Some tests let the local server
 * answer, with switches that refuse a request or drop the line; others write a state into the
 * arena handler and send the matching event. Counts of sent requests show whether a refusal came
 * from the window itself or from the server.
 */
#include "base/data/Json.h"
#include "base/event/qyGameEvent.h"
#include "base/text/formatText.h"
#include "battle/ECombatType.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/result/Events.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/Openers.h"
#include "localserver/ServerTime.h"
#include "localserver/arena/ArenaLadder.h"
#include "protocol/Frame.h"
#include "protocol/arena/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/rank/Messages.h"
#include "testbed/combat/decideBattle.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

class ArenaWnd : public AsVeteran {
protected:
    // The rest gives the server's answer time to arrive; a tell() before that could be overwritten
    // by it.
    void open() {
        showArenaWnd();
        player.rest(1.5);
    }
    // The id is 900 plus the rank, so a request can be traced back to the opponent: rank 41 is
    // player 941.
    static Value opponent(int rank) {
        const Value card = Value::record(
            {{"PlayerId", 900 + rank}, {"Rank", rank}, {"Level", 50}, {"RoleName", "?"}, {"HeadId", 2001}});
        return Value::record({{"PlayerFormationInfo", Value::record({{"PlayerTipsInfo", card}})}});
    }
    // Replaces the server's answer: the JSON gives the player's own numbers, the list the
    // opponents, and the event makes the window redraw. Without a list the opponents are emptied.
    void tell(const char* arena, const Value::List& opponents = {}) {
        Value info = *readJson(arena);
        info.set("PlayerList", opponents);
        g_Self->kArenaHandler->updateArenaInfoData(info);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Arena);
        player.rest(0.1);
    }
    std::size_t sent(MessageId request) const { return game.sent(request).size(); }
};

TEST_F(ArenaWnd, ShowsFiveOpponentsAndOffersToSweepThoseFurtherDown) {
    open();
    Value::List seven;
    // With the player on rank 12, the first three stand above and can be fought, while those from
    // 40 on stand below and can be swept.
    for (const int rank : {5, 8, 11, 40, 41, 42, 43}) seven.push_back(opponent(rank));
    tell(R"({"ArenaBaseInfo": {"Rank": 12}, "ArenaCombatInfo": {"CombatCount": 5, "MaxCombatCount": 5}})",
         seven);
    EXPECT_TRUE(player.find("player.1/btnFight"));
    EXPECT_FALSE(player.find("player.1/btnSweep"));
    EXPECT_FALSE(player.find("player.4/btnFight"));
    // Five of five fights are used, so 5 - 5 = 0 sweeps are left.
    EXPECT_EQ(player.read("player.5/btnSweep"), "扫荡0次");
    EXPECT_EQ(player.read("lbFights"), "0/5");
    player.tap("player.5/btnSweep");
    EXPECT_EQ(game.sent(MSG_ID::WS_Arena_SaoDang_Req).back()["PlayerId"].integer(), 941)
        << "grey buttons ask all the same";
    player.rest(0.5);  // who is refused is told who stands there now

    // Rank 5001 lies beyond the awards, and an empty record among the opponents must not become a
    // card.
    tell(R"({"ArenaBaseInfo": {"Rank": 5001}, "ArenaCombatInfo": {"CombatCount": 1, "MaxCombatCount": 5}})",
         {opponent(1), Value::record()});
    EXPECT_FALSE(player.find("award")) << "too low for an award";
    EXPECT_TRUE(player.find("player.1"));
    EXPECT_FALSE(player.find("player.2"));
}

TEST_F(ArenaWnd, KeepsLevelsSecretWhileTheServerIsYoung) {
    const double now = static_cast<double>(serverTime());
    // The opening period still runs for thirty days, and it is this end that hides the levels. It
    // is stored before the window opens.
    g_GameData.store("ActivityOp", Value::record({{"EndTm", now + 30.0 * kSecondsADay}}));
    open();
    EXPECT_EQ(player.read("player.1/lbLevel"), "等级保密");
    player.tap("player.1/btnFight");
    player.waitForWindow("qyTipPlayerWnd");
    EXPECT_EQ(player.read("player/lbLevel"), "等级保密");
    // Both enemies have level 7. The record of type 1 hides it, the one of type 6 shows it, so
    // secrecy depends on the kind of battle.
    showBattleRecord(
        *readJson(R"([{"BattleType": 1, "Result": 2, "EnemyBaseInfo": {"Level": 7, "HeadId": 2001}},
                                   {"BattleType": 6, "Result": 0, "EnemyBaseInfo": {"Level": 7, "HeadId": 2001}}])"));
    player.rest(1);
    EXPECT_EQ(player.readRow(0, "lbLevel"), "等级保密");
    EXPECT_EQ(player.readRow(1, "lbLevel"), "7级");
    EXPECT_EQ(player.readRow(1, "lbKind"), "逐鹿中原");
}

TEST_F(ArenaWnd, AVictoryThatWasReportedTwiceShowsItsAwards) {
    // The line had stalled, and then brings both answers at once.
    game.lines().insteadOfAnswer = [](const std::string& text) {
        const auto frame = readFrame(text);
        const bool isResult = frame && frame->id == MSG_ID::WS_Arena_FightResult_Ack;
        // Two copies of the fight's result, one of anything else, including text that can't be
        // read as a frame.
        return std::vector<std::string>(isResult ? 2 : 1, text);
    };
    open();
    player.tap("player.1/btnFight");
    player.tap("btnArenaFight");
    winBattle(player);
    // The second result must not wipe the awards that the first one brought.
    const std::vector<Award> gains = readAwards(g_CombatSystem->combatData->awardList);
    EXPECT_TRUE(std::ranges::count(gains, ECommonAwardType::Arena, &Award::awardType));
}

TEST_F(ArenaWnd, SellsFightsOnlyWhenAllAreFought) {
    open();
    const auto fight = [&](int fights, int resets) {
        // Doubled braces are literal ones for fmt, so just the two single pairs are filled. The
        // formatted string lives until tell() returns, which makes its c_str() usable there.
        tell(fmt::format(R"({{"ArenaBaseInfo": {{"Rank": 9}}, "ArenaCombatInfo":
                 {{"CombatCount": {}, "MaxCombatCount": 5, "ResetCount": {}}}}})",
                         fights, resets)
                 .c_str());
    };
    // CombatCount counts fights already fought: 4 of 5 leaves one, and a reset is refused as
    // needless.
    fight(4, 0);
    player.tap("btnReset");
    EXPECT_EQ(player.toast(), "挑战次数未用完，无需重置") << "one is left";
    fight(5, 99);
    player.tap("btnReset");
    EXPECT_EQ(player.toast(), "今日重置次数已用完");
    fight(5, 0);
    // One diamond short of the price of 20. The question is still asked, and the lack is told
    // after the yes.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 19);
    player.tap("btnReset");
    EXPECT_TRUE(player.seesText("20钻石"));
    player.tap("btnYes");
    EXPECT_EQ(player.toast(), "钻石不足");
    EXPECT_EQ(sent(MSG_ID::WS_Arena_Reset_Req), 0U);
}

TEST_F(ArenaWnd, NobodyFightsWithoutHeroesOrFights) {
    open();
    EXPECT_TRUE(canChanllenge());
    // Having no fights left is noticed at the card's fight button, before the line-up opens.
    tell(R"({"ArenaBaseInfo": {"Rank": 9}, "ArenaCombatInfo": {"CombatCount": 5, "MaxCombatCount": 5}})",
         {opponent(1)});
    player.tap("player.1/btnFight");
    player.tap("btnArenaFight");
    EXPECT_EQ(player.toast(), "挑战次数不足");
    EXPECT_FALSE(player.seesWindow("qyEmbattleWnd"));
    // Without a formation the check fails by itself and brings its own toast.
    g_Self->kFormation->reset();
    EXPECT_FALSE(canChanllenge());
    EXPECT_EQ(player.toast(), "请先布置阵容");
}

TEST_F(ArenaWnd, TheWayBackFromTheLineUpAsksForOtherOpponents) {
    open();
    // Counted after opening, so that the window's own first request doesn't blur the comparison.
    const std::size_t asked = sent(MSG_ID::WS_Arena_GetData_Req);
    player.tap("player.1/btnFight");
    player.tap("btnArenaFight");
    player.waitForWindow("qyEmbattleWnd");
    player.pressBack();
    player.waitForWindow("qyArenaWnd");
    EXPECT_EQ(sent(MSG_ID::WS_Arena_GetData_Req), asked + 1);
}

TEST_F(ArenaWnd, ANewDayAsksAgainButNoDailyTaskThatCountsOn) {
    open();
    const std::size_t asked = sent(MSG_ID::WS_Arena_GetData_Req);
    g_Self->kDailyHandler->updateDailyTask(Value::record());
    EXPECT_EQ(sent(MSG_ID::WS_Arena_GetData_Req), asked);
    // No time passes between the event and the count, so the request has to go out while the event
    // is being handled.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_NewDay);
    EXPECT_EQ(sent(MSG_ID::WS_Arena_GetData_Req), asked + 1);
}

TEST_F(ArenaWnd, OnlyAVictoryInTheArenaIsCelebrated) {
    open();
    qyArenaHandler& arena = *g_Self->kArenaHandler;
    // IsBestRank carries the number of places gained, not a yes or no; with 0 there is no new best
    // to celebrate.
    const auto win = [&](ECombatType type, int places) {
        arena.IsBestRank = places;
        g_CombatSystem->combatType = type;
        g_GameEventMgr->sendEvent(qyGameEvent::Event_BalanceOver_Win);
        player.rest(0.5);
    };
    win(COMBAT_TYPE_ARENA, 3);
    EXPECT_FALSE(player.seesWindow("qyArenaHistoryBestWnd")) << "the player comes from nowhere";
    // Visiting the line-up gives the player a place to come from. The refusals after it then rest
    // on the battle's type and the places gained.
    showEmbattleArena(arena.PlayerList.at(0).PlayerFormationInfo);
    player.rest(0.5);
    player.pressBack();
    win(COMBAT_TYPE_LEVEL, 3);
    EXPECT_FALSE(player.seesWindow("qyArenaHistoryBestWnd"));
    win(COMBAT_TYPE_ARENA, 0);
    EXPECT_FALSE(player.seesWindow("qyArenaRankUpWnd")) << "no better than before";

    // Two states in a row give the handler a rise from 500 to 20; the number read after the
    // victory is the 500 left behind.
    tell(R"({"ArenaBaseInfo": {"Rank": 500}, "ArenaCombatInfo": {}})");
    tell(R"({"ArenaBaseInfo": {"Rank": 20, "BestRank": 20}, "ArenaCombatInfo": {}})");
    win(COMBAT_TYPE_ARENA, 0);
    EXPECT_EQ(player.read("dgNumber"), "500");
    player.rest(4);
    EXPECT_FALSE(player.seesWindow("qyArenaRankUpWnd"));
    arena.updateAwardListData(
        *readJson(R"([{"Type": 2, "Count": 600}, {"Type": 1, "Count": 7}, {"Type": 3, "Count": 1}])"));
    win(COMBAT_TYPE_ARENA, 15);
    player.rest(1);
    // The old rank is worked out backwards: rank 20 now plus 15 places gained makes 35.
    EXPECT_EQ(player.read("dgOldRank"), "35");
    EXPECT_EQ(player.read("coins/dgOld"), "140");
    EXPECT_EQ(player.read("gifts/dgNew"), "20");
    EXPECT_EQ(player.read("award.1/lbCount"), "×600");
    // Three awards were handed over, yet no third one is shown.
    EXPECT_FALSE(player.find("award.3"));
}

TEST_F(ArenaWnd, RecordsStandNewestFirst) {
    const double now = static_cast<double>(serverTime());
    showArenaRecordWnd();
    player.rest(1);
    EXPECT_TRUE(player.seesText("还没有战斗记录"));
    // A negative age puts the record into the future, as a server's clock running ahead would.
    const auto fight = [&](double ago, int result, int change) {
        return Value::record({{"RecordTm", now - ago}, {"Result", result}, {"ChangeRank", change}});
    };
    // Given out of order on purpose; the rows must come as -500, 7200 and 80 hours. A change of -7
    // reads as 7, a future time as just now, and 80 hours as three full days.
    g_Self->kArenaHandler->updateRecordListData(
        Value::List{fight(80 * 3600, 1, 0), fight(-500, 0, -7), fight(7200, 1, 12)});
    g_GameEventMgr->sendEvent(qyGameEvent::Event_ArenaRecord_Ack);
    player.rest(0.5);
    EXPECT_EQ(player.readRow(0, "lbChange"), "7");
    EXPECT_EQ(player.readRow(0, "lbTime"), "刚刚");
    EXPECT_EQ(player.readRow(1, "lbChange"), "12");
    EXPECT_EQ(player.readRow(2, "lbChange"), "无变化");
    EXPECT_EQ(player.readRow(2, "lbTime"), "3天前");
}

TEST_F(ArenaWnd, ARefusedSweepLeavesEverythingUsable) {
    open();
    // The refusal must neither use up fights nor leave the button blocked, so the same tap is
    // repeated and has to succeed.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("player.5/btnSweep");
    player.rest(1);
    EXPECT_EQ(player.read("lbFights"), "5/5");
    player.tap("player.5/btnSweep");
    player.waitForWindow("qyPataSaoDangAwardWnd");
}

TEST_F(ArenaWnd, WorshipIsForTheFirstAndOnceADay) {
    // Index 9 is the tenth place, which is why row 9 further down is the player's own.
    changePlaces(game.role(), arenaPlaces(game.role())[9]);
    showArenaWorshipWnd();
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyTipPlayerWnd")) << "only who is tapped shows a card";
    const int worships = g_Self->kRankHandler->getArenaRankData(1)["LikeCount"].integer();
    // The worship counts although its answer is lost: after ten seconds the label shows one more,
    // and the second tap is refused without a second request.
    game.switches().hangUpNext = true;
    player.tap("btnWorship");
    player.rest(10);
    EXPECT_EQ(player.read("lbWorships"), formatText(10460, worships + 1));
    player.tap("btnWorship");
    EXPECT_EQ(player.toast(), "今天已经膜拜过了");
    EXPECT_EQ(sent(MSG_ID::WS_Arena_Like_Req), 1U);

    const std::size_t asked = sent(MSG_ID::WS_Player_Formation_Req);
    player.tapRow(9);
    EXPECT_EQ(player.toast(), "不能查看自己") << "the tenth";
    EXPECT_EQ(sent(MSG_ID::WS_Player_Formation_Req), asked);
    player.tapRow(1);
    player.waitForWindow("qyTipPlayerWnd");
    player.pressBack();
    player.rest(1);
    // With the second player chosen, the button for worship gives way to the challenge.
    EXPECT_FALSE(player.find("btnWorship"));
    player.tap("btnChallenge");
    player.waitForWindow("qyCombatWnd");
    EXPECT_EQ(g_CombatSystem->combatType, COMBAT_TYPE_ARENACOMMONWOR);
    EXPECT_FALSE(showArenaWorshipWnd.isShown());
    // New ranking data arrives while the window is hidden; it must not make the window fetch a
    // formation, so the count stays at the one from the tapped row.
    ask::WS_Rank_Arena_Req(true);
    player.rest(1);
    EXPECT_EQ(sent(MSG_ID::WS_Player_Formation_Req), asked + 1) << "a hidden window asks for nobody";
}

TEST_F(ArenaWnd, TheBestPlayerIsNotShownWithTheHeroesOfAnother) {
    // The player takes the first place, so that the leader shown on reopening is the player.
    changePlaces(game.role(), arenaPlaces(game.role()).front());
    showArenaWorshipWnd();
    player.rest(1);
    player.tapRow(1);
    player.waitForWindow("qyTipPlayerWnd");
    player.pressBack();
    player.rest(1);
    // These are the heroes of the second player. They must be gone when the window opens again on
    // the leader.
    EXPECT_TRUE(player.find("hero.1"));
    player.pressBack();
    player.rest(31);
    showArenaWorshipWnd();
    player.rest(1);
    EXPECT_TRUE(player.find("btnWorship")) << "the player leads the ranking";
    EXPECT_FALSE(player.find("hero.1"));
}

}  // namespace
