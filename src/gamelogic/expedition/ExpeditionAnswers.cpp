/*
 * Binds the server's answers about the expedition to the steps that handle them, through static
 * tables filled at program start. The steps store an answer's data in the handler first and then
 * tell an event or open a window, which reads it from there.
 */
#include "gamecore/player/expedition/Events.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/net/Acks.h"
#include "protocol/expedition/Messages.h"

// The expedition. Its battles stand in ExpeditionFight.cpp.
namespace {

using namespace qyGameEvent;

/// The level that the player has chosen, whatever the battle began with.
bool sayLevel(Value& request, const Value&) {
    request.set("Index", g_Self->kYuanzhengHandler->currBtnIndex);
    return true;
}

void takeExpedition(const Answer& answer) {
    g_Self->kYuanzhengHandler->updateYuanzhengInfo(answer.data["BgzInfo"]);
}
void takeLineUp(const Answer& answer) {
    g_Self->kYuanzhengHandler->updateFormationInfo(answer.data["PlayerTipsInfo"]);
}
void openExpedition(const Answer&) { showYuanZhengWnd(); }

// The run is stored before the event is told, because the expedition window copies the handler's
// run when it hears of it.
const std::vector<AckStep> changeExpedition = {change, takeExpedition, tell(Event_Bgz_RefreshInfo_Ack)};

// The result request gets its level here, so the battle code needn't supply it.
const BeforeSending prepared = {{MSG_ID::WS_Bgz_FightResult_Req, sayLevel}};

const Acks registered = {
    {MSG_ID::WS_Bgz_GetInfo_Ack, {takeExpedition, openExpedition}},
    {MSG_ID::WS_Bgz_GetBossInfo_Ack, {takeLineUp, tell(Event_Bgz_GetBossInfo_Ack)}},
    {MSG_ID::WS_Bgz_GetAward_Ack, changeExpedition},
    {MSG_ID::WS_Bgz_GetScoreAward_Ack, changeExpedition},
    {MSG_ID::WS_Bgz_Reset_Ack, changeExpedition},
    {MSG_ID::WS_Bgz_SaoDang_Ack, changeExpedition},
};

}  // namespace
