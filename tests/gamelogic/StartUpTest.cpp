/*
 * Checks that the logo state gives way to the login state by itself, after two seconds but within
 * four, and leaves no window behind. The state machine is driven by hand, with an update after
 * each tenth of a second.
 */
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/scene/WndScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/state/qyLogoState.h"
#include "tests/gamebase/GameFixture.h"

namespace {

// Opens nothing on entering, so that any window found at the end would be the logo's.
struct NextState : GameState {
    void onEnter() override {}
    void onExit() override {}
};

using StartUpTest = GameTest;

TEST_F(StartUpTest, TheLogoMakesWayWhenItHasFaded) {
    g_GameStateMachine = std::make_unique<qyGameStateMachine>();
    g_GameStateMachine->RegisterState(GameState_Logo, std::make_unique<qyLogoState>());
    g_GameStateMachine->RegisterState(GameState_Login, std::make_unique<NextState>());
    g_GameStateMachine->setStateImmediate(GameState_Logo);
    const auto run = [&](double seconds) {
        for (double time = 0; time < seconds; time += 0.1) {
            runSeconds(0.1);
            g_GameStateMachine->update();
        }
    };
    run(2);
    EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Logo);
    run(2);
    EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Login);
    EXPECT_TRUE(visibleWindows().empty());
    // The machine is global and would otherwise live on into the tests that follow.
    g_GameStateMachine.reset();
}

}  // namespace
