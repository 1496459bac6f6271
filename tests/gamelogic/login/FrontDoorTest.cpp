/*
 * Follows a player from the logo through the sign-in, the notices and the choice of a server, and
 * checks what is shown and when. Tests on FrontDoor build their own LocalGame, while those on
 * InGame use the fixture's and mostly restart its client, so that the sign-in runs again for a
 * player who already has a role. Where an answer is hard to provoke, the test writes to g_Login or
 * calls the handler itself.
 */
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/window/messagePlace.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "testbed/Road.h"
#include "testbed/longTexts.h"
#include "tests/gamelogic/Critic.h"
#include "tests/gamelogic/InGame.h"

namespace {

TEST(FrontDoor, ATapLeavesTheLogo) {
    LocalGame game;
    game.player.tap("btnSkip");
    game.player.waitFor(
        "the login screen", [] { return g_GameStateMachine->getCurrStateId() == GameState_Login; }, 0.2);
}

// The address is replaced before the game is entered, as the connection is made from it. The
// scheme already in WSIP must be kept, with the port added after a colon.
TEST(FrontDoor, AServerMayAskForAnEncryptedConnection) {
    LocalGame game;
    travel(game.player, {"registration", "notice"});
    g_Login->curServerInfo->WSIP = "wss://s1.example";
    g_Login->curServerInfo->WSPort = 443;
    travel(game.player, {"loading"});
    EXPECT_EQ(g_WsMsgHandler->wsUrl, "wss://s1.example:443");
}

// Every frame with the welcome in it is counted by whether a toast is shown too. The check on
// alone keeps the test from passing when the welcome never appears.
TEST(FrontDoor, TheWelcomeWaitsForOtherMessages) {
    LocalGame game;
    int alone = 0, together = 0;
    game.player.afterEachFrame = [&] {
        if (Traveller::find("welcome")) ++(isToastShown() ? together : alone);
    };
    travel(game.player, {"registration", "notice"});
    game.player.rest(8);
    EXPECT_GT(alone, 0);
    EXPECT_EQ(together, 0);
}

TEST_F(InGame, ImpatientTapsMakeNoSignInLonger) {
    game.restartClient();
    player.tap("btnSkip");
    player.waitForWindow("qyLoginWnd");
    const auto isSignedIn = [] { return g_GlobalUtil->getLoginState(); };
    // At most ten taps, half a second apart, so the sign-in has about five seconds to finish in
    // spite of them.
    for (int tap = 0; tap < 10 && !isSignedIn(); ++tap) {
        player.tap("btnLogin");
        player.rest(0.5);
    }
    EXPECT_TRUE(isSignedIn());
}

// The window is opened while the sign-in still runs. Six seconds later it must stand without the
// notices over it, and closing it must bring them up.
TEST_F(InGame, NoticesWaitForWhatThePlayerOpensDuringTheSignIn) {
    const std::pair<std::string_view, std::string_view> kWays[] = {{"accountBtn", "qyAccountWnd"},
                                                                   {"serverBtn", "qyServerListWnd"}};
    for (const auto& [button, wndClass] : kWays) {
        game.restartClient();
        player.waitFor("the sign-in", [] { return Traveller::find("signingIn"); });
        player.tap(button);
        player.rest(6);
        EXPECT_TRUE(player.seesWindow(wndClass));
        EXPECT_FALSE(player.seesWindow("qyServerNoticeWnd")) << "over " << wndClass;
        player.pressBack();
        player.waitForWindow("qyServerNoticeWnd");
    }
}

// The name is read before the restart, while the role is still in the game.
TEST_F(InGame, TheServerListNamesTheRoleOnAServer) {
    const std::string name = g_Self->getName();
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"server-choice"});
    EXPECT_EQ(player.readRow(0, "lbRole"), name);
}

TEST(FrontDoor, LongNoticesAndNamesOfServersStandWhole) {
    // Made before the game, so that the long texts already apply when it starts.
    const LongTexts longTexts;
    LocalGame game;
    game.enterGame();
    game.restartClient();
    Critic critic;
    critic.follow(game.player);
    game.player.waitForWindow("qyServerNoticeWnd");
    travel(game.player, {"server-choice"});
    // Makes sure that a long role name really was on screen for the critic to look at.
    EXPECT_GT(game.player.find("lbRole")->contentSize().width, 100);
}

TEST_F(InGame, NoticesMayComeAsRecords) {
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    // Title and content each arrive as a record with the text under Data, instead of as a plain
    // string.
    const auto record = [](const char* text) { return Value::record({{"Type", "string"}, {"Data", text}}); };
    const Value notice =
        Value::record({{"Title", record("[color=0xB02420]维护[/color]")}, {"Content", record("今晚停机")}});
    g_Login->noticeData = Value::record({{"NoticeList", Value::list({notice})}});
    showServerNotice();
    EXPECT_TRUE(player.seesText("维护"));
    EXPECT_EQ(player.read("lbNotice"), "今晚停机");
}

TEST_F(InGame, TheServerListSaysWhenItCantBeHad) {
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"server-choice"});
    // The list is emptied first, so the failure reported next finds no servers to show and its
    // message takes their place.
    g_Login->areaInfo = {};
    g_HttpMsgHandler->unanswered();
    EXPECT_EQ(player.read("list/empty"), "服务器连接失败，稍后重试");
}

}  // namespace
