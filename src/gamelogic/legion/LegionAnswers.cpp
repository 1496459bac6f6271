#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/legion/Messages.h"

namespace {

using namespace qyGameEvent;

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

enum Text { NothingFound = 10058, Applied = 10059 };

// --- all legions -------------------------------------------------------------------------------------------

void takePage(const Answer& answer) { legion().updateLegionListInfo(answer.data); }

void takeFound(const Answer& answer) {
    legion().LegionSearchAckData = readAs<LegionPage>(answer.data);
    if (legion().LegionSearchAckData.LegionList.empty()) g_Bubble.bubbleInfo(NothingFound);
}

// --- in and out --------------------------------------------------------------------------------------------

const AckStep takeMembership = storeGiven({"LegionInfo"});

/// Who is in no legion still waits for an approval.
void enterLegion(const Answer& answer) {
    if (!legion().isInLegion()) return g_Bubble.bubbleInfo(Applied);
    legion().updateLegionDetail(answer.data["LegionDetail"]);
    if (!g_MainScene) return;
    showLegionNoWnd.hide();
    showLegionCreateWnd.hide();
    showLegionSceneWnd();
}

void takeDetail(const Answer& answer) {
    if (answer.data.has("LegionBaseInfo")) legion().updateLegionDetail(answer.data);
}

/// Whoever came or went since the members were told is missing from their list, or still in it. One may have
/// come for another: then only who looks at them can tell.
void askForChangedMembers(const Answer&) {
    if (!legion().legionMemberDetail) return;
    if (showLegionMemberWnd.isShown() ||
        std::ssize(legion().members()) != legion().detail().LegionBaseInfo.MemberCount)
        askUnnoticed(MSG_ID::WS_Legion_GetMembers_Req);
}

// --- how it shows itself -----------------------------------------------------------------------------------

/// The flag's answer holds the legion's base info, the signature's is it.
void takeFlag(const Answer& answer) { legion().updateLegionBaseInfo(answer.data["LegionBaseInfo"]); }
void takeSignature(const Answer& answer) {
    if (answer.data.has("LegionId")) legion().updateLegionBaseInfo(answer.data);
}

const Acks registered = {
    {MSG_ID::WS_Legion_PageList_Ack, {takePage, tell(Event_UpdateLegionListAck)}},
    {MSG_ID::WS_Legion_Search_Ack, {takeFound, tell(Event_LegionSearchAck)}},
    {MSG_ID::WS_Legion_Create_Ack, {change, takeMembership, enterLegion}},
    {MSG_ID::WS_Legion_Apply_Ack, {takeMembership, enterLegion}},
    {MSG_ID::WS_Legion_JoinQuick_Ack, {takeMembership, enterLegion}},
    {MSG_ID::WS_Legion_ClearJoinCD_Ack, {change, takeMembership}},
    {MSG_ID::WS_Legion_GetData_Ack, {takeDetail, tell(Event_LegionDetailAck), askForChangedMembers}},
    {MSG_ID::WS_Legion_IconChange_Ack, {change, takeFlag, tell(Event_LegionDetailAck)}},
    {MSG_ID::WS_LegionManage_Signature_Ack, {takeSignature, tell(Event_LegionDetailAck)}},
};

}  // namespace
