/*
 * Plays the two newcomers' events through requests to a local server, with a clock that the tests
 * move by hand. The tests claim task awards or buy a day's offer and look at how the server
 * refuses; one adds up the tables alone. Deeds are reported straight to the role, and what counts
 * of them is read back through the server.
 */
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class NewerTasksTest : public LocalServerTest {
protected:
    NewerTasksTest() { enter(); }
    Value pay(std::string_view event, int task) {
        return ask(fmt::format("WS_{}_TaskAward_Req", event), Value::record({{"TaskId", task}}));
    }
    Value taskOf(std::string_view event, int task) {
        return ask(fmt::format("WS_{}_GetData_Req", event))["RetData"][event]["TaskList"].entryWith("TaskId",
                                                                                                    task);
    }

    // Constructed before the constructor's body calls enter(), so the player already begins under
    // this clock.
    ManualServerClock clock;
};

TEST_F(NewerTasksTest, ADaysTasksOpenWithItAndPayOnce) {
    constexpr int kLogin = 1, kSecondLogin = 15, kArena = 4;
    EXPECT_EQ(pay("ActivityNewer", kLogin)["RetData"]["ActivityNewer"]["ScoreCount"].integer(), 1);
    EXPECT_EQ(refusal(pay("ActivityNewer", kLogin)), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(pay("ActivityNewer", kArena)), EErrorCode::TaskNotDone);
    EXPECT_EQ(refusal(pay("ActivityNewer", kSecondLogin)), EErrorCode::NotOffered);
    // Task 15 opens with the second day. Six more days make seven since the beginning, and then
    // the undone task is refused with ActivityOver instead of TaskNotDone.
    clock.now += kSecondsADay;
    EXPECT_EQ(refusal(pay("ActivityNewer", kSecondLogin)), EErrorCode{});
    clock.now += 6 * kSecondsADay;
    EXPECT_EQ(refusal(pay("ActivityNewer", kArena)), EErrorCode::ActivityOver);
}

TEST_F(NewerTasksTest, TheSecondEventCountsFromItsOwnBeginning) {
    constexpr int kStamina = 5;
    reportDeed(role(), Deed::SpendStamina, 400);
    clock.now += 8 * kSecondsADay;
    // This zero shows that the 400 from before don't count. The 500 below couldn't show it, as the
    // count stops there although 700 were spent.
    EXPECT_EQ(taskOf("ActivityNewerNext", kStamina)["Count"].integer(), 0);
    reportDeed(role(), Deed::SpendStamina, 700);
    EXPECT_EQ(taskOf("ActivityNewerNext", kStamina)["Count"].integer(), 500);
}

TEST_F(NewerTasksTest, TheDaysOfferIsSoldOnce) {
    const auto buy = [&](int day) {
        return ask("WS_ActivityNewer_Discount_Req", Value::record({{"Day", day}}));
    };
    EXPECT_EQ(refusal(buy(1)), EErrorCode{});
    EXPECT_EQ(refusal(buy(1)), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(buy(2)), EErrorCode::NotOffered);
}

TEST_F(NewerTasksTest, BothEventsHaveTheirPointsInReach) {
    const auto pointsOf = [](const qyNewerTaskTable& tasks) {
        int points = 0;
        for (const auto& task : tasks.records()) points += task.score;
        return points;
    };
    // A target's id is compared with points, so all tasks together must score at least the highest
    // id.
    EXPECT_GE(pointsOf(g_NewerTaskTable), g_NewerTargetAwardTable.highest(&qyNewerTargetAwardRecord::id));
    EXPECT_GE(pointsOf(g_NewerNextTaskTable),
              g_NewerNextTargetAwardTable.highest(&qyNewerTargetAwardRecord::id));
}

}  // namespace
