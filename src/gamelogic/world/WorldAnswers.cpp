/*
 * Ties the answers about the world map to lists of steps. The steps put fields of an answer into
 * the world handler, send events to whoever shows them, and open or hide windows. Windows and the
 * map then read the handler and not the answer, so the handler's state has to be stored before the
 * event that tells of it.
 */
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "tables/common/Award.h"
#include "tables/common/addAward.h"

// The world map. Its battles stand in WorldMapFight.cpp and WorldBossFight.cpp.
namespace {

using namespace qyGameEvent;

// Looked up anew at each call, since the steps are built at program start and must not hold on to
// a handler from that time.
qyWorldHandler& world() { return *g_Self->kWorldHandler; }

/// Hands a field of the answer to the world's state.
AckStep take(void (qyWorldHandler::*update)(const Value&), std::string field) {
    // The step outlives this call, so it owns the field's name. An empty name hands over the whole
    // answer, as takeSpecials does.
    return [update, field = std::move(field)](const Answer& answer) {
        (world().*update)(field.empty() ? answer.data : answer.data[field]);
    };
}

// These steps stand above the table because it copies them while it is built, and objects at
// namespace scope in one file are built in the order of their definitions.
const AckStep takeViewNodes = take(&qyWorldHandler::updateWorldViewNodeList, "ViewNodeList");
const AckStep takeHoldNodes = take(&qyWorldHandler::updateWorldHoldNodeList, "HoldNodeList");
const AckStep takeViewNode = take(&qyWorldHandler::updateWorldViewNode, "WorldViewNode");
const AckStep takeSpecials = take(&qyWorldHandler::updateWorldSpecialInfo, "");
const AckStep takeFaceGames = take(&qyWorldHandler::updateWorldFaceInfo, "FaceList");
const AckStep takeTask = take(&qyWorldHandler::updateWorldTaskInfoById, "WorldTaskNode");

// Keeps the raw answer, from which qyMapNodeMgr::unlockNode later reads NodeId, NodeType and
// SpecialNode.
void keepUnlocked(const Answer& answer) { world().WorldUnlockAckData = answer.data; }
// Here the answer is the bare number of the place and not a record with fields.
void keepChanged(const Answer& answer) { world().changeNodeId = answer.data.integer(); }
void keepLog(const Answer& answer) { world().worldLogList = answer.data["LogList"]; }
// Stands behind takeSpecials in the table, so the handler is updated by the time the find is
// opened.
void openFound(const Answer& answer) { openSpecialAck(answer.data); }

// Gathers the awards of the single points into one list for the window.
void showHarvest(const Answer& answer) {
    std::vector<Award> awards;
    for (const Award& ofOnePoint : readAwards(answer.data["AwardList"])) addAward(awards, ofOnePoint);
    // toast only makes a step, so it is called at once with the answer. With nothing gathered,
    // this text takes the place of an empty window.
    if (awards.empty()) return toast(texts::NothingToGather)(answer);
    showWorldFastGetResWnd(awards);
}

// In each list that does both, storing comes before telling, so that listeners find the new
// values. openAwaitedPlace follows the update of WorldInfo because a place may have been waiting
// for just that. When all is gathered, showHarvest comes last, after the map's lists and their
// event.
const Acks registered = {
    {MSG_ID::WS_World_GetInfo_Ack,
     {take(&qyWorldHandler::updateWorldInfo, "WorldInfo"), [](const Answer&) { openAwaitedPlace(); }}},
    {MSG_ID::WS_World_Unlock_Ack, {change, keepUnlocked, take(&qyWorldHandler::updateUnlockInfo, "")}},
    {MSG_ID::WS_World_GetLog_Ack, {keepLog, tell(Event_WorldLog_Ack)}},

    {MSG_ID::WS_WorldRes_GetInfo_Ack, {takeViewNodes, takeHoldNodes, tell(Event_UpdateNodeInfo)}},
    {MSG_ID::WS_WorldRes_Change_Ack, {keepChanged}},
    {MSG_ID::WS_WorldRes_Taunt_Ack, {}},
    {MSG_ID::WS_WorldRes_Gain_Ack,
     {change, take(&qyWorldHandler::updateWorldHoldNode, "WorldHoldNode"), tell(Event_UpdateNodeInfo)}},
    {MSG_ID::WS_WorldRes_GainAll_Ack,
     {changeToldBy(showWorldFastGetResWnd), takeHoldNodes, takeViewNodes, tell(Event_UpdateNodeInfo),
      showHarvest}},
    {MSG_ID::WS_WorldRes_Refresh_Ack, {takeViewNode, tell(Event_UpdateNodeInfo)}},
    {MSG_ID::WS_WorldRes_ClearCD_Ack, {takeViewNode, change, tellAnyway(Event_UpdateNodeInfo)}},
    {MSG_ID::WS_WorldRes_Settle_Ack, {change, take(&qyWorldHandler::updateWorldSettleList, "SettleList")}},

    {MSG_ID::WS_WorldSpe_Open_Ack, {change, takeSpecials, openFound, tell(Event_UpdateSpecialInfo)}},
    {MSG_ID::WS_WorldSpe_GetInfo_Ack, {takeSpecials, tell(Event_UpdateSpecialInfo)}},
    {MSG_ID::WS_WorldSpe_BgzBribe_Ack,
     {change, take(&qyWorldHandler::updateWorldBgzInfo, "BgzInfo"), tell(Event_UpdateBgzInfo)}},
    {MSG_ID::WS_WorldSpe_FaceStart_Ack, {takeFaceGames, tell(Event_UpdateFaceInfo)}},
    {MSG_ID::WS_WorldSpe_FaceEnd_Ack,
     {change, takeFaceGames, tell(Event_UpdateSpecialInfo), hide(showWorldGameWnd)}},
    {MSG_ID::WS_WorldSpe_AwardBox_Ack,
     {change, take(&qyWorldHandler::updateWorldAwardBoxInfo, "AwardBoxList"), tell(Event_UpdateSpecialInfo),
      hide(showWorldBoxWnd)}},
    {MSG_ID::WS_WorldSpe_HCGiveUp_Ack,
     {take(&qyWorldHandler::updateWorldHorseCarInfo, "HorseCarList"), tell(Event_UpdateSpecialInfo)}},

    {MSG_ID::WS_WorldTask_Start_Ack,
     {change, takeTask, tellAnyway(Event_UpdateWorldTaskNode), hide(showWorldTaskSetWnd)}},
    {MSG_ID::WS_WorldTask_Gain_Ack, {change, takeTask, tellAnyway(Event_UpdateWorldTaskNode)}},
};

// A gather-all that fails sets fastgetResCoolTm to 0; no other request here needs anything done on
// failure.
const Failures failures = {
    {MSG_ID::WS_WorldRes_GainAll_Ack, [] { world().fastgetResCoolTm = 0; }},
};

}  // namespace
