/*
 * Describes the dispute battle to the combat system and handles its result. The start function
 * hands over kDispute with the start data; the result's answer refreshes the dispute detail,
 * writes the line about prestige and then settles the battle.
 */
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/legionwar/Openers.h"
#include "protocol/legionwar/Messages.h"

// The legions' dispute, whose window begins its battles.
namespace {

using namespace qyGameEvent;

const CombatKind kDispute{
    .type = COMBAT_TYPE_LEGIONDISPUTE,
    .scene = COMBAT_SCENE_LEGIONDISPUTE,
    .startRequest = MSG_ID::WS_LegionDispute_FightStart_Req,
    .resultRequest = MSG_ID::WS_LegionDispute_FightResult_Req,
    .setOptions = [](BattleOptions& options, const qyCombatData&) { options.gradedByWaves = true; },
    .wayBack = [] { showLegionDisputeWnd(); },
};
const CombatKinds known = {&kDispute};

void takeDispute(const Answer& answer) {
    constexpr int kPrestige = 10064;
    g_Self->kLegionDisputeHandler->updateLegionDisputeDetail(answer.data["LegionDisputeDetail"]);
    // Writes into the battle's combatData, which must exist by now, and stands ahead of
    // changeAndSettle so that the text is there when the battle is settled.
    g_CombatSystem->combatData->outcome = formatText(kPrestige, answer.data["Prestige"].integer());
}

const Acks answers = {
    {MSG_ID::WS_LegionDispute_FightResult_Ack,
     {graded({takeDispute, changeAndSettle, tell(Event_LegionDispute_FightResult_Ack)})}},
};

}  // namespace

void qyCombatSystem::startLegionDisputeCombatBattle(const Value& ready) { start(kDispute, ready); }
