/*
 * Covers two fights on the world map, for a resource point and for a caravan, which share their
 * way back but differ in enemies, messages and gains. Each line-up sends its start request with
 * the nodeId of the challenge, and the answer begins the battle of the matching kind. The result's
 * answer then updates the handler's places or caravans, settles the fight and sends events to the
 * map.
 */
#include "base/text/qyLanguage.h"
#include "battle/ECombatType.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "tables/world/qyWorldNodeTable.h"

// On the world map: for a resource point, and for a horse caravan.
namespace {

using namespace qyGameEvent;

constexpr int kTaken = 24440;

// The result request has to name the place: here NodeId comes from the ready data, for the caravan
// below from what was asked.
const CombatKind kResourcePoint{
    .type = COMBAT_TYPE_OCCUPY_PLAYER,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_WorldRes_FightStart_Req,
    .resultRequest = MSG_ID::WS_WorldRes_FightResult_Req,
    .resultFields = {"ready.NodeId"},
};
const CombatKind kCaravan{
    .type = COMBAT_TYPE_RANDROB,
    .startRequest = MSG_ID::WS_WorldSpe_HCFightStart_Req,
    .resultRequest = MSG_ID::WS_WorldSpe_HCFightResult_Req,
    .resultFields = {"asked.NodeId"},
};
const CombatKinds known = {&kResourcePoint, &kCaravan};

/// A beaten resource point is the player's from now on.
void takeNode(const Answer& answer) {
    const Value& node = answer.data["WorldHoldNode"];
    // Both are needed, a place in the answer and a win. The comparison relies on EBattleResult
    // listing its wins from Win1 upwards, so a new value must keep that order.
    if (!node.isRecord() || readAs<EBattleResult>(answer.data["Result"]) < EBattleResult::Win1) return;
    // The table lists takeNode ahead of settle, so this text is already in combatData when the
    // fight is settled.
    g_CombatSystem->combatData->outcome = getStringTable(kTaken);
    // The place leaves the list of seen places before it joins the held ones, so it does not stand
    // in both when the event makes listeners read them.
    g_Self->kWorldHandler->delNodeFromViewNodeList(answer.data["NodeId"].integer());
    g_Self->kWorldHandler->updateWorldHoldNode(node);
    g_GameEventMgr->sendEvent(Event_UpdateNodeInfo);
}
// Runs whatever the result was, for the list of caravans is replaced after a lost fight too.
void takeCaravans(const Answer& answer) {
    g_Self->kWorldHandler->updateWorldHorseCarInfo(answer.data["HorseCarList"]);
}

// The caravans are taken before Event_UpdateSpecialInfo goes out, and the event that the fight is
// over comes last for both kinds, after settle.
const Acks answers = {
    {MSG_ID::WS_WorldRes_FightStart_Ack,
     {verified({change, begins(kResourcePoint), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_WorldRes_FightResult_Ack,
     {graded({takeNode, takeGod, settle, tell(Event_WorldRes_FightResult_Ack)})}},
    {MSG_ID::WS_WorldSpe_HCFightStart_Ack, {verified({begins(kCaravan), tell(Event_WorldHorseFight_Ack)})}},
    {MSG_ID::WS_WorldSpe_HCFightResult_Ack,
     {graded({changeShowingHeroes, takeGod, takeCaravans, tell(Event_UpdateSpecialInfo), settle,
              tell(Event_WorldHorse_FightResult_Ack)})}},
};

/// Nobody walks away from a caravan that they have stopped, unless there is no fight.
void letGoOfCaravan() {
    // The line-up may have been closed before the failure arrives, and then there is no button to
    // bring back.
    if (qyBaseWnd* lineUp = createEmbattleWnd.wnd()) lineUp->setShown("btnClose", true);
}

const Failures failures = {{MSG_ID::WS_WorldSpe_HCFightStart_Ack, letGoOfCaravan}};

// The way back from both line-ups; the challenge does not matter, since the map is the same for
// each place.
void toWorld(const Challenge&) { showWorld(); }

// A resource point's enemies are looked up in the node table by nodeId, while a caravan belongs to
// another player, whose team otherPlayer supplies.
const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_WORLDRES,
     [](const Challenge& c) { return lineUpOf(g_WorldNodeTable.getWorldNpcList(c.nodeId)); },
     on<COMBAT_SCENE_WORLD_RES>, [](const Challenge& c) { ask::WS_WorldRes_FightStart_Req(c.nodeId); },
     toWorld},
    {EMBATTLE_TYPE_WORLDHORSE, otherPlayer, on<COMBAT_SCENE_WORLD_HORSE>,
     [](const Challenge& c) { ask::WS_WorldSpe_HCFightStart_Req(c.nodeId); }, toWorld},
};

}  // namespace

// These two start a fight from ready data that the caller holds, each with the kind whose result
// request fits it.
void qyCombatSystem::startWorldResInfoBattle(const Value& ready) { start(kResourcePoint, ready); }
void qyCombatSystem::startHorseBattle(const Value& ready) { start(kCaravan, ready); }
