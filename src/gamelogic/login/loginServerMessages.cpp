/*
 * Sends requests to the login and area servers and turns their answers into changes of g_Login,
 * events and windows. Login requests go out as ready-made text, area requests as records with a
 * message id. plugLoginServerAnswers() ties the answer ids to the handlers, so it has to run
 * before answers can arrive here. A successful sign-in stores its ticket first and then asks for
 * the selected server and the notices, whose requests read the stored fields. Errors are told to
 * the player first; the code then decides whether another sign-in, a window or nothing follows.
 */
#include "gamelogic/login/loginServerMessages.h"

#include "base/event/qyGameEventMgr.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/Events.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/player/chat/Translation.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/qyLoginScene.h"
#include "gamelogic/login/qyLoginWnd.h"
#include "gamelogic/login/qyNetUrl.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "gamelogic/scene/qyMainScene.h"
#include "platform/Log.h"
#include "platform/Url.h"
#include "protocol/ErrorNames.h"
#include "protocol/login/Messages.h"
#include "protocol/records/SignIn.h"

namespace {

// `call` travels beside the message, not in it: the translation request puts there what its answer
// handler reads back through askedWith().
void send(MessageId id, const Value& msg, const Value& call = {}) {
    g_HttpMsgHandler->packMsg(msg, id, g_NetUrl->areaReq_url, call);
}

// Read from g_Login at the moment of asking, so a request made after takeTicket() carries the new
// account and Guid.
Value whoAsks() {
    return Value::record({{"Account", g_Login->account},
                          {"AccountId", g_Login->accountId},
                          {"Platform", toServer(g_Login->platformType)},
                          {"Channel", toServer(g_Login->channel)},
                          {"Version", g_Login->resVersion},
                          {"Guid", g_Login->Guid}});
}

/// An answer without a ticket leaves the stored account as it is.
bool takeTicket(const Value& msg) {
    const auto given = readAs<LoginTicket>(msg);
    if (given.Ticket.empty()) {
        platform::logWarning("An answer of the login server has no ticket");
        g_Bubble.bubbleInfo(texts::ServerOutOfReach);
        return false;
    }
    g_Login->setAccountId(given.AccountId);
    g_Login->account = given.Account;
    g_Login->ticket = given.Ticket;
    g_Login->Guid = given.Guid;
    // When the answer's channel converts to the enum's zero value, the channel already in use
    // stays.
    const auto channel = fromServer<EChannelType>(given.ChannelId);
    if (channel != EChannelType{}) g_Login->channel = channel;
    // Has to follow the assignments above, or it would work from the previous account's fields.
    g_Login->saveSdkLocalAccountInfo();
    return true;
}

void onLogin(const Value& msg) {
    // Without a ticket the sign-in ends here, and no server is selected in the name of the account
    // before.
    if (!takeTicket(msg)) return;
    g_Login->saveLoginAckInfo();
    qyChannelUtil_Login::initSdkLoginState();
    AS_ServerSelect_Req(g_Login->selectServerId);
    AS_NoticeList_Req(g_Login->selectServerId);
}

// The new ticket replaces the old one, but the player stays where they are: unlike after
// onLogin(), no server or notices are asked for.
void onVisitorBind(const Value& msg) {
    if (takeTicket(msg)) g_Bubble.bubbleInfo(11484);
}

// Hands on the token and account id and leaves the ticket in g_Login alone. A target platform
// other than "ios" counts as Android here, a desktop one included.
void onVisitorInit(const Value& msg) {
    const bool isApple = g_GlobalUtil->getTargetPlatform() == "ios";
    const auto given = readAs<LoginTicket>(msg);
    g_GlobalUtil->setLoginUserData(given.Token, given.AccountId.text(),
                                   isApple ? "visitor_ios" : "visitor_android");
    g_GlobalUtil->setLoginState(true);
}

void showError(const Value& msg) {
    const std::string text = getStringTable(11038) + getErrorCodeMap(msg["RetCode"].integer());
    platform::logWarning("{}", text);
    g_Bubble.bubbleInfo(text);
}

/// The list may be what was asked for in vain.
void refreshServerList() { g_GameEventMgr->sendEvent(qyGameEvent::Event_Refresh_ServerList); }

void onAreaError(const Value& msg) {
    showError(msg);
    refreshServerList();
}

void askForPassword() {
    // The sign-in window belongs to the sign-in scene; without that scene neither the window nor
    // the bubble appears.
    if (!g_LoginScene) return;
    showSignIn();
    g_Bubble.bubbleInfo(
        texts::SignInIsOver);  // the reason told before leads to a button that this window lacks
}

/// Where there is no store to sign in with, the account platform's own window lets the player do so.
void changeAccount() {
    const std::string device = g_GlobalUtil->getTargetPlatform();
    if (device != "android" && device != "ios") return askForPassword();
    if (g_LoginScene) showChangeAccount();
}

void onLoginError(const Value& msg) {
    showError(msg);
    // Two codes below depend on this: an account that exists already is stored locally for our own
    // channels alone, and a failed request sends other channels back to their SDK but ours to the
    // choice of another account.
    const bool isOurs = qyChannelUtil::isSelfLoginChannel(g_Login->channel);
    switch (fromServer<EErrorCode>(msg["RetCode"])) {
        case EErrorCode::EErrorCode_LS_TokenError:
            return qyChannelUtil_Login::onLoginTokenValidByChanelType();
        case EErrorCode::SDKTokenError:
            // From now on the upgrade button of the account centre refuses, as it looks at this
            // state first.
            g_GlobalUtil->setLoginState(false);
            // Signed in on another device since: the stored token leads no further.
            if (qyChannelUtil::isQYChannel(g_Login->channel)) askForPassword();
            return;
        case EErrorCode::SDKAccountExists:
            if (isOurs) g_Login->setAccountInfo2Local();
            return;
        case EErrorCode::LoginTicketWrong:
            return qyChannelUtil_Login::onSdkLogin();
        case EErrorCode::SDKReqFailed:
            if (!isOurs) return qyChannelUtil_Login::onSdkLogin();
            return changeAccount();
        default:
            return;
    }
}

/// Keeps an area-server answer and lets the windows know.
auto keep(Value qyLogin::* field, GameEvent event) {
    // The member pointer names the field to overwrite when the answer comes. The event goes out
    // afterwards, so listeners find the new value: with &qyLogin::areaInfo the answer lands in
    // g_Login->areaInfo, and then Event_Refresh_ServerList is sent.
    return [field, event](const Value& msg) {
        (*g_Login).*field = msg;
        g_GameEventMgr->sendEvent(event);
    };
}

void onNotices(const Value& msg) {
    g_Login->noticeData = msg;
    // A notice window that is already up, as after showNotices(), is opened again for the new
    // data, and the login window isn't told.
    if (showServerNotice.isShown()) return void(showServerNotice());
    // Without a login window, or with an empty list, the answer is just kept in noticeData.
    auto* login = g_LoginScene ? g_LoginScene->wnd<qyLoginWnd>() : nullptr;
    if (login && !msg["NoticeList"].items().empty()) login->announceNews();
}

void onTranslation(const Value& msg) {
    // The translation window belongs to the game; an answer that comes after the main scene is
    // gone is dropped.
    if (!g_MainScene) return;
    const Value& call = askedWith();
    showCommonTransWnd(readAs<E_TRAN_TYPE>(call["asker"]), call["original"].text(), msg["Ret"].text());
}

}  // namespace

void LS_LoginReq(const std::string& text) {
    // Should no answer come, the last account's ticket mustn't let this one's player in.
    g_Login->ticket.clear();
    g_HttpMsgHandler->sendMsg(text);
}

void LS_VisitorBind_Req(const std::string& text) { g_HttpMsgHandler->sendMsg(text); }

void LS_VisitorInit_Req() {
    // The device id becomes part of a query, so it is encoded: an & in it would otherwise begin
    // another parameter.
    g_HttpMsgHandler->sendMsg(g_NetUrl->visitorInit_url +
                              "Device=" + platform::percentEncode(g_Login->device_uuid));
}

void AS_AreaList_Req() {
    // Emptied first, so that no earlier list passes for the new one. If no answer comes, the
    // refresh event finds it empty.
    g_Login->areaInfo = {};
    send(MSG_ID::AS_AreaList_Req, whoAsks());
}

void AS_ServerSelect_Req(int serverId) {
    send(MSG_ID::AS_ServerSelect_Req, whoAsks().set("ServerId", serverId));
}

void AS_RoleInfo_Req() {
    // Emptied for the same reason as the area list: these roles may belong to another account.
    g_Login->areaRoleInfo = {};
    send(MSG_ID::AS_RoleInfo_Req,
         Value::record({{"Guid", g_Login->Guid}, {"Platform", toServer(g_Login->platformType)}}));
}

void AS_NoticeList_Req(int serverId) {
    send(MSG_ID::AS_NoticeList_Req, Value::record({{"Channel", toServer(g_Login->channel)},
                                                   {"Platform", toServer(g_Login->platformType)},
                                                   {"ServerId", serverId},
                                                   {"Lang", g_eLanguage}}));
}

void showNotices() {
    // Opened before asking, because onNotices() goes by isShown() to tell whether this window is
    // to be filled anew.
    showServerNotice();
    AS_NoticeList_Req(g_Login->selectServerId);
}

void AS_CommonTranslate_Req(const std::string& text, const std::string& language, E_TRAN_TYPE asker,
                            const std::string& original) {
    // The text to translate is encoded for the request, while the original goes unencoded into the
    // side data for the window to show.
    send(MSG_ID::AS_CommonTranslate_Req,
         Value::record({{"To", language}, {"Query", platform::percentEncode(text)}}),
         Value::record({{"asker", asker}, {"original", original}}));
}

void plugLoginServerAnswers(qyHttpMsgHandler& into) {
    // Called without a word on which request failed, so it merely has the windows look at the
    // server list again.
    into.unanswered = refreshServerList;
    into.answers[MSG_ID::LS_Login_Ack] = onLogin;
    into.answers[MSG_ID::LS_VisitorInit_Ack] = onVisitorInit;
    into.answers[MSG_ID::LS_VisitorBind_Ack] = onVisitorBind;
    into.answers[MSG_ID::LS_ErrorCode_Ack] = onLoginError;
    into.answers[MSG_ID::AS_ErrorCode_Ack] = onAreaError;
    into.answers[MSG_ID::AS_AreaList_Ack] = keep(&qyLogin::areaInfo, qyGameEvent::Event_Refresh_ServerList);
    into.answers[MSG_ID::AS_ServerSelect_Ack] =
        keep(&qyLogin::selAreaInfo, qyGameEvent::Event_ServerSelect_Ack);
    into.answers[MSG_ID::AS_RoleInfo_Ack] = keep(&qyLogin::areaRoleInfo, qyGameEvent::Event_Server_Role);
    into.answers[MSG_ID::AS_NoticeList_Ack] = onNotices;
    into.answers[MSG_ID::AS_CommonTranslate_Ack] = onTranslation;
}
