#include "gamelogic/login/qyLoginWnd.h"

#include "base/text/qyLanguage.h"
#include "base/util/ClientSettings.h"
#include "base/util/qyGameCore.h"
#include "engine/Action.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/messagePlace.h"
#include "gamecore/login/Events.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/channel/qyChannelUtil_Report.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/accountRequests.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/login/qyAccountWnd.h"
#include "gamelogic/login/qyLoginScene.h"
#include "gamelogic/login/serverState.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/login/Messages.h"

namespace {

using namespace engine;

const RegisterWnd<qyLoginWnd> registered(showLogin);

constexpr double kTimeToSwitchAccounts = 3;
constexpr std::size_t kLongestVersion = 49;

/// A server behind TLS says so in its host: "wss://s1.example".
std::string addressOf(const GameServerInfo& server) {
    return fmt::format("{}{}:{}", server.WSIP.starts_with("wss://") ? "" : "ws://", server.WSIP,
                       server.WSPort);
}

void openPage(std::string_view setting) {
    g_GlobalUtil->GameCallSDKFunction("openurl", clientSetting(setting));
}

}  // namespace

void qyLoginWnd::build() {
    onTap("btnLogin", [this] { onLoginGame(); });
    greyWhile(part<Button>("btnLogin"),
              [this] { return part("signingIn").isVisible() ? part<Label>("lbAccount").text() : ""; });
    onTap("serverBtn", [] { showServerList(); });
    onTap("noticeBtn", showNotices);
    onTap("ageBtn", [] { showAgePop(); });
    onTap("accountBtn", [] {
        showAccount();
        g_LoginScene->wnd<qyAccountWnd>()->showCentre();
    });
    onTap("btnChangeAc", [this] { onChangeAc(); });
    onTap("btnUser", [] { openPage("userAgreementPage"); });
    onTap("btnYinsi", [] { openPage("privacyPage"); });
    onTap("btnBeiAn", [] { openPage("publicRecordPage"); });
    auto& agree = part<TickBox>("btnAgree");
    agree.onChange([&agree] { g_Login->setAgreeLoginRule(agree.isTicked()); });

    on(qyGameEvent::Event_Account_RefreshToken, [this] { onRefreshToken(); });
    on(qyGameEvent::Event_ServerSelect_Ack, [this] { onServerSelectAck(); });
    on(qyGameEvent::Event_Select_Server, [this] { onSelectServer(); });

    welcomeHeight_ = part("welcome").position().y;
    part("spTurn").run(forever(rotateBy(2, 360)));
    part("prompt").run(forever(sequence(fadeTo(1.5, 150), fadeTo(1.5, 255))));
}

void qyLoginWnd::onShown() {
    setShown("accountBtn", qyChannelUtil::isQYChannel(g_Login->channel));
    part<TickBox>("btnAgree").setTicked(g_Login->bAgreeLoginRule);
    showVersion();
    showServer();
    const bool isSignedIn = g_GlobalUtil->getLoginState() && g_Login->bSendLoginServer;
    if (isSignedIn) AS_ServerSelect_Req(g_Login->selectServerId);  // it may be under maintenance by now
    if (isSignedIn || g_Login->bCurBindSdkAccount) return;
    const bool isFirstStart = qyChannelUtil_Report::reportStart();
    const bool mustAsk = isFirstStart && g_GlobalUtil->getTargetPlatform() == "android";
    if (mustAsk)
        showLimmitPop();
    else
        qyChannelUtil_Login::onSdkLogin();
    if (qyChannelUtil_Login::bNeedUpdateApp()) showAppUpdateWnd();
}

void qyLoginWnd::onFrame(double) {
    // Toasts stand in the same place.
    if (!welcomed_.empty() && !isToastShown()) slideWelcomeIn(std::exchange(welcomed_, {}));
    qyChannelUtil_Login::followSignIn();
    if (hasNews_ && visibleWindows().back() == this) {
        hasNews_ = false;
        showServerNotice();
    }
}

void qyLoginWnd::onBackspace() { showExitGameWnd(); }

void qyLoginWnd::showVersion() {
    const std::string& version = qyGameCore::Instance().getConfigValue("current-version-code");
    const bool isUsable = !version.empty() && version.size() <= kLongestVersion;
    g_Login->resVersion = isUsable ? version : "1.1";
    setText("version", getStringTable(10793) + g_Login->resVersion);
}

void qyLoginWnd::showServer() {
    const auto& server = g_Login->getCurServer();
    setShown("lbState", server.has_value());
    setText("lbServer", server ? server->ServerName : getStringTable(13142));
    if (server) part("lbState").setColor(serverStateColor(server->ServerStatus));
}

// --- signing in ------------------------------------------------------------------------------------------

bool qyLoginWnd::resumeSignIn() {
    const auto signIn = g_Login->storedSignIn();
    if (!signIn) return false;

    Node& panel = part("signingIn");
    if (panel.isVisible()) return true;  // an impatient tap doesn't make the wait any longer
    setText("lbAccount", g_Login->shownName() + getStringTable(10789));
    panel.setVisible(true);
    panel.stopActions();
    panel.run(sequence(wait(kTimeToSwitchAccounts), hideNode(),
                       call([=] { accountRequests::refreshToken(*signIn); })));
    return true;
}

void qyLoginWnd::onRefreshToken() {
    if (!g_Login->tokenRefresh_ret) return void(showSignIn());
    g_GlobalUtil->setLoginState(true);
}

void qyLoginWnd::stopResuming() {
    Node& panel = part("signingIn");
    panel.stopActions();
    panel.setVisible(false);
}

void qyLoginWnd::onChangeAc() {
    showAccount();
    g_LoginScene->wnd<qyAccountWnd>()->changeAccount();
}

void qyLoginWnd::slideWelcomeIn(const std::string& name) {
    Node& banner = part("welcome");
    const Vec2 rest{banner.position().x, welcomeHeight_};
    const Vec2 above{rest.x, rest.y + 2 * banner.contentSize().height};
    setText("lblaccount", getStringTable(10792) + name);
    banner.stopActions();
    banner.setPosition(above);
    banner.setVisible(true);
    banner.run(sequence(moveTo(0.5, rest), wait(1), moveTo(0.5, above), hideNode()));
}

// --- the server and the way in ---------------------------------------------------------------------------

void qyLoginWnd::onServerSelectAck() {
    if (!g_Login->enterSelectedArea()) AS_AreaList_Req();
    showServer();
}

void qyLoginWnd::onSelectServer() {
    g_HttpMsgHandler->forget(MSG_ID::AS_ServerSelect_Req);
    g_WsMsgHandler->disconnect();
    g_Login->enterPickedServer();
    showServer();
}

void qyLoginWnd::onLoginGame() {
    if (g_Login->ticket.empty()) g_GlobalUtil->setLoginState(false);
    if (!g_GlobalUtil->getLoginState()) return qyChannelUtil_Login::onSdkLogin();

    const auto& server = g_Login->getCurServer();
    if (!server) return g_Bubble.bubbleInfo(10267);
    g_WsMsgHandler->wsUrl = addressOf(*server);
    if (!g_Login->bAgreeLoginRule) return g_Bubble.bubbleInfo(13138);
    if (server->ServerStatus == 0) {
        g_Bubble.bubbleInfo(10013);
        return AS_ServerSelect_Req(server->ServerId);  // until when?
    }
    g_WsMsgHandler->needLoginReq = true;
    g_WsMsgHandler->wsConnect();
}
