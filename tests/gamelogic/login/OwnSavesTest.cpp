/*
 * Enters the login state with saves that claim to be damaged and answers the offer to go back to
 * their copy, first with no, then with yes. Either answer leads on to the login window, but only
 * yes may restore.
 */
#include "base/util/Durations.h"
#include "gamelogic/login/ownSaves.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "tests/gamelogic/InGame.h"

namespace {

TEST(OwnSaves, GoBackToTheirCopyOnlyWhenThePlayerAgrees) {
    LocalGame game;
    Traveller& player = game.player;
    bool isDamaged = true;
    // The copy is dated two hours back, hence the "2小时" looked for below. goBackToCopy clears the
    // flag and returns true.
    g_OwnSaves = {
        .soundCopy = [&] { return isDamaged ? std::optional(os_timenow() - 2 * kHour) : std::nullopt; },
        .goBackToCopy = [&] { return !(isDamaged = false); }};
    for (const char* answer : {"btnNo", "btnYes"}) {
        g_GameStateMachine->setStateImmediate(GameState_Logo);
        g_GameStateMachine->setStateImmediate(GameState_Login);
        player.waitForControl(answer);
        EXPECT_TRUE(player.seesText("2小时"));
        EXPECT_FALSE(player.seesWindow("qyLoginWnd")) << "nobody signs in to damaged saves unasked";
        player.tap(answer);
        player.waitForWindow("qyLoginWnd");
        EXPECT_EQ(isDamaged, answer == std::string("btnNo"));
    }
    // With the saves repaired, the login window comes without a question.
    g_GameStateMachine->setStateImmediate(GameState_Logo);
    g_GameStateMachine->setStateImmediate(GameState_Login);
    player.waitForWindow("qyLoginWnd");
    g_OwnSaves = {};
}

}  // namespace
