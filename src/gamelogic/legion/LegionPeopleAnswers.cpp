/*
 * Stores the answers about members, managers, applicants, log and terms in the legion handler, and
 * cleans up once the player no longer belongs to the legion last heard of. That cleanup, leave, is
 * hooked in twice: in the answer to quitting, with HasLeft, and after answers in general, with
 * Expelled. Both share the id remembered in Membership, so whichever runs first uses up the change
 * and the other finds nothing to do.
 */
#include "base/event/qyGameEventMgr.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/chat/Events.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/AfterAnswers.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/Opener.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "protocol/legion/Messages.h"

// Who belongs to the player's legion, who would like to, and on what terms.
namespace {

using namespace qyGameEvent;

enum Toast { HasLeft = 10060, Expelled = 10063 };

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

void takeMembers(const Answer& answer) {
    // Without a member list the known one stays, rather than being replaced by an empty one.
    if (answer.data.has("MemberList")) legion().updateLegionMemberDetail(answer.data);
}
void takeManagers(const Answer& answer) { legion().updateLegionManagerInfo(answer.data["ManagerInfo"]); }
/// The members are told by rank.
void askForTheirOrder(const Answer&) { askUnnoticed(MSG_ID::WS_Legion_GetMembers_Req); }
void takeApplicants(const Answer& answer) {
    legion().LegionGetApplyAckData = readAs<std::vector<PlayerInfo>>(answer.data["LegionApply"]);
}
/// The answer is the player's id itself; 0 stands for all.
void dropApplicant(const Answer& answer) {
    // The id may come as a number or as text; an answer of another kind changes nothing.
    if (answer.data.isNumber() || answer.data.isText()) legion().updateLegionApplyData(answer.data);
}
void takeLog(const Answer& answer) {
    legion().LegionGetLogAckData = readAs<std::vector<LegionLogEntry>>(answer.data["LogList"]);
}
void takeTerms(const Answer& answer) {
    if (answer.data.has("LegionId")) legion().updateLegionBaseInfo(answer.data);
}
void takeName(const Answer& answer) { legion().updateLegionBaseInfo(answer.data["LegionBaseInfo"]); }

/// The next legion begins without the people, the log and the talk of this one.
void forgetLegion() {
    // The handler's parts are emptied by passing empty values to the usual update methods. The
    // event comes last, so that the chat's listeners find the legion's talk and its notice already
    // gone.
    legion().updateLegionDetail({});
    legion().updateLegionMemberDetail({});
    legion().LegionGetApplyAckData = {};
    legion().LegionGetLogAckData = {};
    g_Self->kChatHandler->cityChats.clear();
    g_Self->kChatHandler->notifyChat_legion = false;
    g_GameEventMgr->sendEvent(Event_Chat_Ntf);
}

/// With what was asked there. All of them bear the legion in their names.
void closeWindows() {
    // isShown has to be read before hide, or wasThere would stay false. The message box is closed
    // only if a legion window was open, so that a question asked elsewhere stays on the screen.
    bool wasThere = false;
    for (const auto& [name, entry] : wndEntries()) {
        if (entry->wndClass.find("Legion") == entry->wndClass.npos) continue;
        wasThere |= entry->isShown();
        entry->hide();
    }
    if (wasThere) g_MessageBox.hide();
}

/// The legion to which the player belonged when last heard of.
struct Membership {
    // Empty until the first legion is heard of, which leave takes as nothing to part from.
    ToldId legion;
};

/// Whoever has left reads why, once.
template <Toast why>
void leave() {
    // The exchange comes before the checks, so the new id is remembered whatever follows. Example:
    // from 7 to none, the bubble appears and everything is cleared; from none to 7 is a joining
    // and is only remembered; from 7 to 7 nothing happens. A direct change from 7 to 9 counts as
    // leaving 7.
    const ToldId now = legion().info().LegionId;
    const ToldId before = std::exchange(g_Self->part<Membership>().legion, now);
    if (!before || before == now) return;
    g_Bubble.bubbleInfo(why);
    forgetLegion();
    closeWindows();
    g_GameEventMgr->sendEvent(Event_LegionTickOutAck);
}

// Quit stores the new LegionInfo first, because leave compares the id found there with the
// remembered one. OfficeSet brings the managers but no member list, so it asks for the members
// afterwards.
const Acks registered = {
    {MSG_ID::WS_Legion_GetMembers_Ack, {takeManagers, takeMembers, tell(Event_LegionMemberDetailAck)}},
    {MSG_ID::WS_Legion_GetLog_Ack, {takeLog, tell(Event_LegionLogAck)}},
    {MSG_ID::WS_Legion_Quit_Ack,
     {store("LegionInfo", "LegionInfo"), anyway([](const Answer&) { leave<HasLeft>(); })}},
    {MSG_ID::WS_Legion_GetSelfInfo_Ack, {storeGiven({"LegionInfo"}), tell(Event_LegionDetailAck)}},
    {MSG_ID::WS_LegionManage_Kick_Ack, {takeMembers, tell(Event_LegionMemberDetailAck)}},
    {MSG_ID::WS_LegionManage_OfficeSet_Ack,
     {takeManagers, tell(Event_LegionMemberDetailAck), askForTheirOrder}},

    {MSG_ID::WS_Legion_GetApply_Ack, {takeApplicants, tell(Event_LegionApplyListAck)}},
    {MSG_ID::WS_LegionManage_ApplyPass_Ack,
     {takeMembers, takeApplicants, tell(Event_LegionApplyListAck), tell(Event_LegionMemberDetailAck)}},
    {MSG_ID::WS_LegionManage_ApplyRefuse_Ack, {dropApplicant, tell(Event_LegionApplyListAck)}},
    {MSG_ID::WS_LegionManage_JoinSet_Ack,
     {toast(texts::HasChanged), takeTerms, tell(Event_LegionLimitSetAck)}},

    {MSG_ID::WS_Legion_NameChange_Ack,
     {change, takeName, toast(texts::HasChanged), tell(Event_LegionDetailAck),
      tell(Event_LegionMemberDetailAck)}},
    {MSG_ID::WS_Legion_ClearNameChangeCD_Ack, {change, toast(texts::HasReset), takeName}},

    {MSG_ID::WS_LegionGame_Welfare_Ack, {change, storeGiven({"LegionInfo"}), tell(Event_LegionWelfare_Ack)}},
};

/// Whichever answer tells it.
const AfterAnswers membership = {leave<Expelled>};

// The answer to ApplyPass fills both the applicants and the members, so its failure asks for both
// lists again.
const Failures failures = {
    {MSG_ID::WS_LegionManage_ApplyPass_Ack,
     askAnew<MSG_ID::WS_Legion_GetApply_Req, MSG_ID::WS_Legion_GetMembers_Req>},
    {MSG_ID::WS_LegionManage_ApplyRefuse_Ack, askAnew<MSG_ID::WS_Legion_GetApply_Req>},
    {MSG_ID::WS_LegionManage_JoinSet_Ack, askAnew<MSG_ID::WS_Legion_GetData_Req>},
};

}  // namespace
