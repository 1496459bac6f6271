/*
 * Describes the tower's battle to the shared combat code: the requests that start and settle it,
 * the opener for a win, and the steps that each answer sets off. The line-up entry sends the start
 * request with the challenge's layer index, and the start answer then begins kTower.
 * startPataBattle starts the same kind from a value that the caller already holds.
 */
#include "battle/ECombatType.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/Events.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/tower/Openers.h"
#include "protocol/tower/Messages.h"

// The tower.
namespace {

using namespace qyGameEvent;

const CombatKind kTower{
    .type = COMBAT_TYPE_PATA,
    .startRequest = MSG_ID::WS_Pata_FightStart_Req,
    .resultRequest = MSG_ID::WS_Pata_FightResult_Req,
    .wonOpener = &showPataBalanceWin,
    .resultFields = {"game.PataInfo.BaseInfo.Layer"},
};
const CombatKinds known = {&kTower};

void takeTower(const Answer& answer) { g_Self->kPataHandler->updateParts(answer.data); }

// takeTower must stand before the closing event, because the tower's window redraws from the
// handler when it hears Event_Pata_FightResult_Ack.
const Acks answers = {
    {MSG_ID::WS_Pata_FightStart_Ack, {verified({begins(kTower), tell(Event_PataFight_Ack)})}},
    {MSG_ID::WS_Pata_FightResult_Ack,
     {graded({takeTower, changeShowingHeroes, takeGod, settle, tell(Event_Pata_FightResult_Ack)})}},
};

const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_PATA, otherPlayer, on<COMBAT_SCENE_PATA>,
     [](const Challenge& c) { ask::WS_Pata_FightStart_Req(c.layerIndex); },
     [](const Challenge&) { showPataWnd(); }},
};

}  // namespace

void qyCombatSystem::startPataBattle(const Value& ready) { start(kTower, ready); }
