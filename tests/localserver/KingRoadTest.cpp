/*
 * Checks the king's road, a season that runs with the calendar month, by moving a manual clock and
 * sending requests. Seasons change during a heartbeat, so after each jump into another month a
 * test sends one before it looks at mails or levels. Levels are bought with diamonds or written
 * directly to the role, awards are claimed per level, and what is left at the end arrives as mail
 * of kind 32.
 */
#include <gmock/gmock.h>

#include "localserver/Calendar.h"
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/Terms.h"
#include "localserver/kingroad/KingRoad.h"
#include "protocol/kingroad/Messages.h"
#include "tables/common/addAward.h"
#include "tables/kingroad/qyKingRoadRankTable.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/localserver/otherLife.h"
#include "tests/mailsOfKind.h"

namespace {

class KingRoadTest : public LocalServerTest {
protected:
    KingRoadTest() {
        // Two days into the following month a season is surely open, whatever day the clock
        // started on.
        clock.now = monthAt(clock.now).end + 2 * kSecondsADay;
        enter();
        role().game.BaseInfo.Level = 60;
        // The level was raised only after entering, so the heartbeat lets the server take notice
        // of it and of the date.
        ask("WS_Common_HeartBeat_Req");
    }
    Value info(std::string_view part) { return ask("WS_KingRoad_GetBaseInfo_Req")["RetData"][part]; }
    // Offer 1 is a single level, 2 is ten levels, and 3 is twenty levels.
    Value buy(int offer) {
        return ask("WS_KingRoad_BuyLevel_Req", Value::record({{"Index", offer}, {"Count", 1}}));
    }
    Value claim(int level) { return ask("WS_KingRoad_GetLevelAward_Req", Value::record({{"Level", level}})); }

    ManualServerClock clock;
};

TEST_F(KingRoadTest, IsOpenUntilTheTwentyFifth) {
    EXPECT_TRUE(info("KingRoadAwardInfo").isRecord());
    // Day 24 counted from the first is the 25th, here at ten in the evening, when the road is
    // closed already.
    clock.now = monthAt(clock.now).begin + 24 * kSecondsADay + 22 * 3600;
    EXPECT_EQ(refusal(ask("WS_KingRoad_GetBaseInfo_Req")), EErrorCode::ActivityOver);
    role().game.BaseInfo.Level = 29;
    // One day earlier the road is open again, so the refusal now comes from the level alone.
    clock.now -= kSecondsADay;
    EXPECT_EQ(refusal(ask("WS_KingRoad_GetBaseInfo_Req")), EErrorCode::LevelLocked);
}

TEST_F(KingRoadTest, EachLevelPaysOnceOnEachTrack) {
    role().earn(ECommonAwardType::Diamond, 10000);
    buy(2);
    EXPECT_EQ(refusal(claim(11)), EErrorCode::TaskNotDone);
    const double gold = role().game.Wealth[ECommonAwardType::Gold];
    claim(10);
    EXPECT_EQ(role().game.Wealth[ECommonAwardType::Gold], gold + 500000);
    EXPECT_EQ(refusal(claim(10)), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(buy(4)), EErrorCode::IllegalRequest);
    buy(3);
    EXPECT_EQ(refusal(buy(3)), EErrorCode::ExchangedOut) << "once only";
    // Ten levels from the first offer and twenty from the other. The refused purchases added
    // nothing.
    EXPECT_EQ(info("KingRoadAwardInfo")["KingLevel"].integer(), 30);
}

TEST_F(KingRoadTest, SellsNoLevelsBeyondTheLast) {
    role().earn(ECommonAwardType::Diamond, 10000);
    for (int tens = 0; tens < 7; ++tens) buy(2);
    // That makes 71 levels. Ten more would be 81 and pass the last level, so they are refused
    // whole and not cut short, while a single one still fits.
    buy(1);
    const double diamonds = wealth(ECommonAwardType::Diamond);
    EXPECT_EQ(refusal(buy(2)), EErrorCode::HeroAtItsHeight);
    EXPECT_EQ(wealth(ECommonAwardType::Diamond), diamonds);
    EXPECT_EQ(refusal(buy(1)), EErrorCode{});
}

TEST_F(KingRoadTest, ThePlaceAmongAllIsPaidWhenTheNextSeasonBegins) {
    role().earn(ECommonAwardType::Diamond, 10000);
    for (int tens = 0; tens < 7; ++tens) buy(2);
    for (int ones = 0; ones < 5; ++ones) buy(1);
    // Nothing may be left to claim, since untaken awards would come in the same kind of mail and
    // spoil the exact comparison at the end.
    claim(75);
    clock.now = monthAt(clock.now).begin + 24 * kSecondsADay;
    const Value answer = ask("WS_KingRoad_GetRankList_Req");
    // Stays 0 if the player isn't in the list, which the check below catches as well as a first
    // place.
    int place = 0;
    for (const Value& ranked : answer["RetData"]["RankList"].items())
        if (ranked["PlayerBaseInfo"]["PlayerId"] == role().game.BaseInfo.PlayerId)
            place = ranked["Rank"].integer();
    ASSERT_GT(place, 1);
    clock.now = monthAt(clock.now).end + 2 * kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    const auto mails = mailsOfKind(role(), 32);
    ASSERT_EQ(mails.size(), 1u);
    EXPECT_EQ(readAwards(mails[0].AwardList), g_KingRoadRankTable.getAwardByRank(place));
}

TEST_F(KingRoadTest, WhatWasNotTakenComesByMailInTheNextMonth) {
    role().earn(ECommonAwardType::Diamond, 10000);
    buy(2);
    // Level and score are set directly to stand at the end of the road with awards still
    // unclaimed.
    kKingRoad.of(role()).Level = 80;
    kKingRoad.of(role()).Score = 5;
    clock.now = monthAt(clock.now).end + 2 * kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    ASSERT_EQ(mailsOfKind(role(), 32).size(), 1u);
    const Award forScore{ECommonAwardType::HeroFrag, 3104, 2};
    EXPECT_EQ(std::ranges::count(readAwards(mailsOfKind(role(), 32).front().AwardList), forScore), 1);
    // The new season starts from nothing, whatever the last one reached.
    EXPECT_EQ(info("KingRoadAwardInfo")["KingLevel"].integer(), 0);
}

/// The store may take some days to tell that it was paid.
TEST_F(KingRoadTest, TheKingsTrackOpensForTheSeasonInWhichItWasOrdered) {
    // Nine in the evening of the 25th is still within the season. The other moment is an hour
    // after the next one has begun, as seasons begin at five.
    const std::int64_t lastEvening = monthAt(clock.now).begin + 24 * kSecondsADay + 21 * 3600,
                       nextSeason = monthAt(clock.now).end + 6 * 3600;
    // A copy of the whole role, to which each run returns, so that mails and payments of one run
    // don't count in the next.
    const Role before = role();
    std::vector<Award> mailed;
    int state = 0;
    const auto orderId = [this] {
        const Value goods = Value::record({{"GoodsId", m_kKingRoadBaseTable.goodsId}});
        return ask("WS_Vip_CreateOrder_Req", goods)["RetData"]["GameOrderId"].text();
    };
    // Plays one change of season: orders the king's track on the last evening with the given
    // level, and pays either at once or, if late, only after the new season has begun. It leaves
    // the awards that were mailed in mailed and the new season's track in state, where 1 means
    // open. What is passed as meanwhile runs between the change and a late payment.
    const auto order = [&](
                           int level, bool isLate, const std::function<void()>& meanwhile = [] {}) {
        goBackTo(before, role());
        // The clock isn't part of the role, so it has to be set back separately.
        clock.now = lastEvening;
        ask("WS_Common_HeartBeat_Req");
        kKingRoad.of(role()).Level = level;
        kKingRoad.of(role()).Tasks.clear();  // one of them counts what was paid by then
        // The id is kept from the old season, so a late payment still names the order that was
        // made then.
        const std::string id = orderId();
        const auto pay = [&] {
            ask("WS_Vip_VerifyOrder_Req", Value::record({{"GameOrderId", id}}));
            EXPECT_EQ(refusal(ask("WS_Vip_SuccessOrder_Req")), EErrorCode{});
        };
        if (!isLate) pay();
        clock.now = nextSeason;
        ask("WS_Common_HeartBeat_Req");
        meanwhile();
        if (isLate) pay();
        mailed.clear();
        // A late payment can bring its awards apart from those of the season's end, so all mails
        // are gathered into one list before comparing.
        for (const MailEntry& mail : mailsOfKind(role(), 32))
            for (const Award& award : readAwards(mail.AwardList)) addAward(mailed, award);
        state = info("KingRoadAwardInfo")["KingState"].integer();
    };
    order(30, false);
    // Copied, because the next run clears the list.
    const std::vector<Award> inTime = mailed;
    EXPECT_EQ(state, 0);
    order(30, true, [&] { EXPECT_EQ(orderId(), orderId()) << "the new season's is paid once"; });
    // Paying late brings the same awards as paying in time, and the new season's track stays
    // closed.
    EXPECT_THAT(mailed, testing::UnorderedElementsAreArray(inTime));
    EXPECT_EQ(state, 0);

    // Where that season has nothing for it, the payment isn't lost.
    order(0, true);
    EXPECT_EQ(state, 1);
    // Without a record of the earlier season the payment can't be matched to it, so it opens the
    // track of the present one.
    order(30, true, [this] { kEarlierTerms.of(role()).clear(); });
    EXPECT_EQ(state, 1);
}

TEST_F(KingRoadTest, BeginsAtFiveAndTellsWhoeverIsThere) {
    constexpr auto kRoad = MSG_ID::WS_KingRoad_GetBaseInfo_Req;
    ask("WS_KingRoad_GetBaseInfo_Req");
    // One second before five o'clock on the first of the month.
    clock.now = monthAt(clock.now).end + 5 * 3600 - 1;
    // Emptied before the heartbeat, so that whatever is found afterwards was put there by it.
    role().outdated.clear();
    ask("WS_Common_HeartBeat_Req");
    EXPECT_FALSE(role().outdated.contains(kRoad)) << "it would be refused";
    ++clock.now;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_TRUE(role().outdated.contains(kRoad));
    EXPECT_TRUE(info("KingRoadAwardInfo").isRecord());
    role().outdated.clear();
    ask("WS_Common_HeartBeat_Req");
    EXPECT_FALSE(role().outdated.contains(kRoad)) << "once";
}

TEST_F(KingRoadTest, AFinishedTaskMakesRoomForAnother) {
    const Value first = Value::record({{"Index", 1}});
    EXPECT_EQ(refusal(ask("WS_KingRoad_GetTaskAward_Req", first)), EErrorCode::TaskNotDone);
    reportDeed(role(), Deed::Recharge, 60);
    const Value after = ask("WS_KingRoad_GetTaskAward_Req", first)["RetData"];
    EXPECT_EQ(after["KingRoadAwardInfo"]["KingLevel"].integer(), 1);
    // Place 1 of the request is entry 0 of the list. It holds a new task with nothing done, which
    // is why claiming again is refused as not done and not as already taken.
    EXPECT_EQ(after["KingRoadWeekTaskInfo"]["WeekTaskList"][0]["CompleteCount"].integer(), 0);
    EXPECT_EQ(refusal(ask("WS_KingRoad_GetTaskAward_Req", first)), EErrorCode::TaskNotDone);
}

TEST_F(KingRoadTest, AnotherTaskIsPaidForOnlyWhereThereIsOne) {
    role().earn(ECommonAwardType::Diamond, 10000);
    const auto taskAt = [&](int place) {
        return info("KingRoadWeekTaskInfo")["WeekTaskList"].entryWith("Index", place)["TaskId"].integer();
    };
    const auto refresh = [&](int place) {
        return refusal(ask("WS_KingRoad_RefreshTask_Req", Value::record({{"Index", place}})));
    };
    // The new task is drawn from several, so a single try could differ by chance. Twenty in a row
    // show that the present one is left out.
    for (int time = 0; time < 20; ++time) {
        const int before = taskAt(5);
        EXPECT_EQ(refresh(5), EErrorCode{});
        EXPECT_NE(taskAt(5), before);
    }
    const double diamonds = wealth(ECommonAwardType::Diamond);
    EXPECT_EQ(refresh(1), EErrorCode::NotOffered);
    // Place 1 has no other task to offer, and the refusal must come before anything is paid.
    EXPECT_EQ(wealth(ECommonAwardType::Diamond), diamonds);
}

}  // namespace
