/*
 * Plays a signed-in client over lines that answer late, with the delay set through the local
 * game's lines. The parameterised tests take delays from 0.3 to 8 seconds, the later two a fixed
 * one of 1 second. They look at what the line was sent and what the player sees: one login however
 * long it takes, as many answers as requests, and taps that are neither doubled nor lost.
 */
#include "engine/Stage.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "protocol/legion/Messages.h"
#include "protocol/login/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

/// Their answers take so many seconds.
class SlowLine : public testing::TestWithParam<double> {
protected:
    LocalGame game;
    Traveller& player = game.player;
};

TEST_P(SlowLine, LetsPlayersInAndAnswersAllTheyAskFor) {
    constexpr double kPlayed = 120, kBetweenRequests = 10;
    game.enterGame(Start::Veteran);
    int answered = 0;
    auto& handler = g_WsMsgHandler->handlers().answers[MSG_ID::WS_Common_GetGameEnv_Ack];
    // The capture copies the old handler before the assignment replaces it, so the wrapper counts
    // and then calls the original, not itself.
    handler = [&, handle = handler](const Value& msg) { ++answered, handle(msg); };
    game.lines().setQuality({.delay = GetParam()});
    game.lines().cut();
    player.waitFor("the end of the line", [] { return !g_WsMsgHandler->isSignedIn(); });
    // Forgets the first login, so that the count below is of logins after the cut.
    game.lines().sent.clear();

    double signedIn = 0, untilRequest = 0;
    int asked = 0;
    for (double passed = 0; passed < kPlayed; passed += Traveller::kFrame) {
        player.rest(Traveller::kFrame);
        if (!g_WsMsgHandler->isSignedIn()) continue;
        signedIn += Traveller::kFrame;
        untilRequest -= Traveller::kFrame;
        // Nothing is asked in the last 10 seconds: the answer to the last request may take 8 and
        // must still be counted.
        if (untilRequest > 0 || kPlayed - passed < kBetweenRequests) continue;
        untilRequest = kBetweenRequests;
        ask::WS_Common_GetGameEnv_Req();
        ++asked;
    }
    RecordProperty("SecondsSignedIn", static_cast<int>(signedIn));
    RecordProperty("RequestsAnswered", answered);
    // One delay for each of the two steps and a second to spare: at 8 seconds, more than 103 of
    // the 120 must be left.
    EXPECT_GT(signedIn, kPlayed - 1 - 2 * GetParam()) << "to connect and to sign in";
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_Game_Req), SizeIs(1));
    EXPECT_GT(asked, 8);
    EXPECT_EQ(answered, asked);
}

TEST_P(SlowLine, LeadsFromTheIconIntoTheGameThoughThePlayerTapsAgain) {
    game.lines().setQuality({.delay = GetParam()});
    // From the first tap on "enter the game", twice a second and where the finger is.
    int taps = 0;
    // Once seen, the login stays noted even if the flag falls. Frames count just while the button
    // is there and no finger is down.
    player.afterEachFrame = [&, frames = 0, isHeading = false]() mutable {
        isHeading = isHeading || g_WsMsgHandler->needLoginReq;
        const Node* enter = isHeading && !isInGameScene() ? player.find("btnLogin") : nullptr;
        if (!enter || player.isTouching() || ++frames % 15 != 0) return;
        for (const auto phase : {engine::TouchPhase::Began, engine::TouchPhase::Ended})
            engine::Stage::instance().touch(phase, player.middleOf(*enter));
        ++taps;
    };
    const auto enter = [this] { game.enterGame(Start::Veteran); };
    ASSERT_NO_THROW(enter());
    EXPECT_GT(taps, 2 * GetParam());
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_Game_Req), SizeIs(1));
}

/// The town asks for the party, too, but not to show it.
TEST_F(AsVeteran, ATapCountsThoughTheSameIsBeingAskedForAnotherReason) {
    game.lines().setQuality({.delay = 1});
    ask::WS_LegionGame_GetDinner_Req();
    // Sent while the first request still waits for its answer; if it were dropped as a duplicate,
    // no window would open.
    ask::WS_LegionGame_GetDinner_Req(true);
    player.waitForWindow("qyLegionPartyWnd", 5);
}

TEST_F(AsVeteran, TheBackKeyDoesNothingWhileTheScreenWaits) {
    showBagWnd();
    player.rest(1);
    game.lines().setQuality({.delay = 1});
    ask::WS_LegionGame_GetDinner_Req(true);
    player.pressBack();
    player.waitForWindow("qyLegionPartyWnd", 3);
    EXPECT_TRUE(player.seesWindow("qyBagWnd"));
}

// In milliseconds, as a test's name can't hold the point of 2.5; it becomes 2500ms.
INSTANTIATE_TEST_SUITE_P(Seconds, SlowLine, testing::Values(0.3, 2.5, 3.5, 8),
                         [](const auto& each) { return fmt::format("{}ms", each.param * 1000); });

}  // namespace
