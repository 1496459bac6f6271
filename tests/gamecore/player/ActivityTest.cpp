/*
 * Checks which marks and tabs the activity, gift, welfare and king road handlers show for given
 * server records. Most tests go through expectMark, which asks the same question about a record
 * that must light the mark and a near neighbour that must not, so that a pair pins down one limit.
 * The handlers hang from g_Self and the records lie in g_GameData, both global, so a stored record
 * counts at the next question. Many limits are measured against second 18000, where enterWith sets
 * the clock. The remaining tests change records or the clock step by step and ask again.
 */
#include "base/text/TimeText.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/activity/qySevenHandler.h"
#include "gamecore/player/battlepass/qyZhanlingHandler.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

/// A player of level 20 with 500 diamonds, at 13 o'clock in the server's zone: second 18000.
class ActivityTest : public PlayerTest {
protected:
    // The record goes in last, under its dotted path, so that it is added to the player that enter
    // has just set up. Second 18000 is 5 o'clock in UTC; TimeZone 8 makes it the 13 o'clock that
    // hour windows are compared with.
    void enterWith(std::string_view path, std::string_view record) {
        enter(R"({"BaseInfo": {"Level": 20}, "Wealth": {"Diamond": 500}, "GameEnvInfo": {"TimeZone": 8}})");
        g_Self->kTimeHandler->setServerTime(18000);
        g_GameData.store(path, json(record));
    }

    // Both texts are JSON for the same path. Keep them as alike as possible, or a failure won't
    // tell which condition broke.
    struct Case {
        const char *path, *lit, *dark;
    };
    // A plain function pointer takes only lambdas without captures, so they have to look up g_Self
    // when called. That is needed anyway, because the player is entered anew before each question
    // and nothing of the lit record should carry over to the dark one.
    void expectMark(bool (*isLit)(), std::initializer_list<Case> cases) {
        for (const auto& [path, lit, dark] : cases) {
            enterWith(path, lit);
            EXPECT_TRUE(isLit()) << path << lit;
            enterWith(path, dark);
            EXPECT_FALSE(isLit()) << path << dark;
        }
    }
};

TEST_F(ActivityTest, WelfareIsLitByWhatCanBeTaken) {
    // The player's own numbers decide several pairs. Level 20 lights CrazyUpgrade until 20 is in
    // the list, and 500 diamonds meet a price of 500 but not 501. At 13 o'clock a stamina window
    // from 12 to 14 is lit, while one that starts at 13 is still dark. LoginCount must lead
    // AwardCount by two here: 9 against 7 is lit, 8 against 7 is dark.
    expectMark([] { return g_Self->kGiftHandler->hasWelfareGift() > 0; },
               {
                   {"ActivityAct.DailySign", R"({"SignToday": 0})", "{}"},
                   {"ActivityAct.CrazyUpgrade", "[10, 15]", "[10, 15, 20]"},
                   {"ActivityAct.Tili", R"([{"StartHour": 12, "EndHour": 14, "State": 0}])",
                    R"([{"StartHour": 13, "EndHour": 14, "State": 0}])"},
                   {"ActivityAct.LuckyDiamond", R"({"Diamond": 500, "NeedVip": 0})",
                    R"({"Diamond": 501, "NeedVip": 0})"},
                   {"ActivityAct.CrazyAnswer", R"({"SubjectIndex": 11, "SubjectCount": 10, "AwardState": 0})",
                    R"({"SubjectIndex": 11, "SubjectCount": 10, "AwardState": 1})"},
                   {"ActivityAct.LoginDiamond", R"({"LoginCount": 9, "AwardCount": 7})",
                    R"({"LoginCount": 8, "AwardCount": 7})"},
               });
}

TEST_F(ActivityTest, AnOnlineBoxNeedsAFreePlaceAndThenTime) {
    // BoxId 0 marks an empty slot, which is lit if a free draw remains (2 of 3 used, cost 0) and
    // the slot asks for no VIP level that the player lacks. A filled slot is lit from the very
    // second of its EndTm: 18000 is lit, 18001 is dark.
    expectMark(
        [] { return g_Self->kActivityHandler->hasOnlineNotify(); },
        {
            {"ActivityAct.OnlineBox",
             R"({"RandomCount": 2, "DailyCount": 3, "RandomCost": 0, "SlotList": [{"BoxId": 0, "Vip": 0}]})",
             R"({"RandomCount": 2, "DailyCount": 3, "RandomCost": 0, "SlotList": [{"BoxId": 0, "Vip": 5}]})"},
            {"ActivityAct.OnlineBox", R"({"SlotList": [{"BoxId": 3, "EndTm": 18000}]})",
             R"({"SlotList": [{"BoxId": 3, "EndTm": 18001}]})"},
        });
}

TEST_F(ActivityTest, GiftsAndStepsAreLitOnceReached) {
    // The meaning of a state differs from record to record: in NovicePack 1 is lit while 0 and 2
    // are dark, but DailyDirect is lit at DailyAward 0 and dark at 1. The daily award of the month
    // card lights nothing unless the TwoCard record is there as well, even an empty one.
    expectMark(
        [] { return g_Self->kGiftHandler->hasGift() > 0; },
        {
            {"VipInfo.NovicePack", R"([{"State": 2}, {"State": 1}])", R"([{"State": 2}, {"State": 0}])"},
            {"VipInfo", R"({"MonthCard": {"DailyAward": 1}, "SuperMonthCard": {}, "TwoCard": {}})",
             R"({"MonthCard": {"DailyAward": 1}, "SuperMonthCard": {}})"},
            {"VipInfo.DailyDirect", R"({"DailyAward": 0})", R"({"DailyAward": 1})"},
            {"ActivityAct.CreateDayAward",
             R"({"ActLeftTm": 19000, "DayList": [{"State": 0, "LeftTm": 18000}]})",
             R"({"ActLeftTm": 19000, "DayList": [{"State": 0, "LeftTm": 18001}]})"},
            // Nobody can claim what was left when it ended.
            {"ActivityAct.CreateDayAward",
             R"({"ActLeftTm": 19000, "DayList": [{"State": 0, "LeftTm": 18000}]})",
             R"({"ActLeftTm": 0, "DayList": [{"State": 0, "LeftTm": 18000}]})"},
        });
    // Reaching a step is enough: with TargetAward at 188, a count of 688 is lit and 687 is not.
    expectMark(
        [] { return g_Self->kGiftHandler->hasRechargeTotal(); },
        {{"ActivityAct.RechargeTotal", R"({"DailyAwardState": 1, "TargetAward": 188, "RechargeCount": 688})",
          R"({"DailyAwardState": 1, "TargetAward": 188, "RechargeCount": 687})"}});
    // Reach 50 is lit while nothing has been taken. Once LowAward stands at 50, even 99 doesn't
    // reach another award.
    expectMark([] { return g_Self->kZhanlingHandler->hasNotify(); },
               {{"ActivityZhanLing.HeroUpgrade", R"({"Reach": 50})", R"({"Reach": 99, "LowAward": 50})"}});
    expectMark([] { return g_Self->kGmActivityHandler->hasSevenDaysGift(); },
               {{"ActivityGm.SevenDays", R"([{"Level": 3, "LowAwardLevel": 1}])",
                 R"([{"Level": 2, "LowAwardLevel": 1}])"}});
}

// Days are counted from ActStartTm. At second 18000 a start at -154801 lies 172801 seconds back,
// one more than two full days, and the task is lit. A start at -154800 lies exactly 172800 seconds
// back, and it stays dark.
TEST_F(ActivityTest, TheSevenDaysAreLitByWhatTheirDayAndLevelAllow) {
    // Task 25 belongs to the third day. It is the second, and in the next table the third.
    expectMark(
        [] { return g_Self->kGmActivityHandler->hasTaskGift(); },
        {{"ActivityGm.SevenDays",
          R"([{"GmBaseInfo": {"ActStartTm": -154801, "ActEndTm": 90000}, "TaskList": [{"TaskId": 25, "State": 1}]}])",
          R"([{"GmBaseInfo": {"ActStartTm": -154800, "ActEndTm": 90000}, "TaskList": [{"TaskId": 25, "State": 1}]}])"}});
    // Two award lines are checked. The high one counts only with ActiveState 1: at level 2 with
    // both lines at 1 the mark is lit, and without the active state it is dark. Level 22 is dark
    // once both lines stand at 20.
    expectMark([] { return g_Self->kGmActivityHandler->hasLevelGift(); },
               {{"ActivityGm.SevenDays", R"([{"Level": 22, "LowAwardLevel": 19}])",
                 R"([{"Level": 22, "LowAwardLevel": 20, "ActiveState": 1, "HighAwardLevel": 20}])"},
                {"ActivityGm.SevenDays",
                 R"([{"Level": 2, "LowAwardLevel": 1, "ActiveState": 1, "HighAwardLevel": 1}])",
                 R"([{"Level": 2, "LowAwardLevel": 1}])"}});
    // The score of 120 would pay the cost of 50 in both records, so the level alone decides: 20
    // opens the exchange and 19 doesn't.
    expectMark(
        [] { return g_Self->kGmActivityHandler->hasScoreExchangeGift(); },
        {{"ActivityGm.SevenDays",
          R"([{"Level": 20, "ActiveState": 1, "TotalScore": 120, "ScoreExchangeList": [{"Index": 2, "ScoreCost": 50}]}])",
          R"([{"Level": 19, "ActiveState": 1, "TotalScore": 120, "ScoreExchangeList": [{"Index": 2, "ScoreCost": 50}]}])"}});
    // A score equal to the cost is enough, so the mark would be lit here if the reminder below
    // weren't switched off.
    enterWith(
        "ActivityGm.SevenDays",
        R"([{"Level": 20, "ActiveState": 1, "TotalScore": 50, "ScoreExchangeList": [{"Index": 2, "ScoreCost": 50}]}])");
    const qyGmActivityHandler& activities = *g_Self->kGmActivityHandler;
    // The 2 is the Index of the exchange entry, not its place in the list.
    activities.setScoreReminded(2, false);
    EXPECT_FALSE(activities.hasScoreExchangeGift());
    // Second 18000 falls on the first of January 1970, so 31 days later it is the first of
    // February. The reminder that was switched off holds for its month only and comes back without
    // a new record.
    g_Self->kTimeHandler->setServerTime(18000 + 31 * 86400);
    EXPECT_TRUE(activities.hasScoreExchangeGift()) << "a new month";
}

TEST_F(ActivityTest, TheMachinesAreLitByBoxesCoinsAndKeys) {
    // The text ends in a comma, so whatever is passed to over must add at least one more member to
    // stay valid JSON.
    constexpr const char* kOver = R"("GmBaseInfo": {"ActEndTm": 18000}, )";
    const auto over = [&](const char* rest) { return "[{" + std::string(kOver) + rest + "}]"; };
    // The activity ends in the current second. Its box can still be taken, and the time of the
    // ranking has begun. An empty list has no ranking time, although it has no end ahead of it
    // either.
    enterWith("ActivityGm.LocalTurntable", over(R"("BoxsState": [{"State": 1}])"));
    EXPECT_TRUE(g_Self->kGmActivityHandler->hasTurntableGift());
    EXPECT_TRUE(g_Self->kGmActivityHandler->isTurntableRankTime());
    enterWith("ActivityGm.LocalTurntable", "[]");
    EXPECT_FALSE(g_Self->kGmActivityHandler->isTurntableRankTime());
    // A target with Count 2 needs coins to light the mark, while one with Count 1 is lit without a
    // CoinCount.
    expectMark([] { return g_Self->kGmActivityHandler->hasWawajiRedPoint(); },
               {{"ActivityGm.LimitTimeCatcher", R"([{"TargetList": [{"Count": 2}], "CoinCount": 5}])",
                 R"([{"TargetList": [{"Count": 2}], "CoinCount": 0}])"},
                {"ActivityGm.LimitTimeCatcher", R"([{"TargetList": [{"Count": 1}]}])", "[]"}});
    // A record without GmBaseInfo doesn't count as ended. With an end at 17999, one second ago,
    // the same open box is dark.
    expectMark([] { return g_Self->kGmActivityHandler->hasPrivilegeDrawGift(); },
               {{"ActivityGm.PrivilegeDraw", R"([{"BoxsState": [{"State": 1}]}])",
                 R"([{"BoxsState": [{"State": 1}], "GmBaseInfo": {"ActEndTm": 17999}}])"}});
}

TEST_F(ActivityTest, GiftsHaveTabsForWhatIsOnOffer) {
    using enum EGiftType;
    enterWith("VipInfo", "{}");
    // These five need no record. The seven records stored below add one tab each, and the twelve
    // keep a fixed order whatever the order of storing.
    const std::vector always{DailyLimit, TwoCard, PeakCard, DailyDirect, VipShop};
    EXPECT_EQ(giftTabs(), always);

    g_GameData.store("VipInfo", json(R"({
        "NovicePack": [{"State": 2}, {"State": 0}], "LimitShop": [{"GoodsId": 40006, "State": 1}],
        "FirstTwoCard": {"State": 0}, "Subscribe": {"StartTime": 1, "EndTime": 18000}})"));
    g_GameData.store("ActivityAct", json(R"({
        "CreateDayAward": {"ActLeftTm": 5, "DayList": [{"State": 0}]}, "SigniaCard": {"LeftDay": 1}})"));
    g_GameData.store("ActivityGm.DirectGift", json(R"([{"ActId": 1}])"));
    const std::vector all{FirstBuy,    GuanYu,    DailyLimit, FirstCard, TwoCard, PeakCard,
                          DailyDirect, CreateDay, DirectBuy,  VipShop,   PriShop, SigniaCard};
    EXPECT_EQ(giftTabs(), all);
    // Tabs are numbered from 1, which leaves 0 to say that there is no such tab.
    EXPECT_EQ(giftTab(DirectBuy), 9);

    g_GameData.store("VipInfo.LimitShop", json(R"([{"GoodsId": 40006, "State": 2}])"));
    g_GameData.store("VipInfo.FirstTwoCard", json(R"({"State": 2})"));
    EXPECT_EQ(giftTab(GuanYu), 0);
    EXPECT_EQ(giftTab(FirstCard), 0);
    g_GameData.store("VipInfo.FirstMonthCard", json(R"({"State": 1})"));
    // The tab returns as third, not fourth as in the full list, because GuanYu before it is gone:
    // FirstBuy, DailyLimit, FirstCard.
    EXPECT_EQ(giftTab(FirstCard), 3) << "another award still waits there";
}

TEST_F(ActivityTest, TheSevenDaysAfterAnOpeningRunOut) {
    enterWith("ActivityOs", R"({"OsBaseInfo": {"LeftTm": 5}, "StarAward": [{"State": 2}, {"State": 1}]})");
    EXPECT_TRUE(g_Self->kSevenHandler->hasSevenGift());
    // Seven seconds pass with only five left. The rest must stop at 0 and not become -2.
    g_Self->kSevenHandler->update(7);
    EXPECT_EQ(g_Self->kSevenHandler->getSevenLessTime(), 0);
}

TEST_F(ActivityTest, TheOperatorsWindowIsLitByItsTabs) {
    // The fund pays at level 20, which the player has, and not at 21. A CipherBox is lit while
    // DayCount is below Count, and LimitTimeForce needs LeftHpPercent at 0 even when no tries are
    // left.
    expectMark(
        [] { return g_Self->kGmActivityHandler->hasGmActivityGift() > 0; },
        {
            {"ActivityGm.Fund", R"({"BuyState": 1, "IncomeList": [{"Level": 20, "State": 0}]})",
             R"({"BuyState": 1, "IncomeList": [{"Level": 21, "State": 0}]})"},
            {"ActivityGm.CipherBox", R"([{"Count": 3, "DayCount": 2}])", R"([{"Count": 3, "DayCount": 3}])"},
            {"ActivityGm.LimitTimeForce", R"([{"LeftCount": 0, "LeftHpPercent": 0}])",
             R"([{"LeftCount": 0, "LeftHpPercent": 30}])"},
            {"ActivityGm.RechargeSum", R"([{"ActId": 9, "RechargeList": [{"State": 1}]}])",
             R"([{"ActId": 9, "RechargeList": [{"State": 0}]}])"},
        });
}

TEST_F(ActivityTest, TabsAreCountedForWhatIsShown) {
    // The names hold nine records (1, 2, 3, 2 and 1), yet seven tabs are expected, so tabs can't
    // be counted by adding up the lists. ChatHornGift comes last, at 7, and a name without a
    // record gives 0.
    enterWith("ActivityGm",
              R"({"Fund": {"BuyState": 0}, "Notice": [{"ShowEndTm": 5}, {}], "SigniaCard": [{}, {}, {}],
                                "LimitTimeHero": [{}, {}], "ChatHornGift": [{}]})");
    const qyGmActivityHandler& activities = *g_Self->kGmActivityHandler;
    EXPECT_EQ(activities.getTabs().size(), 7);
    EXPECT_EQ(activities.getFirstTab("SigniaCard"), 3);
    EXPECT_EQ(activities.getFirstTab("ChatHornGift"), 7);
    EXPECT_EQ(activities.getFirstTab("CipherBox"), 0);
}

TEST_F(ActivityTest, AfterDecembersKingRoadComesJanuarys) {
    // On the 26th the December season is already over. The start then names the next season,
    // across the turn of the year, while the end still names the one just finished, so start is
    // later than end. Callers can't take the pair as one span.
    g_Self->kTimeHandler->setServerTime(qyUtil::GetTimeByDate("2026-12-26 12:00:00"));
    const auto season = g_Self->kKingRoadHandler->getKingRoadStartTmAndEndTm();
    EXPECT_EQ(season.start, qyUtil::GetTimeByDate("2027-01-01 05:00:00"));
    EXPECT_EQ(season.end, qyUtil::GetTimeByDate("2026-12-25 22:00:00"));
}

}  // namespace
