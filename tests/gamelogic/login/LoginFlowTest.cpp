/*
 * Plays the login screen as a user would, by taps and typed text, with no network. The fixture
 * puts a LocalServer behind the HTTP handler and a connection that merely notes addresses behind
 * the game server handler. A request passes through take(), which logs its path in asked and
 * delivers the answer after the frame, so tests must let time run before they look at results.
 * startClient() replaces the client's global objects but keeps the server and the folder, so what
 * a later client knows comes from those two.
 */
#include <filesystem>

#include "base/text/qyLanguage.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/Events.h"
#include "gamecore/login/SavedAccounts.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/GameConnection.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/accountAnswers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/login/qyAccountWnd.h"
#include "gamelogic/login/qyLoginScene.h"
#include "gamelogic/login/qyNetUrl.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "gamelogic/state/clickBackSDK.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/state/qyLoginState.h"
#include "localserver/LocalServer.h"
#include "platform/Url.h"
#include "protocol/login/Messages.h"
#include "tests/Warnings.h"
#include "tests/gamebase/GameFixture.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

// Stands in for the link to the game server. It never reports itself open, so no test gets past
// the attempt to connect. It writes into a list owned by the fixture, so it has to be gone before
// that list is; the fixture's destructor sees to this by resetting g_WsMsgHandler.
struct NotedConnection : GameConnection {
    explicit NotedConnection(std::vector<std::string>& into) : addresses(into) {}
    void connect(const std::string& address) override { addresses.push_back(address); }
    bool isOpen() const override { return false; }
    void send(std::string) override {}
    void close() override {}
    std::vector<std::string>& addresses;
};

/// The login screen before a local server, whose answers come with the next frame.
class LoginFlowTest : public GameTest {
protected:
    LoginFlowTest() {
        std::filesystem::remove_all(folder);
        server = std::make_unique<LocalServer>();
        server->setGamePort(8765);
        startClient();
    }
    // Answers still waiting for the end of a frame hold this fixture and call back into the
    // client, so they are let in while both exist. Then the login state leaves, which has to come
    // before its globals are taken away.
    ~LoginFlowTest() override {
        runSeconds(0.1);  // the last answers arrive
        login.onExit();
        qyGameCore::Instance().setWritableFolder("");
        g_GlobalUtil = std::make_unique<qyGlobalUtil>();
        g_HttpMsgHandler.reset();
        g_WsMsgHandler.reset();
        g_Login.reset();
        g_NetUrl.reset();
    }

    // Acts as a restart of the program on the same device. A login screen that is still up is left
    // first, while the old globals are in place. The new objects then read the same folder again,
    // and accounts registered on the server remain.
    void startClient() {
        if (g_LoginScene) login.onExit();
        qyGameCore::Instance().setWritableFolder(folder + "/client");
        g_GlobalUtil = std::make_unique<qyGlobalUtil>();
        g_Login = std::make_unique<qyLogin>();
        g_NetUrl = std::make_unique<qyNetUrl>("http://local");
        g_WsMsgHandler = std::make_unique<qyWsMsgHandler>(std::make_unique<NotedConnection>(gameServers));
        g_HttpMsgHandler = std::make_unique<qyHttpMsgHandler>(
            [this](const std::string& address, const std::optional<std::string>& form,
                   const qyHttpMsgHandler::Answered& answered) { take(address, form, answered); });
        plugAccountAnswers(*g_HttpMsgHandler);
        plugLoginServerAnswers(*g_HttpMsgHandler);
        login.onEnter();
        scene = g_LoginScene;
    }

    // Takes the place of the network. The path is noted at once, even if the answer is never
    // waited for, while the server is asked only after the frame.
    void take(const std::string& address, const std::optional<std::string>& form,
              const qyHttpMsgHandler::Answered& answered) {
        const std::string target = platform::parseUrl(address)->target;
        // For "/a/b?x=1" the question mark is at 4, so the path is "/a/b" and the form text starts
        // at 5 with "x=1". Without one, the last character's index is used instead, and the
        // substring after it is empty rather than out of range.
        const std::size_t question = std::min(target.find('?'), target.size() - 1);
        const std::string path = target.substr(0, target.find('?'));
        asked.push_back(path);
        // The capture copies address, form and callback although they came as references, because
        // the caller's own may be gone when the frame ends.
        stage.afterFrame([=, this] {
            answered(
                server->http(path, platform::decodeForm(target.substr(question + 1)), form.value_or("")));
        });
    }

    // Needs a scene that has the account window. Tests that expect it not to exist ask
    // wnd("qyAccountWnd") for a null pointer instead, since panel() goes through here too.
    qyAccountWnd& accounts() { return *g_LoginScene->wnd<qyAccountWnd>(); }
    // Tells three cases apart: "none" when the window is hidden, the name of the first visible
    // panel, or an empty string when the window shows but no panel does.
    std::string panel() {
        if (!accounts().isShow()) return "none";
        for (const auto& each : accounts().part("panels").children())
            if (each->isVisible()) return each->name();
        return "";
    }
    // Sets the text directly by its path, so the panel that holds the edit need not be visible.
    void type(std::string_view edit, std::string_view text) { accounts().part<EditBox>(edit).setText(text); }
    /// Taps a button of the visible panel.
    void press(const std::string& button) {
        // The name of the visible panel goes in front, so "btnBack" means "SetPwd.btnBack" or
        // "InputVery.btnBack" depending on where the player is. The pause after the tap lets the
        // server's answer arrive and the panel change.
        tapNode(accounts().part(panel() + '.' + button));
        runSeconds(0.2);
    }
    void tapNode(const Node& node) {
        const Size size = node.contentSize();
        tap(node.toWorld({size.width / 2, size.height / 2}));
    }
    // Ends at the offer to bind a phone, which callers have to dismiss with btnNotNow before the
    // sign-in goes on.
    void registerAs(const std::string& name) {
        press("btnFastlogin");
        type("NormalReg.edAccount", name);
        type("NormalReg.edPwd", "taoyuan");
        press("btnReg");
    }

    const std::string folder = testing::TempDir() + "login_flow";
    std::unique_ptr<LocalServer> server;
    std::vector<std::string> asked;
    std::vector<std::string> gameServers;
    qyLoginState login;
};

TEST_F(LoginFlowTest, LeadsANewPlayerIntoTheGame) {
    EXPECT_EQ(panel(), "Login");
    press("btnFastlogin");
    EXPECT_EQ(panel(), "NormalReg");
    EXPECT_THAT(accounts().part<EditBox>("NormalReg.edAccount").text(), StartsWith("visitor"));
    type("NormalReg.edAccount", "liubei");
    type("NormalReg.edPwd", "taoyuan");
    press("btnReg");
    EXPECT_EQ(panel(), "BindMobile");
    press("btnNotNow");
    EXPECT_EQ(panel(), "none");
    runSeconds(0.2);
    EXPECT_EQ(g_Login->getCurServer()->ServerName, "桃园结义");
    EXPECT_TRUE(g_LoginScene->wnd("qyServerNoticeWnd")->isShow());
    showServerNotice.hide();

    // The rules have not been agreed to yet, so this first tap may only bring up a toast. The same
    // button connects after btnAgree has been tapped.
    tapNode(g_LoginScene->wnd("qyLoginWnd")->part("btnLogin"));
    EXPECT_THAT(toast(), StartsWith("请先阅读"));
    EXPECT_THAT(gameServers, IsEmpty());
    tapNode(g_LoginScene->wnd("qyLoginWnd")->part("btnAgree"));
    tapNode(g_LoginScene->wnd("qyLoginWnd")->part("btnLogin"));
    EXPECT_THAT(gameServers, ElementsAre("ws://127.0.0.1:8765"));
    EXPECT_TRUE(g_WsMsgHandler->needLoginReq);
}

// Pins the pause that precedes a stored sign-in. Nothing is asked in the first 2.5 seconds, the
// token and ticket are renewed by 3.5, and a player who taps btnChangeAc within the pause stops it
// altogether.
TEST_F(LoginFlowTest, RenewsAStoredSignInUnlessThePlayerSwitchesAccounts) {
    registerAs("liubei");
    press("btnNotNow");
    runSeconds(0.2);
    const std::string ticket = g_Login->ticket;
    ASSERT_FALSE(ticket.empty());

    startClient();
    EXPECT_FALSE(g_LoginScene->wnd("qyAccountWnd"));
    asked.clear();
    runSeconds(2.5);
    EXPECT_THAT(asked, IsEmpty());
    runSeconds(1);
    EXPECT_THAT(asked, Contains("/auth1/refresh_token"));
    EXPECT_THAT(asked, Contains("/api_lite/login"));
    EXPECT_NE(g_Login->ticket, ticket);

    startClient();
    asked.clear();
    tapNode(g_LoginScene->wnd("qyLoginWnd")->part("btnChangeAc"));
    // Longer than the pause before a stored sign-in, so a renewal that was only delayed would show
    // up in asked.
    runSeconds(4);
    EXPECT_EQ(panel(), "Login");
    EXPECT_THAT(asked, IsEmpty());
}

// Hands empty records straight to the handlers for a platform sign-in and a login ticket. Both
// have to warn and leave the stored values alone, which a restarted client proves by signing in
// with the old ticket without requesting another.
TEST_F(LoginFlowTest, KeepsTheStoredAccountWhenAnAnswerBringsNoTokenOrTicket) {
    expectWarning("has no token");
    expectWarning("has no ticket");
    registerAs("liubei");
    press("btnNotNow");
    runSeconds(0.2);
    const std::string ticket = g_Login->ticket, token = g_GlobalUtil->getUserToken();
    g_HttpMsgHandler->agreed[E_QY_MSG_LOGIN](Value::record());
    g_HttpMsgHandler->answers[MSG_ID::LS_Login_Ack](Value::record());
    EXPECT_EQ(toast(), getStringTable(10030));
    EXPECT_EQ(g_GlobalUtil->getUserToken(), token);

    runSeconds(0.2);
    startClient();
    // Forgets what the new client asked while starting, so that the check below covers just the
    // local ticket sign-in.
    asked.clear();
    ASSERT_TRUE(qyChannelUtil_Login::sdkLocalTicketLogin());
    runSeconds(0.2);
    EXPECT_EQ(g_Login->ticket, ticket);
    EXPECT_TRUE(g_Login->getCurServer());
    EXPECT_THAT(asked, testing::Not(Contains("/api_lite/login")));
}

TEST_F(LoginFlowTest, AsksForOneTicketPerSignIn) {
    registerAs("liubei");
    press("btnNotNow");
    runSeconds(1);
    // Compares whole paths, so "/api_lite/login" and the plain "/api_lite/" counted below are
    // separate requests.
    const auto tickets = [this] { return std::ranges::count(asked, "/api_lite/login"); };
    EXPECT_EQ(tickets(), 1);
    login.onExit();
    const auto messages = std::ranges::count(asked, "/api_lite/");
    login.onEnter();
    runSeconds(1);
    EXPECT_EQ(tickets(), 1) << "coming back from the game needs no new one";
    EXPECT_EQ(std::ranges::count(asked, "/api_lite/"), messages + 1) << "but how is the server now?";
    // Signing out and in again has to fetch a fresh ticket, in contrast to leaving and entering
    // the login screen above. The short run between the two lets frames pass in the signed-out
    // state.
    g_GlobalUtil->setLoginState(false);
    runSeconds(0.1);
    g_GlobalUtil->setLoginState(true);
    runSeconds(1);
    EXPECT_EQ(tickets(), 2);
}

TEST_F(LoginFlowTest, AStaleTicketLeadsOutOfTheGame) {
    // Empty states are enough, as only the change of state is looked at, and they keep the
    // fixture's own login screen out of it.
    struct OtherState : GameState {
        void onEnter() override {}
        void onExit() override {}
    };
    g_GameStateMachine = std::make_unique<qyGameStateMachine>();
    for (const GameStateId id : {GameState_Login, GameState_Scene})
        g_GameStateMachine->RegisterState(id, std::make_unique<OtherState>());
    g_GameStateMachine->setStateImmediate(GameState_Scene);
    g_GlobalUtil->setLoginState(true);
    qyChannelUtil_Login::callsdkLogin();
    EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Login);
    EXPECT_FALSE(g_GlobalUtil->getLoginState());
    g_GameStateMachine.reset();
}

TEST_F(LoginFlowTest, ThePanelsLeadWhereThePhoneNumberIsFor) {
    using enum E_AccountCheckType;
    // One move through the panels: tap the button unless its name is empty, then send the event if
    // there is one, then compare the panel. {"", Event_Account_CheckCode, "SetPwd"} thus sends the
    // event without a tap and expects SetPwd.
    struct Step {
        std::string button;
        std::optional<GameEvent> answer;
        std::string panel;
    };
    const auto walk = [&](const std::vector<Step>& steps) {
        for (const Step& step : steps) {
            if (!step.button.empty()) press(step.button);
            if (step.answer) g_GameEventMgr->sendEvent(*step.answer);
            EXPECT_EQ(panel(), step.panel) << "after " << step.button;
        }
    };
    using namespace qyGameEvent;
    // Typed ahead, while the Login panel still shows, because btnNext refuses a missing or
    // malformed number. All walks below rely on this one entry.
    type("FindbackPwd.edPhone", "13800138000");
    // The same SetPwd panel has two ways back: to FindbackPwd for someone registering a phone, but
    // to InputVery for someone who forgot a password.
    walk({{"btnMobileReg", {}, "FindbackPwd"},
          {"btnNext", Event_Account_Check, "InputVery"},
          {"", Event_Account_CheckCode, "SetPwd"},
          {"btnBack", {}, "FindbackPwd"},
          {"btnBack", {}, "Login"},
          {"btnFindBackPwd", {}, "FindbackPwd"},
          {"btnNext", {}, "InputVery"},
          {"", Event_Account_CheckCode, "SetPwd"},
          {"btnBack", {}, "InputVery"},
          {"btnBack", {}, "FindbackPwd"},
          {"btnBack", {}, "Login"}});
    // A third use of the same panels, for a visitor's upgrade. Here completing SetPwd closes the
    // window and has to ask for the visitor's binding.
    accounts().show(ELoginmoudle::AcUpNormal);
    walk({{"btnMobileUp", {}, "FindbackPwd"},
          {"btnNext", Event_Account_Check, "InputVery"},
          {"", Event_Account_CheckCode, "SetPwd"}});
    type("SetPwd.edPwd", "taoyuan");
    walk({{"btnComplete", Event_Account_Up, "none"}});
    EXPECT_THAT(asked, Contains("/user/visitor_bind"));
}

// A missing account is reported before a missing password, and neither these nor a bad phone
// number may reach the server. The spaces around the name don't make it count as missing.
TEST_F(LoginFlowTest, RefusesWhatIsMissingBeforeAsking) {
    asked.clear();
    press("btnLogin");
    EXPECT_EQ(toast(), getStringTable(10262));
    type("Login.edAccount", "  liubei ");
    press("btnLogin");
    EXPECT_EQ(toast(), getStringTable(10263));
    press("btnMobileReg");
    for (const char* phone : {"abc", "000"}) {
        type("FindbackPwd.edPhone", phone);
        press("btnNext");
        EXPECT_EQ(toast(), getStringTable(13141)) << phone;
    }
    EXPECT_THAT(asked, IsEmpty());
}

TEST_F(LoginFlowTest, AsksAPhoneForPermissionsBeforeTheFirstSignIn) {
    struct Phone : qyGlobalUtil {
        std::string getTargetPlatform() const override { return "android"; }
    };
    // The fixture has already entered as a device that isn't a phone. The state is left, the
    // folder emptied and the platform replaced before entering again, so the question is put as on
    // a first start.
    login.onExit();
    std::filesystem::remove_all(folder + "/client");
    qyGameCore::Instance().setWritableFolder(folder + "/client");
    g_GlobalUtil = std::make_unique<Phone>();
    login.onEnter();
    qyBaseWnd* permissions = g_LoginScene->wnd("qyLimmitPopWnd");
    ASSERT_TRUE(permissions);
    // Plays the system's reply by storing it under the key the window reads, then waits a little
    // over a second for it to be noticed. "deny|1" leads to page2, "deny|0" to page3, and just
    // "agree" opens the account window.
    const auto answer = [&](const char* text) {
        g_GlobalUtil->setStringValueByKey("permmision_ret", text);
        runSeconds(1.1);
    };
    answer("deny|1");
    EXPECT_TRUE(permissions->part("page2").isVisible());
    answer("deny|0");
    EXPECT_TRUE(permissions->part("page3").isVisible());
    EXPECT_FALSE(g_LoginScene->wnd("qyAccountWnd"));
    answer("agree");
    EXPECT_FALSE(permissions->isShow());
    EXPECT_TRUE(accounts().isShow());
}

// The table puts the limit between 155.3, which is old, and 156, which isn't. An empty version
// gets no offer, but text that isn't a number, such as "abc.1", does. The screen is entered anew
// for each, since the offer is made on entering.
TEST_F(LoginFlowTest, OffersAnUpdateToOldVersionsOnly) {
    for (const auto& [version, isOld] : std::vector<std::pair<std::string, bool>>{
             {"", false}, {"156", false}, {"156.0", false}, {"155.3", true}, {"abc.1", true}}) {
        qyGameCore::Instance().setConfigValue("current-version-code", version);
        login.onExit();
        login.onEnter();
        EXPECT_EQ(g_LoginScene->wnd("qyAppUpdateTip") != nullptr, isOld) << version;
    }
}

TEST_F(LoginFlowTest, TheBackKeyClosesWindowAfterWindowAndThenAsks) {
    clickBackSDK();
    EXPECT_EQ(panel(), "none");
    showAgePop();
    // The age notice ignores the back key and must stay; it has to be hidden by the test before
    // the key can bring up the question about leaving.
    clickBackSDK();
    EXPECT_TRUE(g_LoginScene->wnd("qyAgePopWnd")->isShow());
    showAgePop.hide();
    clickBackSDK();
    EXPECT_TRUE(g_LoginScene->wnd("qyExitGameWnd")->isShow());
    clickBackSDK();
    EXPECT_FALSE(g_LoginScene->wnd("qyExitGameWnd")->isShow());
}

// The account saved last comes first in the list, so btnSel fills in guanyu. Deleting goes through
// a MsgPop panel, which is why btnSure is found there, and leaves one of the two records.
TEST_F(LoginFlowTest, FillsInAndForgetsAccountsUsedBefore) {
    saveLocalAccount({"zhangfei", "zhuge", ""});
    saveLocalAccount({"guanyu", "hanshou", ""});
    press("btnPull");
    press("btnSel");
    EXPECT_EQ(accounts().part<EditBox>("Login.edAccount").text(), "guanyu");
    EXPECT_EQ(accounts().part<EditBox>("Login.edPwd").text(), "hanshou");
    press("btnPull");
    press("btnDel");
    EXPECT_EQ(panel(), "MsgPop");
    press("btnSure");
    EXPECT_EQ(panel(), "Login");
    EXPECT_EQ(getLocalAccount().size(), 1U);
}

}  // namespace
