#include "gamelogic/login/accountAnswers.h"

#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/event/qyGameEventMgr.h"
#include "gamebase/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/accountRequests.h"

namespace {

void tell(qyGameEvent event) { g_GameEventMgr->sendEvent(event); }

void takeSignIn(const Value& data) {
    g_GlobalUtil->setLoginUserData(data["token"].text(), data["userid"].text(), "qy");
    if (data.has("expire")) g_Login->expire = data["expire"].text();
    g_Login->setBindInfo(data);
}

}  // namespace

void plugAccountAnswers(qyHttpMsgHandler& into) {
    into.agreed[E_QY_MSG_REG] = [](const Value& data) {
        g_Bubble.bubbleInfo(10032);
        takeSignIn(data);
        tell(qyGameEvent::Event_Account_Register);
    };
    into.agreed[E_QY_MSG_LOGIN] = [](const Value& data) {
        g_Bubble.bubbleInfo(10033);
        takeSignIn(data);
        tell(qyGameEvent::Event_Account_Login);
    };
    into.agreed[E_QY_MSG_VISITOR] = [](const Value& data) {
        g_Login->userId = data["userid"].text();
        g_Login->account = data["fast_name"].text();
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
    into.agreed[E_QY_MSG_FINDBACKPWD] = [](const Value&) { accountRequests::signIn(); };
    into.agreed[E_QY_MSG_REFRESH_TOKEN] = [](const Value& data) {
        takeSignIn(data);
        g_Login->tokenRefresh_ret = true;
        tell(qyGameEvent::Event_Account_RefreshToken);
    };
    into.agreed[E_QY_MSG_AC_UP] = [](const Value& data) {
        g_Bubble.bubbleInfo(10036);
        g_Login->setBindInfo(data);
        tell(qyGameEvent::Event_Account_Up);
    };
    into.agreed[E_QY_MSG_CHANGEPWD] = [](const Value&) {
        g_Bubble.bubbleInfo(10037);
        tell(qyGameEvent::Event_Account_ChangePwd);
    };

    into.refused[E_QY_MSG_REFRESH_TOKEN] = [] {
        g_Login->tokenRefresh_ret = false;
        tell(qyGameEvent::Event_Account_RefreshToken);
    };
    into.refused[E_QY_MSG_VISITOR] = [] { g_Login->visitor_use = false; };
}
