/*
 * Checks how main and daily task answers are taken over and how task texts are built from the
 * table. An accepted answer is stored in g_GameData, raises its event and sets the red point,
 * while a malformed one gives a warning and leaves the stored data alone.
 */
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "tables/task/qyMainTaskTable.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Tasks : public PlayerTest {
protected:
    Tasks() {
        enter(R"({"BaseInfo": {"Level": 8}})");
        listen(qyGameEvent::Event_Task_Ack);
        listen(qyGameEvent::Event_Daily_Ack);
    }
    // Reads the stored list, so the result shows the order in which the handler left the tasks.
    static std::vector<int> states() {
        std::vector<int> all;
        for (const Value& task : g_GameData["MainTask"].items()) all.push_back(task["State"].integer());
        return all;
    }
};

TEST_F(Tasks, WhatCanBeTakenComesFirstAndWhatWasTakenLast) {
    // State 1 can be taken, 0 is unfinished and 2 was taken, which gives the order 1, 0, 2.
    g_Self->kTaskHandler->updateMainTask(
        json(R"([{"State": 0}, {"State": 2}, {"State": 1}, {"State": 0}, {"State": 2}])"));
    EXPECT_THAT(states(), ElementsAre(1, 0, 0, 2, 2));
    EXPECT_THAT(heard, ElementsAre(qyGameEvent::Event_Task_Ack));
    EXPECT_TRUE(g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Task));

    // An empty list is a valid answer and clears the tasks, unlike the empty value in the next
    // test.
    g_Self->kTaskHandler->updateMainTask(json("[]"));
    EXPECT_THAT(states(), IsEmpty());
    EXPECT_FALSE(g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Task));
}

TEST_F(Tasks, SenselessAnswersChangeNothing) {
    g_Self->kTaskHandler->updateMainTask(json(R"([{"State": 1}])"));
    g_Self->kDailyHandler->updateDailyTask(json(R"({"ActiveCount": 30})"));
    // The two valid answers raised events of their own, which mustn't count below.
    heard.clear();
    expectWarning("warning: invalid mainTask");
    expectWarning("warning: invalid dailyTask");
    g_Self->kTaskHandler->updateMainTask({});
    g_Self->kDailyHandler->updateDailyTask(7);
    EXPECT_THAT(states(), ElementsAre(1));
    EXPECT_EQ(g_GameData["DailyTask"]["ActiveCount"].integer(), 30);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(Tasks, EveryKindSaysWhatToReach) {
    // Finds the first task of this kind and first parameter; a second parameter of 0 matches any.
    const auto descOf = [](EMainTaskType type, int first, int second = 0) {
        const auto* task = [&] {
            for (const auto& record : g_MainTaskTable.records())
                if (record.type == type && record.param1 == first && (!second || record.param2 == second))
                    return &record;
            // The cast gives both returns the same pointer type, which the deduced return type
            // requires.
            return static_cast<const qyMainTaskRecord*>(nullptr);
        }();
        return task ? g_MainTaskTable.getTitleAndDesc(task->id).desc : "no such task";
    };
    EXPECT_THAT(descOf(EMainTaskType::GameLevelNormal, 1, 10006), testing::EndsWith("第6关"));
    EXPECT_THAT(descOf(EMainTaskType::GameLevelElite, 2, 20009), testing::EndsWith("精英第3关"));
    EXPECT_EQ(descOf(EMainTaskType::RoleLevel, 8), "玩家达到8级");
    EXPECT_EQ(g_MainTaskTable.getTitleAndDesc(1).title, "");
}

}  // namespace
