/*
 * Covers the way from the logo to the running game: the logo state gives way to the login by
 * itself, and the loading window fills its bar, enters the game and restores the frame rate. The
 * tests advance time in small steps and watch the state, the bar or the frame interval from
 * outside.
 */
#include "gamecore/net/GameConnection.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/state/qyLogoState.h"
#include "protocol/rank/Messages.h"
#include "tables/common/qyDataConfig.h"
#include "tests/Warnings.h"
#include "tests/gamebase/GameFixture.h"

namespace {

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
    // Frames alone don't drive the state machine here, so it is updated after every tenth of a
    // second. The logo has to be there after two seconds and gone after four.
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
    g_GameStateMachine.reset();
}

struct NoConnection : GameConnection {
    void connect(const std::string&) override {}
    bool isOpen() const override { return false; }
    void send(std::string) override {}
    void close() override {}
};

TEST_F(StartUpTest, LoadsPicturesAndThenEntersTheGameOnce) {
    allowWarnings("no avatar 0");
    g_WsMsgHandler = std::make_unique<qyWsMsgHandler>(std::make_unique<NoConnection>());
    if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
    g_Self = std::make_unique<qySelfRole>();
    const auto mainScene = qyMainScene::create();
    stage.runScene(mainScene);
    qyBaseWnd* loading = showLoadingWnd();
    auto& bar = loading->part<Progress>("spriteBar");
    // Entering is recognised by a request that the client sends when it does so; lastCall() holds
    // nothing until then.
    const auto entered = [] { return !g_WsMsgHandler->lastCall(MSG_ID::WS_Rank_Arena_Req).isNothing(); };
    double shown = 0;
    // The 200 frames, under seven seconds at 30 a second, keep a loading window that never closes
    // from hanging the test. The bar may pause but never go back, and nothing may be sent while
    // the window still shows.
    for (int frame = 0; frame < 200 && loading->isShow(); ++frame) {
        EXPECT_FALSE(entered());
        runSeconds(1.0 / 30);
        EXPECT_GE(bar.percent(), shown);
        shown = bar.percent();
    }
    EXPECT_EQ(shown, 100);
    EXPECT_TRUE(entered());
    EXPECT_NEAR(stage.frameInterval(), 1.0 / 30, 1e-9);

    // A player without a name has begun the story.
    g_Guide = {};
    mainScene->free();
    g_MainScene.reset();
    g_Self.reset();
    g_WsMsgHandler.reset();
}

// Loading runs at 60 frames a second and play at 30. Freeing the scene midway has to bring back
// 30, though loading never finished.
TEST_F(StartUpTest, WhoIsSentAwayWhileTheGameLoadsHasTheUsualFramesAgain) {
    const auto mainScene = qyMainScene::create();
    stage.runScene(mainScene);
    showLoadingWnd();
    EXPECT_NEAR(stage.frameInterval(), 1.0 / 60, 1e-9);
    mainScene->free();
    EXPECT_NEAR(stage.frameInterval(), 1.0 / 30, 1e-9);
    g_MainScene.reset();
}

}  // namespace
