#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/Events.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/tower/Openers.h"
#include "protocol/tower/Messages.h"

// The tower's climb and its sweep. Its battles stand in TowerFight.cpp.
namespace {

using namespace qyGameEvent;

/// The layer where the player stands when it is sent, whatever the sender was told.
bool sayLayer(Value& request, const Value&) {
    request.set("Layer", g_Self->kPataHandler->getLayer());
    return true;
}

void takeTower(const Answer& answer) { g_Self->kPataHandler->updatePataInfo(answer.data["PataInfo"]); }
void takeParts(const Answer& answer) { g_Self->kPataHandler->updateParts(answer.data); }

/// The windows of a sweep have no other way on than what was refused. The tower leads back to them.
void leaveSweep() {
    showPataSaoDangAwardWnd.hide();
    showPataSaoDangBuyWnd.hide();
    askAnew<MSG_ID::WS_Pata_GetInfo_Req>();
}

const std::vector<AckStep> changeParts = {change, takeParts, tell(Event_PataRefreshAck)};
const std::vector<AckStep> changeTower = {change, takeTower, tell(Event_PataRefreshAck)};

const BeforeSending prepared = {
    {MSG_ID::WS_Pata_FightStart_Req, sayLayer},
    {MSG_ID::WS_Pata_NextLayer_Req, sayLayer},
};

const Failures failures = {
    {MSG_ID::WS_Pata_SaoDangBuyBuffNext_Ack, leaveSweep},
    {MSG_ID::WS_Pata_SaoDangTurnBrand_Ack, leaveSweep},
    {MSG_ID::WS_Pata_SaoDangTurnBrandNext_Ack, leaveSweep},
    {MSG_ID::WS_Pata_SaoDangNext_Ack, leaveSweep},
};

const Acks registered = {
    {MSG_ID::WS_Pata_GetInfo_Ack, {takeTower}},
    {MSG_ID::WS_Pata_NextLayer_Ack, {takeTower, tell(Event_Pata_NextLayerAck)}},
    {MSG_ID::WS_Pata_BuyBuff_Ack, changeParts},
    {MSG_ID::WS_Pata_GetAward_Ack, changeParts},
    {MSG_ID::WS_Pata_GetScoreAward_Ack, changeParts},
    {MSG_ID::WS_Pata_RankData_Ack, {}},

    {MSG_ID::WS_Pata_StartSaoDang_Ack, {changeShowingHeroes, takeTower, tell(Event_PataRefreshAck)}},
    {MSG_ID::WS_Pata_SaoDangBuyBuff_Ack, changeParts},
    {MSG_ID::WS_Pata_SaoDangBuyBuffNext_Ack, changeParts},
    {MSG_ID::WS_Pata_SaoDangTurnBrand_Ack, changeParts},
    {MSG_ID::WS_Pata_SaoDangTurnBrandNext_Ack, changeTower},
    {MSG_ID::WS_Pata_SaoDangNext_Ack,
     {change, takeTower, hide(showPataSaoDangAwardWnd), hide(showPataSaoDangBuyWnd),
      tell(Event_PataRefreshAck)}},
};

}  // namespace
