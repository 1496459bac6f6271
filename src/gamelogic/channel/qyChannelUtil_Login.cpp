/*
 * Steers signing in and out across the game's own channels and those with their own kit.
 * onSdkLogin and callsdkLogin start a sign-in; followSignIn then notices that it succeeded and
 * requests a login ticket, unless sdkLocalTicketLogin has restored a stored one. bSendLoginServer
 * ties these together: it records that the present sign-in has been dealt with, and starting over
 * or leaving the account clears it. The login scene and its window may be absent, so they are
 * checked before use.
 */
#include "gamelogic/channel/qyChannelUtil_Login.h"

#include "base/util/ConfigKey.h"
#include "base/util/ServerEnum.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/channel/qyChannelUtil_Report.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/login/qyLoginScene.h"
#include "gamelogic/login/qyLoginWnd.h"
#include "gamelogic/login/qyNetUrl.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "platform/Url.h"
#include "protocol/login/Messages.h"

namespace {

constexpr double kOldestVersion = 155;

void endAllUnderWay() {
    g_HttpMsgHandler->forget();
    // Out of the game leads a request of its own.
    if (!isInGameScene()) g_WsMsgHandler->disconnect();
}

bool isOwnChannel() { return qyChannelUtil::isQYChannel(g_Login->channel); }

/// Ours are told apart by the account that really signed in, the others by the package.
int channelForServer() {
    if (!qyChannelUtil::isSelfLoginChannel(g_Login->channel)) return toServer(g_Login->channel);
    // Stays qy when the stored text names no known channel, because enum_from_string then leaves
    // the value untouched.
    EChannelType signedIn = EChannelType::qy;
    boost::describe::enum_from_string(g_GlobalUtil->getUserIdEx().c_str(), signedIn);
    return toServer(signedIn);
}

void requestTicket() {
    endAllUnderWay();
    LS_LoginReq(
        fmt::format("{}ChannelId={}&Token={}", g_NetUrl->loginServer_url, channelForServer(),
                    platform::percentEncode(g_GlobalUtil->getUserId() + ';' + g_GlobalUtil->getUserToken())));
}

}  // namespace

void qyChannelUtil_Login::onSdkLogin() {
    // Cleared so that followSignIn treats the coming sign-in as new, even if one was handled
    // before.
    g_Login->bSendLoginServer = false;
    if (!isOwnChannel()) return callsdkLogin();
    if (!g_LoginScene) return;
    auto* window = g_LoginScene->wnd<qyLoginWnd>();
    if (!window || !window->resumeSignIn()) showSignIn();
}

void qyChannelUtil_Login::callsdkLogin() {
    // The old account is left before a new sign-in starts, so no answer meant for it arrives in
    // between.
    leaveAccount();
    // The login screen comes back here when it opens.
    if (isInGameScene()) return g_GameStateMachine->setStateImmediate(GameState_Login);
    // A channel with its own sign-in takes over here; the stored sign-in and the screens below are
    // for the others.
    if (!qyChannelUtil::isSelfLoginChannel(g_Login->channel))
        return g_GlobalUtil->loginGame(ESdkLogin::Channel);
    if (g_Login->resumeStoredSignIn() || !g_LoginScene) return;
    isOwnChannel() ? showSignIn() : showSdkAccount();
}

void qyChannelUtil_Login::stopResuming() {
    if (auto* window = g_LoginScene ? g_LoginScene->wnd<qyLoginWnd>() : nullptr) window->stopResuming();
}

void qyChannelUtil_Login::leaveAccount() {
    stopResuming();
    g_Login->bSendLoginServer = false;
    g_GlobalUtil->setLoginState(false);
    endAllUnderWay();
}

bool qyChannelUtil_Login::sdkLocalTicketLogin() {
    if (!g_Login->restoreTicket()) return false;
    g_GlobalUtil->setLoginState(true);
    // Marks the sign-in as handled, so followSignIn does not request a second ticket for it.
    g_Login->bSendLoginServer = true;
    initSdkLoginState();
    AS_ServerSelect_Req(g_Login->selectServerId);
    return true;
}

void qyChannelUtil_Login::followSignIn() {
    const bool signedIn = g_GlobalUtil->getLoginState();
    // Acts only on the change from signed out to signed in. The first call after signing in finds
    // false, stores true and requests a ticket; the next finds true and returns. Being signed out
    // stores false, which readies it for the next time.
    if (std::exchange(g_Login->bSendLoginServer, signedIn) || !signedIn) return;
    requestTicket();
}

void qyChannelUtil_Login::initSdkLoginState() {
    // The entry is empty until the first sign-in writes it, so the report goes out once for as
    // long as the stored settings last.
    if (qyGameCore::Instance().getConfigValue(CONFIG_KEY_FIRST_LOGIN_ACK).empty()) {
        qyGameCore::Instance().setConfigValue(CONFIG_KEY_FIRST_LOGIN_ACK, "false");
        qyChannelUtil_Report::reportGameData(EReport::FirstSignIn);
    }
    auto* window = g_LoginScene ? g_LoginScene->wnd<qyLoginWnd>() : nullptr;
    if (window && isOwnChannel()) window->showBuoyWelcome(g_Login->accountId.text());
}

void qyChannelUtil_Login::onLoginTokenValidByChanelType() {
    const bool hasKit = !g_GlobalUtil->getChannelType().empty();
    if (hasKit && g_GlobalUtil->getTargetPlatform() == "android") onSdkLogin();
}

void qyChannelUtil_Login::checkSdkLoginStateChange() {
    const bool signedOut = isInGameScene() && !g_GlobalUtil->getLoginState();
    // The exchange remembers the last state, so repeated calls while signed out send the request
    // once. Signing in again resets it.
    if (!std::exchange(g_Login->bLeavingGame, signedOut) && signedOut) ask::WS_Login_Out_Req();
    // The pending account type is cleared as it is taken, so later calls do not start the same
    // binding again.
    if (g_Login->bCurBindSdkAccount && g_Login->bindAccountType)
        g_GlobalUtil->loginGame(*std::exchange(g_Login->bindAccountType, std::nullopt));
}

bool qyChannelUtil_Login::bNeedUpdateApp() {
    const std::string& version = qyGameCore::Instance().getConfigValue("current-version-code");
    const std::size_t dot = version.find('.');
    // Only the part before the first dot counts: 155.9 gives 155 and needs the update, 156.0 does
    // not. A version without a dot never asks for one.
    return dot != version.npos && toNumber(version.substr(0, dot)) <= kOldestVersion;
}
