/*
 * Leaves things untaken on a local server, lets days pass and looks at what the mailbox then
 * holds. A test prepares the role by deeds, by requests or by writing its stored state, then moves
 * a manual clock and sends one heartbeat, upon which the server settles what has run out. The
 * usual proof is a pair: the award is in the mail after one step and missing after the next. Coins
 * that are returned are looked up apart, as mails of kind 58.
 */
#include <gmock/gmock.h>

#include "localserver/Deeds.h"
#include "localserver/tower/Climb.h"
#include "protocol/records/ArtifactWheel.h"
#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/artifact/qyActArtifactWheelScoreTable.h"
#include "tables/common/addAward.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/season/qyMonthTaskAwardTable.h"
#include "tables/task/qyActivenessRewardTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

using testing::Contains, testing::AllOf, testing::Field, testing::Ge;
using testing::Not;

/// Equal awards of one mail are added up.
auto brings(const Award& least) {
    // The count is a lower bound because other sources may have added to the same entry: a wanted
    // 2 is met by an entry of 7, but not by two entries of 1.
    return Contains(AllOf(Field(&Award::awardType, least.awardType), Field(&Award::awardId, least.awardId),
                          Field(&Award::awardCount, Ge(least.awardCount))));
}

/// Whatever a player has reached and not taken comes by mail when its time is over, once.
class LeftBehind : public LocalServerTest {
protected:
    LeftBehind() { enter(); }

    void doEverything() {
        // Plain numbers are cast to deeds, so a deed that is added below 150 is covered without a
        // change here.
        for (int deed = 1; deed < 150; ++deed) reportDeed(role(), static_cast<Deed>(deed), 2000);
    }
    // The mailbox is emptied before the clock moves, so the result holds what this one step
    // brought. All the days pass in a single leap with one heartbeat at its end; nothing is played
    // in between.
    std::vector<Award> mailedAfter(int days) {
        kMailbox.of(role()).MailList.clear();
        clock.now += days * kSecondsADay;
        ask("WS_Common_HeartBeat_Req");
        std::vector<Award> awards;
        for (const MailEntry& mail : mailsOfKind(role(), kMailOfLeftAwards))
            std::ranges::copy(readAwards(mail.AwardList), std::back_inserter(awards));
        return awards;
    }

    ManualServerClock clock;
};

TEST_F(LeftBehind, ADaysChestsOperatorsStepsAndQuiz) {
    doEverything();
    // Copied before the day changes, so that the mail is compared with the list of the day that
    // was played.
    const Value steps = role().game["ActivityGm"]["ConsumDailySum"][0]["ConsumList"];
    // The quiz is written as played instead of being answered, which is why the award of its last
    // step is expected below.
    role().game.store("ActivityAct.CrazyAnswer.SubjectIndex", Value(11));
    role().game.store("ActivityAct.CrazyAnswer.TrueCount", Value(10));
    const Value quiz = role().game["ActivityAct"]["CrazyAnswer"]["AwardList"];

    const auto mailed = mailedAfter(1);
    EXPECT_THAT(mailed, brings(g_ActivenessRewardTable.records().front().rewardItem.front()));
    EXPECT_THAT(mailed, brings(readAwards(steps[0]["AwardList"]).front()));
    EXPECT_THAT(mailed, brings(readAwards(quiz[quiz.size() - 1]["AwardList"]).front()));
    EXPECT_THAT(mailedAfter(1), Not(brings(readAwards(steps[0]["AwardList"]).front()))) << "once";
}

TEST_F(LeftBehind, AnEventsTasksAndTargets) {
    const Award& target = g_NewerTargetAwardTable.records().back().award.front();
    // Six day changes must not bring the last target, although the deeds are repeated each day.
    // The seventh, after the loop, ends the event and brings the mail.
    for (int day = 1; day < 7; ++day) {
        doEverything();
        EXPECT_THAT(mailedAfter(1), Not(brings(target)));
    }
    doEverything();
    EXPECT_THAT(mailedAfter(1), brings(g_NewerTargetAwardTable.records().front().award.front()));
    EXPECT_THAT(mailedAfter(1), Not(brings(g_NewerTargetAwardTable.records().front().award.front())));
}

TEST_F(LeftBehind, BoxesAndLevelsOfActivitiesThatHaveEnded) {
    // The path names an activity and a list in it, parted by a dot: "RobTreasure.BoxsState" marks
    // the first box of RobTreasure. The rows are a copy, so without storing them back the role
    // would not change.
    const auto waitingIn = [&](const std::string& path) {
        Value rows = role().game["ActivityGm"][path.substr(0, path.find('.'))];
        Value& row = rows.changeItems()[0].member(path.substr(path.find('.') + 1)).changeItems()[0];
        row.set("State", 1);
        const Award award = readAwards(row["AwardList"]).front();
        role().game.store("ActivityGm." + path.substr(0, path.find('.')), rows);
        return award;
    };
    std::vector<Award> waiting;
    for (const char* boxes : {"RobTreasure.BoxsState", "PrivilegeDraw.BoxsState", "LocalTurntable.BoxsState",
                              "InfiniteGift.TargetList", "ScratchCard.ScratchPrize"})
        waiting.push_back(waitingIn(boxes));
    doEverything();
    waiting.push_back(g_SevenDaysLevelTable.records().front().awardLow.front());
    // Read as a whole and written back as a whole, so that the wheel's other fields stay as they
    // are.
    ArtifactWheel wheel = readAs<ArtifactWheel>(role().game["ActivityAct"]["ArtifactWheel"]);
    wheel.RunCount = 1000;
    role().game.store("ActivityAct.ArtifactWheel", toValue(wheel));
    waiting.push_back(g_ActArtifactWheelScoreTable.records().front().awardList.front());
    const auto mailed = mailedAfter(20);
    for (const Award& award : waiting) EXPECT_THAT(mailed, brings(award));
    EXPECT_THAT(mailedAfter(20), Not(brings(waiting.front())));
}

TEST_F(LeftBehind, WhatLiesInTheClawMachine) {
    Value machines = role().game["ActivityGm"]["LimitTimeCatcher"];
    Value& machine = machines.changeItems()[0];
    machine.set("CoinCount", 3);
    for (Value& kind : machine.member("TargetList").changeItems()) kind.set("Count", 2);
    role().game.store("ActivityGm.LimitTimeCatcher", machines);
    const Award award = readAwards(machine["AwardList"]).front();
    // Two pieces of each kind lie in the machine, so the award is expected doubled.
    EXPECT_THAT(mailedAfter(20), brings(timesOver({award}, 2).front()));
    EXPECT_THAT(mailedAfter(1), Not(brings(award)));
    // The step before this emptied the mailbox first, so the coins came with that single day and
    // not with the leap of twenty: 3 coins at 25 make 75.
    EXPECT_EQ(readAwards(mailsOfKind(role(), 58).front().AwardList).front().awardCount, 3 * 25);
}

TEST_F(LeftBehind, ScoreThatBuysNothingAnyMore) {
    Value events = role().game["ActivityGm"]["SevenDays"];
    // Taken from the table, so the event stands at its last level even if levels are added.
    const int top = g_SevenDaysLevelTable.maxLevel();
    events.changeItems()[0].set("ActiveState", 1).set("Level", top).set("TotalScore", 25);
    role().game.store("ActivityGm.SevenDays", events);
    EXPECT_THAT(mailedAfter(20), brings(Award{ECommonAwardType::Item, 2040401, 4}));
    EXPECT_THAT(mailedAfter(1), Not(brings(Award{ECommonAwardType::Item, 2040401, 4})));
}

TEST_F(LeftBehind, CoinsThatNothingTakesAnyMore) {
    // Unlike mailedAfter this leaves the mailbox alone, so the number is a running total: the 1 at
    // the end of the test means that no second mail has come.
    const auto returned = [this](int days) {
        clock.now += days * kSecondsADay;
        ask("WS_Common_HeartBeat_Req");
        return mailsOfKind(role(), 58).size();
    };
    role().game.Wealth.set(ECommonAwardType::TreasureCoin, 7);
    EXPECT_EQ(returned(10), 0);
    EXPECT_EQ(role().game.Wealth[ECommonAwardType::TreasureCoin], 7);
    // Day 15 is reached by a leap and returns nothing; the single step to day 16 does. Coins are
    // given back once a day has passed in the ordinary way.
    EXPECT_EQ(returned(5), 0) << "after days away the clock may be wrong";
    ASSERT_EQ(returned(1), 1);
    EXPECT_EQ(role().game.Wealth[ECommonAwardType::TreasureCoin], 0);
    EXPECT_EQ(readAwards(mailsOfKind(role(), 58).front().AwardList).front().awardCount, 7 * 30);
    EXPECT_EQ(returned(1), 1);
}

TEST_F(LeftBehind, TheTowersFreeCards) {
    int layer = 1;
    while (g_PataLayerBaseTable.typeOf(layer) != EPataLayerType::Award) ++layer;
    // An idle day may bring mail of its own, so the free card is recognised as one award more than
    // that.
    const std::size_t usual = mailedAfter(1).size();
    enterLayer(role(), layer);
    EXPECT_EQ(mailedAfter(1).size(), usual + 1);

    kTower.of(role()).BaseInfo.TodaySaoDangLayer = layer;
    ASSERT_TRUE(ask("WS_Pata_StartSaoDang_Req").has("RetData"));
    EXPECT_EQ(mailedAfter(1).size(), usual + 1);
    EXPECT_EQ(mailedAfter(1).size(), usual);
}

TEST_F(LeftBehind, TheJubileeOfWhoeverPlayedOnIt) {
    const auto isJubilee = [](const Award& award) { return award.awardType == ECommonAwardType::HeroFrag; };
    // The heartbeat on day 15 is what counts as having played. The forty days after it are leapt
    // over, so a jubilee among them earns nothing.
    mailedAfter(15);
    EXPECT_EQ(std::ranges::count_if(mailedAfter(40), isJubilee), 1) << "the second was never reached";
    EXPECT_EQ(std::ranges::count_if(mailedAfter(1), isJubilee), 0);
}

TEST_F(LeftBehind, FightsThatWereBoughtStay) {
    role().game.BaseInfo.VipLevel = 12;
    role().game.Wealth.set(ECommonAwardType::Diamond, 10000);
    const auto worldBoss = [this] {
        return ask("WS_WorldBoss_GetInfo_Req")["RetData"]["SelfInfo"]["FightCount"].integer();
    };
    // The server tells the limit and the number used; their difference is what is left, comparable
    // with the boss's count.
    const auto contest = [this] {
        const Value own = ask("WS_CrossServer_GetSelfDetail_Req")["RetData"]["SelfBaseInfo"];
        return own["CombatMaxNum"].integer() - own["CombatNum"].integer();
    };
    const int fights = worldBoss(), challenges = contest();
    ASSERT_TRUE(ask("WS_WorldBoss_BuyFightTimes_Req").has("RetData"));
    ASSERT_TRUE(ask("WS_CrossServer_CombatBuy_Req").has("RetData"));
    // Nothing is fought, so each day must show the daily fights plus the bought one. Two day
    // changes prove that it neither runs out nor is added again.
    for (int day = 0; day < 2; ++day) {
        mailedAfter(1);
        EXPECT_EQ(worldBoss(), fights + 1);
        EXPECT_EQ(contest(), challenges + 1);
    }
}

TEST_F(LeftBehind, AMonthsScore) {
    doEverything();
    const Award& first = g_MonthTaskAwardTable.records().front().awardList[0].front();
    // Forty days are longer than any month, so the month in which the score was made is over
    // wherever the clock began.
    EXPECT_THAT(mailedAfter(40), brings(first));
    EXPECT_THAT(mailedAfter(40), Not(brings(first)));
}

}  // namespace
