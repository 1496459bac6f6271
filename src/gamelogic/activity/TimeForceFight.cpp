/*
 * Describes the boss fight to the combat system and handles the server's answers about it.
 * startTimeForceBattle() starts the fight kTimeForce with the data of the ready team; the result
 * request later takes the activity and the team from that data by path. Won or lost, the fight
 * ends in the same balance window, and toBoss() leads back.
 */
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/optionsFor.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "protocol/activity/Messages.h"

// The operators' boss.
namespace {

using namespace qyGameEvent;

/// They may have taken it away meanwhile.
void toBoss() {
    const qyGmActivityHandler& activities = *g_Self->kGmActivityHandler;
    // Looked up again by id, since what was known before the fight may no longer hold.
    const Value& force = activities.getInfoByActId("LimitTimeForce", activities.timeForceInfo.ActId);
    if (force.isTable()) showGmTimeForceFightWnd(force);
}

const CombatKind kTimeForce{
    .type = COMBAT_TYPE_GMTIMEFORCE,
    .scene = COMBAT_SCENE_GMTIMEFORCE,
    .startRequest = MSG_ID::WS_ActivityGm_ForceFightStart_Req,
    .resultRequest = MSG_ID::WS_ActivityGm_ForceFightResult_Req,
    .wonOpener = &showGmTimeForceBalanceWnd,
    .lostOpener = &showGmTimeForceBalanceWnd,
    .resultFields = {"ready.ActId", "ready.TeamList"},
    .setOptions =
        [](BattleOptions& options, const qyCombatData&) {
            // The boss enters with the health it has left, not with a full bar.
            options.bossHpPercent = percentLeft(g_Self->kGmActivityHandler->timeForceInfo.LeftHpPercent);
        },
    .wayBack = toBoss,
};
// Keeps only the address, so kTimeForce must last as long as this and stand before it.
const CombatKinds known = {&kTimeForce};

// Telling the event stands last, after the steps that store, so that listeners find the new state.
const Acks answers = {
    {MSG_ID::WS_ActivityGm_ForceFightStart_Ack,
     {verified({begins(kTimeForce), tell(Event_LevelBattleReady_Ack)})}},
    {MSG_ID::WS_ActivityGm_ForceFightResult_Ack,
     {ungraded({settleAsWon, storeGiven({"ActivityGm.LimitTimeForce"}), changeShowingHeroes,
                tell(Event_GmForceBossFightResult_Ack)})}},
};

}  // namespace

void qyCombatSystem::startTimeForceBattle(const Value& ready) { start(kTimeForce, ready); }
