/*
 * Plugs handlers for the account platform's answers into the message handler, in one table for
 * agreement and one for refusal. They store what an answer brings in g_Login and g_GlobalUtil, and
 * events go out after that, so listeners read the new state. Typed credentials are taken from
 * g_Login->asked, where the request left them, and only on agreement.
 */
#include "gamelogic/login/accountAnswers.h"

#include "base/event/qyGameEventMgr.h"
#include "base/text/texts.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/Events.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/login/accountRequests.h"
#include "platform/Log.h"
#include "protocol/records/SignIn.h"

namespace {

void tell(GameEvent event) { g_GameEventMgr->sendEvent(event); }

/// False where the platform agrees but gives nothing to sign in with.
bool takeAccount(const Value& data) {
    const auto account = readAs<PlatformAccount>(data);
    if (!account.maySignIn()) return false;
    // Whoever was in until now isn't any more, even if the new account goes no further.
    if (account.userid != g_GlobalUtil->getUserId()) qyChannelUtil_Login::leaveAccount();
    // Comes after the comparison above, as it replaces the stored user id.
    g_GlobalUtil->setLoginUserData(account.token, account.userid, "qy");
    if (!account.expire.isNothing()) g_Login->expire = account.expire.text();
    g_Login->setBindInfo(data);
    // Nothing is asked when a stored token was refreshed, so the account is just saved. Otherwise
    // the credentials of the request become the current ones.
    if (!g_Login->asked) return g_Login->saveAccountInfo(), true;
    g_Login->account = g_Login->asked->account;
    g_Login->takeAsked();
    return true;
}

/// The same, and the player is told.
bool takeSignIn(const Value& data) {
    if (takeAccount(data)) return true;
    platform::logWarning("A sign-in of the account platform has no token or no user id");
    g_Bubble.bubbleInfo(texts::ServerOutOfReach);
    return false;
}

}  // namespace

void plugAccountAnswers(qyHttpMsgHandler& into) {
    into.agreed[E_QY_MSG_REG] = [](const Value& data) {
        // The result isn't used: a registration without a token still counts as one, and the event
        // goes out either way.
        takeAccount(data);
        g_Bubble.bubbleInfo(10032);
        tell(qyGameEvent::Event_Account_Register);
    };
    into.agreed[E_QY_MSG_LOGIN] = [](const Value& data) {
        if (!takeSignIn(data)) return;
        g_Bubble.bubbleInfo(10033);
        tell(qyGameEvent::Event_Account_Login);
    };
    into.agreed[E_QY_MSG_VISITOR] = [](const Value& data) {
        // This only reserves a visitor: nobody is signed in yet, and nameVisitor later sends the
        // id and token kept here.
        const auto account = readAs<PlatformAccount>(data);
        g_Login->userId = account.userid;
        g_Login->fast_name = account.fast_name;
        g_Login->fast_token = account.token;
        tell(qyGameEvent::Event_Account_VisitorReg_Ack);
    };
    into.agreed[E_QY_MSG_AC_CHECK] = [](const Value&) {
        g_Bubble.bubbleInfo(10034);
        tell(qyGameEvent::Event_Account_Check);
    };
    into.agreed[E_QY_MSG_VERIFY] = [](const Value&) {
        g_Bubble.bubbleInfo(10035);
        tell(qyGameEvent::Event_Account_CheckCode);
    };
    into.agreed[E_QY_MSG_BINDPHONE] = [](const Value& data) {
        g_Bubble.bubbleInfo(10036);
        g_Login->setBindInfo(data);
        tell(qyGameEvent::Event_Account_BindPhone);
    };
    into.agreed[E_QY_MSG_FINDBACKPWD] = [](const Value&) {
        // Signs in with the new password straight away. The copy keeps the credentials apart from
        // g_Login->asked, which the request assigns anew; message and event come with the
        // sign-in's answer.
        if (const auto renewed = g_Login->asked) accountRequests::signIn(*renewed);
    };
    into.agreed[E_QY_MSG_AC_UP] = [](const Value& data) {
        g_Bubble.bubbleInfo(10036);
        g_Login->setBindInfo(data);
        g_Login->takeAsked();  // a visitor's new name and password
        tell(qyGameEvent::Event_Account_Up);
    };
    into.agreed[E_QY_MSG_CHANGEPWD] = [](const Value&) {
        // Here these are the known name and the new password, as changePassword put them there.
        g_Login->takeAsked();
        g_Bubble.bubbleInfo(texts::HasChanged);
        tell(qyGameEvent::Event_Account_ChangePwd);
    };

    for (const auto& [kind, event] :
         {std::pair{E_QY_MSG_REFRESH_TOKEN, qyGameEvent::Event_Account_RefreshToken},
          std::pair{E_QY_MSG_RENEW, qyGameEvent::Event_Account_Renewed}}) {
        into.agreed[kind] = [event](const Value& data) {
            // Set before the event, so that listeners can read it. It is also false if the
            // platform agrees but gives nothing to sign in with.
            g_Login->tokenRefresh_ret = takeSignIn(data);
            tell(event);
        };
        into.refused[kind] = [event] {
            g_Login->tokenRefresh_ret = false;
            tell(event);
        };
    }
    into.refused[E_QY_MSG_VISITOR] = [] { g_Login->visitor_use = false; };
}
