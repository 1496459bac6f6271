/*
 * Throws the same error from a frame service, a timer, a tap, an answer and a frame's end, and
 * checks that the game goes on. The first four expect a dialog with the message, one logged error,
 * and a player who can close the dialog and open another window. The last expects a log entry
 * without a dialog. The fixture collects errors through a log sink that it installs for its own
 * lifetime.
 */
#include "engine/Stage.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/state/qyScriptErrorDialog.h"
#include "platform/Log.h"
#include "protocol/login/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

void fail() { throw std::runtime_error("out of arrows"); }

/// Over sockets, whose reading a fault could end.
class ScriptError : public testing::Test {
protected:
    ScriptError() { game.enterGame(); }
    // The sink refers to this fixture, so the former one must return before the members go.
    ~ScriptError() override { platform::setLogSink(print_); }

    /// The fault is told once, and the player plays on.
    void expectToldAndSurvived() {
        player.waitForControl("btnExit", 3);
        EXPECT_EQ(player.read("lbError"), "out of arrows");
        player.tap("btnExit");
        player.tap("btnFight");
        player.waitForWindow("qyWarPathWnd");
        // Exactly one entry is allowed, even where the fault comes again with each frame.
        EXPECT_THAT(errors, ElementsAre(HasSubstr("out of arrows")));
    }

    LocalGame game{LocalGame::Over::Sockets};
    Traveller& player = game.player;
    qyScriptErrorDialog dialog;
    std::vector<std::string> errors;

private:
    // Declared last, so the list of errors exists before the sink can write to it.
    const platform::LogSink print_ =
        platform::setLogSink([this](platform::LogLevel level, std::string_view line) {
            if (level == platform::LogLevel::Error) errors.emplace_back(line);
        });
};

TEST_F(ScriptError, InEveryFrame) {
    g_GameStateMachine->addService([](double) { fail(); });
    expectToldAndSurvived();
}

TEST_F(ScriptError, InATimerEndsThatTimerAlone) {
    int ticks = 0;
    g_MainScene->every(0.1, fail);
    const int counting = g_MainScene->every(0.1, [&] { ++ticks; });
    expectToldAndSurvived();
    EXPECT_GT(ticks, 2);
    // The callback refers to the local counter, so it must stop before the test returns.
    g_MainScene->stopAction(counting);
}

TEST_F(ScriptError, InATap) {
    showExitGameWnd()->onTap("btnLeftRed", [] {
        showExitGameWnd.hide();
        fail();
    });
    player.tap("btnLeftRed");
    expectToldAndSurvived();
}

TEST_F(ScriptError, InAnAnswerLeavesTheConnectionAsItWas) {
    int answers = 0;
    g_WsMsgHandler->handlers().answers[MSG_ID::WS_Common_GetGameEnv_Ack] = [&](const Value&) {
        // Only the first answer fails. The second must still arrive over the same connection and
        // reach this handler.
        if (++answers == 1) fail();
    };
    ask::WS_Common_GetGameEnv_Req();
    expectToldAndSurvived();
    ask::WS_Common_GetGameEnv_Req();
    player.waitFor("the next answer", [&] { return answers == 2; }, 2);
}

TEST_F(ScriptError, IsOnlyLoggedOnAPhone) {
    struct Phone : qyGlobalUtil {
        std::string getTargetPlatform() const override { return "ios"; }
    };
    // Keeps the former object aside and puts it back before the checks, so that a failed one can't
    // leave the phone in place.
    auto desktop = std::exchange(g_GlobalUtil, std::make_unique<Phone>());
    g_GlobalUtil->setLoginState(true);
    engine::Stage::instance().afterFrame(fail);
    player.rest(0.2);
    g_GlobalUtil = std::move(desktop);
    EXPECT_FALSE(player.find("lbError"));
    EXPECT_THAT(errors, testing::SizeIs(1));
}

}  // namespace
