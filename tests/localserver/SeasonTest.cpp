/*
 * Plays one role through days and months on a clock moved by hand, and checks what the season, the
 * month's tasks and the rankings of a new server give out, and when. The constructor signs in
 * shortly before New Year; a test then sets or advances `clock.now` and sends its next request,
 * which finds the new day or month. The helpers send a request and cut out the part of the answer
 * to compare. Steps within a test build on the state the earlier ones left.
 */
#include "localserver/Calendar.h"
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

// Midnight eight hours ahead of UTC: this second is 16:00 UTC on 31 December 2026.
constexpr std::int64_t kNewYear = 1798732800;  // 2027-01-01 by the clocks of the server

class SeasonTest : public LocalServerTest {
protected:
    SeasonTest() {
        // Set before signing in, so the role begins on 30 December: one day later is still the old
        // month, two days later the new one.
        clock.now = kNewYear - 2 * kSecondsADay;
        enter();
    }
    EErrorCode refusalOf(std::string_view request, const Value& body = Value::record()) {
        return refusal(ask(request, body));
    }
    Value season(std::string_view request) { return ask(request)["RetData"]["SeasonInfo"]; }
    Value tasks() { return ask("WS_MonthTask_GetData_Req")["RetData"]["MonthTask"]; }
    Value pay(int task) { return ask("WS_MonthTask_TaskAward_Req", Value::record({{"TaskId", task}})); }
    Value paid(int score) { return Value::record({{"Score", score}}); }

    ManualServerClock clock;
};

TEST_F(SeasonTest, AMonthBeginsAndEndsAtTheServersMidnight) {
    // The end is exclusive: it is the first second of the next month, so no second falls into two
    // months or between them.
    EXPECT_EQ(monthAt(kNewYear - 1).end, kNewYear);
    EXPECT_EQ(monthAt(kNewYear).begin, kNewYear);
    EXPECT_EQ(monthAt(kNewYear).number, monthAt(kNewYear - 1).number + 1);
    EXPECT_EQ(monthAt(kNewYear).end, kNewYear + 31 * kSecondsADay);
}

TEST_F(SeasonTest, GivesEachOfItsAwardsOnceADayOrAMonth) {
    EXPECT_EQ(season("WS_Season_MonthAward_Req")["Season"].integer(), 1);
    EXPECT_EQ(season("WS_Season_DailyAward_Req")["DailyAwardState"].integer(), 1);
    EXPECT_EQ(refusalOf("WS_Season_MonthAward_Req"), EErrorCode::AwardTaken);
    EXPECT_EQ(refusalOf("WS_Season_DailyAward_Req"), EErrorCode::AwardTaken);

    // Now 31 December: the daily award is open again while the month's stays taken.
    clock.now += kSecondsADay;
    EXPECT_EQ(season("WS_Season_DailyAward_Req")["MonthAwardState"].integer(), 1);
    EXPECT_EQ(refusalOf("WS_Season_MonthAward_Req"), EErrorCode::AwardTaken);

    clock.now = kNewYear;
    EXPECT_EQ(season("WS_Season_MonthAward_Req")["Season"].integer(), 2);
}

TEST_F(SeasonTest, ASurpriseIsTakenOnce) {
    int surprises = 0;
    for (int day = 0; day < 200; ++day) {
        clock.now += kSecondsADay;
        if (season("WS_Season_DailyAward_Req")["DailyBigAward"].integer() == 0) continue;
        ++surprises;
        EXPECT_EQ(season("WS_Season_DailyBigAward_Req")["DailyBigAward"].integer(), 0);
        EXPECT_EQ(refusalOf("WS_Season_DailyBigAward_Req"), EErrorCode::NotOffered);
    }
    // Chance decides, so only bounds are checked: at least one surprise in 200 days, and fewer
    // than one day in four.
    EXPECT_GT(surprises, 0);
    EXPECT_LT(surprises, 50);
}

TEST_F(SeasonTest, ASurpriseWaitsUntilItIsTaken) {
    int waiting = 0;
    for (int day = 0; day < 200 && waiting == 0; ++day) {
        clock.now += kSecondsADay;
        waiting = season("WS_Season_DailyAward_Req")["DailyBigAward"].integer();
    }
    // No month is longer than 31 days, so this lands in another month, and the surprise has to
    // outlast that too.
    clock.now += 31 * kSecondsADay;
    // With `max`, the test fails if 200 days brought no surprise; comparing with a `waiting` of 0
    // would pass.
    EXPECT_GE(season("WS_Season_DailyAward_Req")["DailyBigAward"].integer(), std::max(waiting, 1));
}

TEST_F(SeasonTest, TheMonthsTasksFollowEachOtherAndStartAnew) {
    constexpr int kFirstDraws = 1, kSecondDraws = 2;
    EXPECT_EQ(refusal(pay(kFirstDraws)), EErrorCode::TaskNotDone);
    // Sixty draws are enough for both tasks, yet the second isn't offered until the first has been
    // paid.
    reportDeed(role(), Deed::DrawNormal, 60);
    EXPECT_EQ(refusal(pay(kSecondDraws)), EErrorCode::NotOffered);
    pay(kFirstDraws);
    EXPECT_EQ(pay(kSecondDraws)["RetData"]["MonthTask"]["Score"].integer(), 80);
    EXPECT_EQ(refusal(pay(kFirstDraws)), EErrorCode::NotOffered);
    // A score of 80 falls short of the award at 200, so that is not done; at 201 there is no award
    // to offer.
    EXPECT_EQ(refusalOf("WS_MonthTask_ScoreAward_Req", paid(200)), EErrorCode::TaskNotDone);
    EXPECT_EQ(refusalOf("WS_MonthTask_ScoreAward_Req", paid(201)), EErrorCode::NotOffered);

    clock.now = kNewYear;
    EXPECT_EQ(tasks()["Score"].integer(), 0);
    EXPECT_EQ(tasks()["TaskList"].entryWith("TaskId", kFirstDraws)["Count"].integer(), 0);
}

TEST_F(SeasonTest, TheRankingsOfANewServerPayWhenTheyEndAndOnlyThen) {
    const auto awardMails = [&] { return mailsOfKind(role(), 56).size(); };
    ask("WS_Common_HeartBeat_Req");
    EXPECT_EQ(awardMails(), 0u);
    clock.now += 4 * kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    const auto first = awardMails();
    EXPECT_GT(first, 0u);
    ask("WS_Common_HeartBeat_Req");
    EXPECT_EQ(awardMails(), first);
    const Value rankings = ask("WS_ActivityOpenSer_GetData_Req")["RetData"]["ActivityOp"]["RankActList"];
    // After the same four days type 1 has changed its state and type 7 hasn't: the rankings don't
    // end together.
    EXPECT_EQ(rankings.entryWith("RankType", 1)["State"].integer(), 1);
    EXPECT_EQ(rankings.entryWith("RankType", 7)["State"].integer(), 0);
}

}  // namespace
