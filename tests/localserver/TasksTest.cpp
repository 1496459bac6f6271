/*
 * Drives the daily and main tasks through requests, as a client would, and reads the results from
 * the answers or from the role behind them. Deeds are reported straight to the role, after which a
 * task can be completed, its points add up and the points open chests. Two tests go over the
 * tables themselves, to see that enough points can be earned and that the main tasks follow one
 * another in rising order. Time is moved by hand, so that days and weeks can pass within one test.
 */
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/campaign/CampaignProgress.h"
#include "tables/task/qyActivenessRewardTable.h"
#include "tables/task/qyDailyTaskTable.h"
#include "tables/task/qyMainTaskTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class ServedTasks : public LocalServerTest {
protected:
    ServedTasks() { enter(); }
    Value send(std::string_view name, std::string_view field, int value) {
        return ask(name, Value::record({{std::string(field), value}}));
    }
    Value daily() { return ask("WS_DailyTask_GetData_Req")["RetData"]["DailyTask"]; }
    Value main() { return ask("WS_MainTask_GetData_Req")["RetData"]["MainTask"]; }
    int diamonds() { return static_cast<int>(role().game.Wealth[ECommonAwardType::Diamond]); }

    // Members exist before the constructor's body runs, so enter() already happens under this
    // clock.
    ManualServerClock clock;
};

TEST_F(ServedTasks, ADailyTaskPaysOnceAndItsPointsOpenTheChests) {
    constexpr int kDraw = static_cast<int>(Deed::DrawInTavern), kGold = static_cast<int>(Deed::ExchangeGold);
    EXPECT_EQ(refusal(send("WS_DailyTask_Complete_Req", "TaskType", kDraw)), EErrorCode::TaskNotDone);
    EXPECT_EQ(refusal(send("WS_DailyTask_Complete_Req", "TaskType", 21)), EErrorCode::NotOffered)
        << "above the player's level";

    reportDeed(role(), Deed::DrawInTavern, 10);
    reportDeed(role(), Deed::ExchangeGold);
    const double before = role().game.BaseInfo.Exp;
    const Value answer = send("WS_DailyTask_Complete_Req", "TaskType", kDraw)["RetData"];
    EXPECT_EQ(answer["BaseInfo"]["Exp"].number(), before + 35);
    EXPECT_EQ(answer["DailyTask"]["ActiveCount"].integer(), 10);
    EXPECT_EQ(refusal(send("WS_DailyTask_Complete_Req", "TaskType", kDraw)), EErrorCode::AwardTaken);

    // The first task brought 10 points, which is short of 20; the gold task has to be completed
    // before this chest opens.
    EXPECT_EQ(refusal(send("WS_DailyTask_Award_Req", "Active", 20)), EErrorCode::TaskNotDone);
    send("WS_DailyTask_Complete_Req", "TaskType", kGold);
    // Read only after the task has been paid, so that the 10 diamonds below are the chest's alone.
    const int poorer = diamonds();
    send("WS_DailyTask_Award_Req", "Active", 20);
    EXPECT_EQ(diamonds(), poorer + 10);
    EXPECT_EQ(refusal(send("WS_DailyTask_Award_Req", "Active", 20)), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(send("WS_DailyTask_Award_Req", "Active", 21)), EErrorCode::NotOffered);
}

TEST_F(ServedTasks, EarnEnoughOnADayForEveryChest) {
    int aDay = 0;
    // Tasks above the highest level would inflate the sum with points nobody can earn.
    for (const qyDailyTaskRecord& task : g_DailyTaskTable.records())
        if (task.requireLevel <= MAX_ROLE_LEVEL) aDay += task.active;
    EXPECT_GE(aDay, g_ActivenessRewardTable.highest(&qyActivenessRewardRecord::requireActive));
    EXPECT_GE(7 * aDay, g_ActivenessWeekRewardTable.highest(&qyActivenessRewardRecord::requireActive));
}

TEST_F(ServedTasks, TheDaysPointsGoAtMidnightAndTheWeeksOnMonday) {
    // Multiples of 7 are Thursdays, and 11 days after one is a Monday: day 20000 gives 19999 + 11
    // = 20010. It lies 5 to 11 days ahead, so the clock only moves forward.
    const std::int64_t monday = serverDay() / 7 * 7 + 11;  // 1970 began on a Thursday
    const auto wakeOn = [&](std::int64_t day) {
        clock.now = day * kSecondsADay;
        send("WS_DailyTask_Complete_Req", "TaskType", static_cast<int>(Deed::StartDay));
        return std::pair(daily()["ActiveCount"].integer(), daily()["WeekTaskInfo"]["ActiveCount"].integer());
    };
    EXPECT_EQ(wakeOn(monday), std::pair(5, 5));
    // Sunday still belongs to Monday's week: the day's points are 5 again, while the week has 5 +
    // 5. A day later both begin anew.
    EXPECT_EQ(wakeOn(monday + 6), std::pair(5, 10));
    EXPECT_EQ(wakeOn(monday + 7), std::pair(5, 5));
}

TEST_F(ServedTasks, EveryMainTaskCanBeReachedOneAfterTheOther) {
    for (const qyMainTaskRecord& task : g_MainTaskTable.records()) {
        // A task without a predecessor begins its chain and has nothing to be compared with.
        const auto* before = g_MainTaskTable.getRecord(task.preId);
        if (!before) continue;
        EXPECT_EQ(before->type, task.type) << task.id;
        // Pairs compare param1 first and param2 only when param1 is equal, so a task may raise
        // either of them.
        EXPECT_LT(std::pair(before->param1, before->param2), std::pair(task.param1, task.param2)) << task.id;
    }

    for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
        for (const auto difficulty : {ELevelType::Normal, ELevelType::Elite})
            levelProgress(role(), {level.forceId, level.id, difficulty}).StarCount = 3;
    }
    role().game.BaseInfo.Level = 110;
    role().game.Formation.BestFV = 1e9;  // what a line-up once reached counts, whatever stands there now
    std::size_t paid = 0;
    // Takes one waiting task after another, since paying one may bring up the next of its chain.
    // When none is in state 1 the TaskId reads as 0, which ends the loop. Only answers without a
    // RetCode are counted.
    for (int waiting = 1; waiting;) {
        waiting = main().entryWith("State", 1)["TaskId"].integer();
        if (waiting) paid += !send("WS_MainTask_Award_Req", "TaskId", waiting).has("RetCode");
    }
    EXPECT_EQ(paid, g_MainTaskTable.records().size());
}

}  // namespace
