/*
 * Plays through the cross-server windows: match search, races, hall, ladder, worship, past seasons
 * and log. There are two copies of the state: contest() is the server's record, which tests write
 * directly, and told() is what the client holds. A change to the first reaches the second only
 * through an answer, so tests call learn() or hand the detail over themselves before they look at
 * a window. Time is twofold as well: rest() runs the game, while the season follows a clock that
 * tests move by hand.
 */
#include "battle/ECombatType.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/ruleText.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "localserver/ServerTime.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/Season.h"
#include "localserver/rank/Offices.h"
#include "protocol/Frame.h"
#include "protocol/common/Messages.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/qyDanGradingTable.h"
#include "tables/rank/qyOfficeTable.h"
#include "testbed/combat/decideBattle.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

/// In the first days of a season.
class ContestWnds : public AsVeteran {
protected:
    // The clock is set before the login, so that the login and the first answer already belong to
    // the season that follows the one just ended.
    void SetUp() override {
        clock.now = presentSeason().end + kSecondsADay;
        AsVeteran::SetUp();
        learn();
    }
    // Half a second leaves room for the answer; without the rest the client would still hold its
    // old data on return.
    void learn() {
        ask::WS_CrossServer_GetData_Req();
        player.rest(0.5);
    }
    void beginLadderRace() {
        // Two hours before the end, 7200 seconds, the ladder race is on. The clock moves first, so
        // that both answers below are given in the new phase.
        clock.now = presentSeason().end - 7200;
        ask::WS_SyncData_GameInfo_Req();
        learn();
    }
    // A reference into the server's role: writing to it changes what the next answer says, not
    // what the client knows now.
    Contest& contest() { return enterContest(game.role()); }
    qyCrossServerHandler& told() { return *g_Self->kCrossServerHandler; }
    /// What the next answer to that request will be.
    void answerNext(MessageId answer, const Value& data) {
        // The data goes under RetData, where the client looks for the body of an answer.
        game.switches().replaceNext = writeFrame(answer, Value::record({{"RetData", data}}));
    }

    ManualServerClock clock;
};

TEST_F(ContestWnds, TheRulesNameTheGradeThatOpensTheLadder) {
    const std::string grade = g_DanGradingTable.getOrEmpty(kLadderGrade).name;
    for (const char* rule : {"CrossServer", "CrossServerLadder"})
        EXPECT_THAT(ruleText(rule), testing::HasSubstr(grade));
}

TEST_F(ContestWnds, ASearchAsksTwiceAndGivesUp) {
    // Changed on the server alone, with no learn(), so the client goes by its earlier count and
    // does send the search.
    contest().Detail.SelfBaseInfo.MatchNum = 0;
    showCSMatchWnd(ECSFightType::Match);
    // Counted from the opening, one request is out after 5.5 seconds, the second by 14.5, and the
    // window has closed by 17.
    player.rest(5.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_MatchFightStart_Req), SizeIs(1));
    player.rest(9);
    EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_MatchFightStart_Req), SizeIs(2));
    EXPECT_TRUE(player.seesWindow("qyCSMatchWnd"));
    player.rest(2.5);
    EXPECT_FALSE(player.seesWindow("qyCSMatchWnd"));
    EXPECT_EQ(player.toast(), "未匹配到对手，请稍后再试");
}

TEST_F(ContestWnds, ABattleWithAForgedRecordEndsTheMeeting) {
    showCSMatchWnd(ECSFightType::Match);
    // The countdown shows that the battle data has arrived. The sign is spoiled between arrival
    // and start, so only a check made as the fight begins can notice it.
    player.waitForControl("lbCountdown");
    told().matchFightData.member("RetData").member("BattleInfo").set("Sign", "0");
    player.rest(5);
    EXPECT_FALSE(player.seesWindow("qyCSMatchWnd"));
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_EQ(player.toast(), "战斗数据校验失败");
}

TEST_F(ContestWnds, AWonMatchTellsItsScoreAndASearchInMidBattleDisturbsNothing) {
    showCSMatchWnd(ECSFightType::Match);
    player.waitForWindow("qyCombatWnd");
    // Emptied so that finding BattleInfo again below proves that a new answer came in during the
    // battle.
    told().matchFightData = {};
    ask::WS_CrossServer_MatchFightStart_Req();
    player.rest(0.5);
    EXPECT_TRUE(told().matchFightData["RetData"].has("BattleInfo"));
    EXPECT_FALSE(player.seesWindow("qyCSMatchWnd"));
    // Taken after the stray search, so that the increase by one further down belongs to the won
    // battle alone.
    const int fights = contest().Detail.SelfAchieveInfo.FightCount;
    g_CombatSystem->finish();
    showCSMatchWnd(ECSFightType::Match);
    // Gathers over all frames whether an award or a toast showed before the battle was over; a
    // look at the end alone would miss one that came and went.
    bool isToldBefore = false;
    player.afterEachFrame = [&] {
        isToldBefore |= player.seesWindow("qyAwardWnd") || !player.toast().empty();
    };
    winComingBattle(player);
    // The hook refers to a local variable, so it must be gone before the test returns.
    player.afterEachFrame = {};
    EXPECT_FALSE(isToldBefore);
    EXPECT_EQ(player.read("lbOutcome"), "挑战成功，积分提高了10");
    player.waitForControl("btnReturn");
    EXPECT_TRUE(player.find("award.1"));
    EXPECT_FALSE(player.find("dgSkillPoint") || player.find("barExp"));
    EXPECT_EQ(contest().Detail.SelfAchieveInfo.FightCount, fights + 1);
    EXPECT_EQ(told().detail().SelfAchieveInfo.FightCount, fights + 1);
}

TEST_F(ContestWnds, TheResultTellsWhatWasWonOrLost) {
    showCSMatchWnd(ECSFightType::Match);
    player.waitForWindow("qyCombatWnd");
    // A real battle has to run first, because show() writes into the combatData it leaves behind.
    g_CombatSystem->finish();
    // Sets up what a finished battle of that kind would leave, then opens the window on it, so
    // each answer can be tried without another fight.
    const auto show = [](ECSResult kind, const Value& answer) {
        g_CombatSystem->combatType = kind == ECSResult::Ladder ? COMBAT_TYPE_CSLADDER : COMBAT_TYPE_CSDANRACE;
        g_CombatSystem->combatData->balanceAckData = answer;
        showCSResultWnd(kind);
    };
    show(ECSResult::DanRace, Value::record({{"Score", -25}}));
    EXPECT_EQ(player.read("lbHint"), "积分降低25");
    show(ECSResult::Ladder, Value::record({{"Result", EBattleResult::Fail}}));
    EXPECT_EQ(player.read("lbHint"), "挑战失败");
    EXPECT_FALSE(player.find("success"));
    // A new office with a score of 0 still shows the office, but neither a rank nor an award.
    show(ECSResult::DanRace, Value::record({{"Score", 0}, {"NewOfficeId", 1002}}));
    EXPECT_FALSE(player.find("rank"));
    EXPECT_FALSE(player.find("award"));
    EXPECT_EQ(player.read("office/lbCaption"), "当前官职");
    // The answer names no earlier rank, hence the old place reads as none.
    show(ECSResult::Ladder, Value::record({{"Result", EBattleResult::Win1}, {"NewLadderRank", 50}}));
    EXPECT_EQ(player.read("rank/lbOld"), "无");
    EXPECT_EQ(player.read("rank/lbNew"), "50");
}

TEST_F(ContestWnds, TheResultOfAnotherBattleIsNoneOfTheLadderNorOfARace) {
    showCSMatchWnd(ECSFightType::Match);
    winComingBattle(player);
    player.tap("btnReturn");
    // The last battle was an ordinary match, so a pending race result has nothing to show and must
    // not open its window.
    told().showResult = ECSResult::DanRace;
    learn();
    EXPECT_FALSE(player.seesWindow("qyCSResultWnd"));
    beginLadderRace();
    // The player left the ladder's last fight for another place, and fought there.
    told().showResult = ECSResult::Ladder;
    showCSLadderWnd();
    player.rest(0.5);
    EXPECT_FALSE(player.seesWindow("qyCSResultWnd"));
    EXPECT_EQ(told().showResult, ECSResult::None);
}

TEST_F(ContestWnds, ALateAnswerToACancelledSearchStartsNothing) {
    showCSMatchWnd(ECSFightType::Match);
    player.waitForControl("lbCountdown");
    // Leaves during the countdown, when the battle has been received but not started; the five
    // seconds after it would be enough for the start.
    player.pressBack();
    player.rest(5);
    EXPECT_FALSE(g_CombatSystem->isFighting());
    showCSMatchWnd(ECSFightType::DanRace);
    // Read without a rest, so the new search has to start from zero instead of carrying on the
    // time of the cancelled one.
    EXPECT_EQ(player.read("lbTime"), "00:00:00");
}

TEST_F(ContestWnds, TheHallConfirmsARaceOnceHoweverOftenItIsRefreshed) {
    // Five losses complete the race, which then waits to be confirmed.
    contest().Detail.SelfBaseInfo.DanRaceList.assign(5, ECrossServerDanRaceState::Fail);
    learn();
    for (int refusals = 0; refusals < 2; ++refusals) {
        // Both the update and the opening hall come after this switch, yet together they may send
        // just one confirmation per round. The count goes 1, 2 over the refused rounds and 3 once
        // the server accepts.
        game.switches().refuseNext = EErrorCode::IllegalRequest;
        told().updateSelfDetail(toValue(contest().Detail));
        showCSWarHallWnd();
        player.rest(0.5);
        EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_DanRaceConfirm_Req), SizeIs(refusals + 1));
    }
    showCSWarHallWnd();
    player.rest(1);
    EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_DanRaceConfirm_Req), SizeIs(3));
    EXPECT_EQ(told().detail().SelfBaseInfo.FightType, ECrossServerFightType::Match);
    EXPECT_EQ(told().showResult, ECSResult::None) << "no battle has run: there is nothing to show";
    EXPECT_FALSE(player.seesWindow("qyCSResultWnd"));
}

TEST_F(ContestWnds, TheLadderGivesWayWhenItsSeasonEnds) {
    beginLadderRace();
    showCSLadderWnd();
    player.rest(1);
    ASSERT_TRUE(player.seesWindow("qyCSLadderWnd"));
    // Only two hours were left, so ten days are well past the end. Nothing is asked here: the open
    // window has to notice it by itself.
    clock.now += 10 * kSecondsADay;
    player.rest(15);
    EXPECT_TRUE(player.seesWindow("qyCSWarHallWnd"));
    EXPECT_FALSE(player.seesWindow("qyCSLadderWnd"));
}

TEST_F(AsVeteran, TheOfficesFollowASeasonThatEndsUnseen) {
    ManualServerClock clock;
    // Uses the plain veteran fixture, so no test code has asked for the season's data before the
    // office window opens.
    enterContest(game.role());  // on an earlier visit
    showOfficeWnd();
    const std::string before = player.read("lbCondition");
    clock.now += 8 * kSecondsADay;
    player.rest(15);
    // Looked up after the wait, since the end of the season changes the office on the server.
    const int office = kOffice.of(game.role()).OfficeId;
    EXPECT_EQ(player.read("lbCondition"), g_OfficeTable.getOrEmpty(office).conditionDesc.text);
    EXPECT_NE(player.read("lbCondition"), before);
}

TEST_F(ContestWnds, TheHallGivesWayWhenTheLadderRaceBegins) {
    showCSWarHallWnd();
    player.rest(0.5);
    // Moves the clock without beginLadderRace(), whose requests would tell the client; the hall
    // must find out within the twelve seconds.
    clock.now = presentSeason().end - 7200;
    player.rest(12);
    EXPECT_TRUE(player.seesWindow("qyCSLadderWnd"));
    EXPECT_FALSE(player.seesWindow("qyCSWarHallWnd"));
}

TEST_F(ContestWnds, AMatchThatComesBackLeavesTheOfferAndWhatLiesOverTheHall) {
    contest().Detail.SelfBaseInfo.MatchNum = 1;
    // The one match left is joined by a second ten seconds from now, which falls inside the
    // fifteen steps of the loop.
    contest().Detail.SelfBaseInfo.MatchRecoverTm = clock.now + 10;
    learn();
    showCSWarHallWnd();
    player.rest(1);
    player.tapEach({"btnChallenge", "btnFormation"});
    player.waitForWindow("qyFormationWnd");
    for (int second = 0; second < 15; ++second) {
        // The clock doesn't follow rest(), so both advance by a second per step, as they would in
        // play.
        ++clock.now;
        player.rest(1);
    }
    EXPECT_EQ(told().detail().SelfBaseInfo.MatchNum, 2);
    player.pressBack();
    player.rest(1);
    EXPECT_TRUE(player.find("card.1/lbName"));
}

TEST_F(ContestWnds, TheHallShowsTheTopGradeAndHowFarTheNextOneIs) {
    const auto own = [&]() -> auto& { return contest().Detail.SelfAchieveInfo; };
    // The score of 330 reads as 20 of 40: progress counts within the grade and not from zero.
    own().DanGrading = 11, own().Score = 330, own().HistoryBestOfficeId = 1011;
    learn();
    showCSWarHallWnd();
    player.rest(0.5);
    EXPECT_EQ(player.read("lbProgress"), "20/40");
    EXPECT_TRUE(player.find("firstAward"));
    // Two wins in three fights give 66.67%, and the highest grade has no next one to count
    // towards.
    own().DanGrading = 52, own().HistoryBestOfficeId = 1052, own().FightCount = 3, own().FightWinCount = 2;
    learn();
    EXPECT_EQ(player.read("lbProgress"), "MAX");
    EXPECT_EQ(player.read("lbWinRate"), "66.67%");
    EXPECT_FALSE(player.find("firstAward"));
}

TEST_F(ContestWnds, AnUnopenedSeasonAsksOnceWhenItIsDueAndAfterARefusalAMinuteLater) {
    // The season is due since five seconds but still marked as unopened, which is what makes the
    // hall ask.
    g_GameData.store(
        "CrossServerBaseInfo",
        Value::record({{"BaseStateInfo", Value::record({{"State", 0}, {"StartTm", clock.now - 5}})}}));
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    // SetUp has already asked once or more, so later counts are relative to this one.
    const std::size_t before = game.sent(MSG_ID::WS_CrossServer_GetData_Req).size();
    showCSWarHallWnd();
    EXPECT_EQ(player.read("lbOpens"), "赛季即将开启");
    EXPECT_FALSE(player.find("btnMatch"));
    // The clock stands still during these thirty seconds. The refused request is therefore not
    // repeated until the minute is added below.
    player.rest(30);
    EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_GetData_Req), SizeIs(before + 1));
    clock.now += 60;
    player.waitForControl("btnMatch", 15);
    EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_GetData_Req), SizeIs(before + 2));
}

TEST_F(ContestWnds, ARefusedPurchaseOrLostListLeavesTheHallUsable) {
    showCSWarHallWnd();
    player.rest(2);
    player.tap("btnBuy");
    // Set between the two taps, as it is btnYes that sends the purchase.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("btnYes");
    player.rest(0.5);
    EXPECT_EQ(player.read("lbChallenges"), "剩余次数：2");
    player.tapEach({"btnBuy", "btnYes"});
    player.rest(0.5);
    EXPECT_EQ(player.read("lbChallenges"), "剩余次数：3");
    // A number stands where a list belongs, so the answer arrives but yields no opponents.
    answerNext(MSG_ID::WS_CrossServer_CombatPlayerList_Ack, Value::record({{"PlayerList", 7}}));
    player.tap("card.1/btnFight");
    player.rest(1.5);
    EXPECT_FALSE(player.find("card.1/lbName"));
    player.tap("card.1/btnFight");
    EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_CombatPlayerList_Req), SizeIs(1))
        << "no sooner than by its button";
    player.rest(30);
    player.tap("btnChallenge");
    player.rest(0.2);
    // Closed 0.2 seconds after asking, so that the answer may come in while the hall is hidden;
    // the reopened hall must not show that offer.
    showCSWarHallWnd.hide();
    player.rest(1);
    showCSWarHallWnd();
    player.rest(1.5);
    EXPECT_FALSE(player.find("card.1/lbName")) << "a new look at the hall clears the offer";
}

TEST_F(ContestWnds, WhatALostAnswerHadChangedIsSeenAfterwards) {
    // Seconds granted for connecting again and fetching what the lost answer would have told.
    constexpr double kReconnects = 3;
    showCSMatchWnd(ECSFightType::Match);
    player.waitForWindow("qyCombatWnd");
    g_CombatSystem->finish();
    showCSWarHallWnd();
    player.rest(2);
    player.tap("btnBuy");
    // The server carries out the purchase and only its answer is lost, so the count must rise to 3
    // after the reconnect.
    game.switches().hangUpNext = true;
    player.tap("btnYes");
    player.rest(kReconnects);
    EXPECT_EQ(player.read("lbChallenges"), "剩余次数：3");

    // Five wins complete the race. Its confirmation loses its answer too, yet the result window
    // still has to appear.
    contest().Detail.SelfBaseInfo.DanRaceList.assign(5, ECrossServerDanRaceState::Win);
    game.switches().hangUpNext = true;
    told().updateSelfDetail(toValue(contest().Detail));
    player.rest(kReconnects);
    EXPECT_EQ(told().detail().SelfBaseInfo.FightType, ECrossServerFightType::Match);
    EXPECT_TRUE(player.seesWindow("qyCSResultWnd"));
    EXPECT_TRUE(player.find("success"));
    EXPECT_TRUE(player.find("award")) << "the first time in this office";
}

TEST_F(ContestWnds, AResetWhoseAnswerGotLostIsSeenAfterwards) {
    beginLadderRace();
    contest().Detail.SelfBaseInfo.LadderNum = 0;
    learn();
    showCSLadderWnd();
    player.tap("btnReset");
    // The reset takes effect on the server; the full 5/5 can reach the window only by asking again
    // after the reconnect.
    game.switches().hangUpNext = true;
    player.tap("btnYes");
    player.rest(3);
    EXPECT_EQ(player.read("lbFights"), "5/5");
}

TEST_F(ContestWnds, OnlyTheFivePlacesAboveTheOwnCanBeAttacked) {
    beginLadderRace();
    showCSLadderWnd();
    // Yields positions on the visible page, 1 to 10, and not ranks: position 6 on the page 41-50
    // is rank 46.
    const auto attackable = [this] {
        std::vector<int> places;
        for (int place = 1; place <= 10; ++place) {
            if (player.find(fmt::format("place.{}/btnFight", place))) places.push_back(place);
        }
        return places;
    };
    player.rest(0.5);
    EXPECT_THAT(attackable(), IsEmpty());
    // Four steps lead from 1-10 to 41-50, and the surplus taps leave the last page as it is.
    for (int page = 0; page < 6; ++page) player.tap("btnRight");
    EXPECT_EQ(player.read("lbRange"), "41-50");
    EXPECT_THAT(attackable(), ElementsAre(6, 7, 8, 9, 10));

    contest().Ladder = ladderOf(game.role());
    // The list counts from zero, so index 2 is rank 3 and has to agree with LadderRank below. Only
    // two places lie above it, which is why two are open to attack.
    contest().Ladder[2] = g_GameData.BaseInfo.PlayerId;
    contest().Detail.SelfAchieveInfo.LadderRank = 3;
    // A time a minute ahead keeps the attack on its cooldown, so the tap ends in a toast.
    contest().Detail.SelfBaseInfo.LadderFightTm = clock.now + 60;
    learn();
    for (int page = 0; page < 6; ++page) player.tap("btnLeft");
    EXPECT_THAT(attackable(), ElementsAre(1, 2));
    EXPECT_TRUE(player.find("place.3/halo"));
    player.tap("place.1/btnFight");
    EXPECT_EQ(player.toast(), "挑战冷却中，请稍后再试");
    player.tap("btnReset");
    EXPECT_EQ(player.toast(), "挑战次数已满");
    player.tap("place.3/figure");
    EXPECT_FALSE(player.seesWindow("qyCSLadderPlayerWnd"));
}

TEST_F(ContestWnds, TheLadderOffersAsManyResetsAsTheVipLevelPromises) {
    beginLadderRace();
    // With no fights left the reset gets as far as its question; with a full count it is turned
    // away.
    contest().Detail.SelfBaseInfo.LadderNum = 0;
    learn();
    g_GameData.BaseInfo.VipLevel = 5;
    showCSLadderWnd();
    player.rest(0.5);
    player.tap("btnReset");
    EXPECT_TRUE(player.seesText("今日已重置0/4次"));
}

TEST_F(ContestWnds, WorshipIsOfferedAgainOnTheNextDay) {
    showCSWorshipWnd();
    player.rest(1);
    player.tap("btnWorship");
    player.rest(3);
    EXPECT_TRUE(player.find("btnWorship")->isGrey());
    // The day turns on the server's clock first, and the request then brings the client up to
    // date.
    clock.now += kSecondsADay;
    ask::WS_SyncData_GameInfo_Req();
    player.rest(2);
    EXPECT_FALSE(player.find("btnWorship")->isGrey());
}

TEST_F(ContestWnds, PastSeasonsAreLeafedThroughFromTheLatest) {
    // The ids are no season numbers: 8 is the second entry, so its title says season 2, while 7
    // gives season 1.
    told().crossServerRankInfo.HistoryIdList = {7, 8};
    // The first opening gets no ranks, and the second must ask again rather than keep the empty
    // page.
    game.switches().refuseNext = EErrorCode::Unknown;
    showCSPastWnd();
    player.rest(0.5);
    EXPECT_FALSE(player.find("place.1")) << "nobody is known yet";
    showCSPastWnd();
    player.rest(0.5);
    EXPECT_EQ(player.read("lbTitle"), "第2赛季");
    EXPECT_EQ(game.sent(MSG_ID::WS_CrossServer_HistoryRankInfo_Req).back()["HistoryId"].integer(), 8);
    player.tap("btnNext");
    EXPECT_EQ(player.toast(), "已经是最新的赛季了");
    told().updateCrossServerHistoryRankInfo(Value::record({{"HistoryRankList", Value::list()}}));
    EXPECT_FALSE(player.find("place.1"));
    player.tap("btnPast");
    player.rest(0.5);
    EXPECT_EQ(player.read("lbTitle"), "第1赛季");
    EXPECT_TRUE(player.find("place.3"));
    player.tap("btnPast");
    EXPECT_EQ(player.toast(), "已经是最早的赛季了");
}

TEST_F(ContestWnds, TheOutcomeOfARaceLeadsToTheLadder) {
    // Here a score of 0 is worded as 25 points lost, while the result window gets -25 for the same
    // words.
    showCSYesNoWnd(Value::record({{"Score", 0}}));
    EXPECT_EQ(player.read("lbDetail"), "积分降低25");
    player.tap("btnUse");
    player.rest(0.5);
    EXPECT_FALSE(player.seesWindow("qyCSLadderWnd"));
    beginLadderRace();
    showCSYesNoWnd(Value::record({{"Score", 5}, {"NewOfficeId", 1062}}));
    player.tap("btnUse");
    player.waitForWindow("qyCSLadderWnd");
}

TEST_F(ContestWnds, TheNoticeCountsDownToTheFirstSeasonAndOpensIt) {
    // This moment is two hours past midnight UTC, thus 10:00 in time zone 8, as the log test below
    // also reads it.
    constexpr double kOpening = 1'594'951'200;
    g_Self->updateGameEnvInfo(Value::record({{"ServTime", kOpening - 3600}, {"TimeZone", 8}}));
    showCSOpenWnd();
    // Only the hours are compared, because the minutes and seconds run on.
    EXPECT_EQ(player.read("lbTime").substr(0, 3), "01:");
    g_Self->updateGameEnvInfo(Value::record({{"ServTime", kOpening + 3}, {"TimeZone", 8}}));
    player.waitForWindow("qyCSWarHallWnd");
    EXPECT_FALSE(player.seesWindow("qyCSOpenWnd"));
}

TEST_F(ContestWnds, TheLogIsPlainTextInTheServersTime) {
    contest();
    // A time may come as ready text or as a number of seconds, and a missing log is allowed; text
    // is shown as it is after a space.
    showCSLogWnd(Value::list({Value::record({{"LogTm", "昨天"}, {"Log", "[color=0x61E23E]曹操[/color]来过"}}),
                              Value::record({{"LogTm", 1'594'951'200}, {"Log", Value()}})}));
    player.rest(0.3);
    EXPECT_EQ(player.readRow(0, "lbLog"), "曹操来过");
    EXPECT_EQ(player.readRow(0, "lbTime"), " 昨天");
    EXPECT_THAT(player.readRow(1, "lbTime"), testing::EndsWith(" 10:00"));
    showCSLogWnd(Value());
    player.rest(0.3);
    EXPECT_EQ(player.countRows(), 0);
}

}  // namespace
