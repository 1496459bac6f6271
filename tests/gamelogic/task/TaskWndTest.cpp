/*
 * Plays the daily task window against a local server and checks that its rows follow the game: a
 * level gained, a draw made outside the window, a claim whose answer is lost. The fixture hands
 * over its role preparation in the constructor, so it is in place before the base's SetUp runs and
 * the window opens on the finished role.
 */
#include "gamelogic/task/Openers.h"
#include "protocol/task/Messages.h"
#include "protocol/tavern/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/task/TaskEnums.h"
#include "tables/tavern/TavernEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

constexpr std::string_view kDrawTask = "酒馆抽卡";

struct TaskWndTest : InGame {
    TaskWndTest() {
        game.switches().prepareRole = [](Role& role) {
            // These values lie so close to level 15 that the award of one task is enough to cross
            // it.
            role.game.BaseInfo.Level = 14;
            role.game.BaseInfo.Exp = 245;
        };
    }
    void SetUp() override {
        InGame::SetUp();
        showTaskWnd(ETaskType::Daily);
    }
};

TEST_F(TaskWndTest, ANewLevelShowsTheAwardsThatItBrings) {
    EXPECT_EQ(player.readRow(kDrawTask, "lbNum"), "35");
    player.tapRow("开工福利", "btnGetAward");
    player.waitFor("level 15", [] { return g_GameData.BaseInfo.Level == 15; });
    EXPECT_EQ(player.readRow(kDrawTask, "lbNum"), "70");
}

TEST_F(TaskWndTest, WhatIsDoneElsewhereCountsAtOnce) {
    EXPECT_EQ(player.readRow(kDrawTask, "lbCount"), "0/1");
    ask::WS_Bar_Draw_Req(EBarType::Normal, 1);
    player.rest(1);
    EXPECT_EQ(player.readRow(kDrawTask, "lbCount"), "1/1");
}

TEST_F(TaskWndTest, WhatWasPaidIsNotOfferedAgainAfterALostAnswer) {
    // Looked up anew at each call, so the check below sees the entry as it stands after the lost
    // answer.
    const auto state = [] { return g_GameData["DailyTask"]["TaskList"].entryWith("TaskType", 1)["State"]; };
    game.switches().hangUpNext = true;
    player.tapRow("开工福利", "btnGetAward");
    player.rest(10);
    EXPECT_EQ(state().integer(), static_cast<int>(ClaimState::Taken));
    EXPECT_THAT(game.sent(MSG_ID::WS_DailyTask_Complete_Req), testing::SizeIs(1));
}

}  // namespace
