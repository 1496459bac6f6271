/*
 * Takes in what the server sends about chat and passes it on: lines to the player's chat handler,
 * announcements to the marquee, the outcome of a report to a bubble. The tables at the end tie
 * each message to its functions, and also fill in a report before it is sent and undo a line that
 * couldn't be sent.
 */
#include "base/data/readIfTold.h"
#include "base/text/ServerText.h"
#include "base/util/ServerEnum.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/qyBroadcast.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/chat/Messages.h"

// What players say, and what is announced to them.
namespace {

// Needs a player: g_Self is dereferenced unchecked.
qyChatHandler& chat() { return *g_Self->kChatHandler; }

// An answer that tells no pauses leaves the known ones as they are.
void takePauses(const Answer& answer) {
    if (const auto told = readIfTold<CDInfo>(answer.data[CDInfo::kToldAs])) chat().cdInfo = told;
}

void hear(const Answer& answer) { chat().onNewChatNtf(readAs<ChatMessage>(answer.data)); }

void hearWhatWasSaid(const Answer& answer) {
    // The handler takes the lines first, so that the chat window finds them when it catches up.
    chat().onLoginChatNtf(answer.data);
    if (g_MainScene) catchUpChat();
}

void announce(const Answer& answer) {
    auto notice = readAs<ScrollNotice>(answer.data);
    // The content is read a second time, as server text, and replaces the plain one that readAs
    // took.
    notice.Content = ServerText(answer.data["Content"]).marked();
    g_Broadcast->refresh(notice);
}

void thankForReport(const Answer& answer) {
    constexpr int kReported = 10045, kReportedBefore = 10046;
    g_Bubble.bubbleInfo(answer.data["Result"].integer() == 1 ? kReported : kReportedBefore);
}

/// Who reports whom.
bool fillInReport(Value& request, const Value& call) {
    const BaseInfo& own = g_GameData.BaseInfo;
    const Value& reported = call["player"];
    // Fields with L describe the player who is reported, taken from the call; those with R
    // describe the player who reports.
    request.set("AreaId", toServer(g_Login->platformType))
        .set("GroupId", g_Login->selectServerId)
        .set("ChannelId", toServer(g_Login->channel))
        .set("LRoleId", reported["PlayerId"])
        .set("LRole", reported["RoleName"])
        .set("LLevel", reported["Level"])
        .set("LVip", reported["VipLevel"])
        .set("RRoleId", own.PlayerId)
        .set("RRole", own.RoleName)
        .set("RLevel", own.Level)
        .set("RVip", own.VipLevel)
        .set("Time", serverNow());
    return true;
}

// Undoes a line whose sending failed. The line is found through the record kept in the last send
// request, as the failure itself hands over nothing.
void takeBackLine() {
    if (!g_Self) return;
    chat().takeBack(readAs<ChatMessage>(g_WsMsgHandler->lastCall(MSG_ID::WS_Chat_Send_Req)["record"]));
}

const BeforeSending prepared = {{MSG_ID::WS_Chat_TipOff_Req, fillInReport}};
const Failures failures = {{MSG_ID::WS_Chat_Send_Ack, takeBackLine}};

const Acks registered = {
    {MSG_ID::WS_Chat_Send_Ack, {change, takePauses}}, {MSG_ID::WS_Chat_Ntf, {hear}},
    {MSG_ID::WS_ChatRecord_Ntf, {hearWhatWasSaid}},   {MSG_ID::WS_Scroll_Ntf, {announce}},
    {MSG_ID::WS_Common_BuyHorn_Ack, {change}},        {MSG_ID::WS_Chat_TipOff_Ack, {thankForReport}},
};

}  // namespace
