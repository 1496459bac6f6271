/*
 * Describes the fight against the world boss to the combat system: its messages, its options, what
 * its answers change and how its line-up is set. The line-up sends the start request, and the
 * answer to that begins the battle. The answer to the result settles the fight and brings the boss
 * up to date before the event goes out.
 */
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/optionsFor.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"

// The boss of the whole world.
namespace {

using namespace qyGameEvent;

// Won and lost share one opener, so the fight ends in the same window either way.
const CombatKind kWorldBoss{
    .type = COMBAT_TYPE_WORLDBOSS,
    .startRequest = MSG_ID::WS_WorldBoss_StartFight_Req,
    .resultRequest = MSG_ID::WS_WorldBoss_FightResult_Req,
    .wonOpener = &showWorldBossBalance,
    .lostOpener = &showWorldBossBalance,
    .resultFields = {"ready.SelfInfo.FightCount"},
    .setOptions =
        [](BattleOptions& options, const qyCombatData&) {
            // Before the server has told of the boss there is no health to take over, and the
            // option keeps its default.
            if (const auto& boss = g_Self->kWorldHandler->worldBossInfo)
                options.bossHpPercent = percentLeft(boss->HpPercent);
        },
};
const CombatKinds known = {&kWorldBoss};

// The answer to the result carries all three parts, so the boss window need not ask again.
void takeBoss(const Answer& answer) {
    g_Self->kWorldHandler->updateWorldBossInfo(answer.data);
    g_Self->kWorldHandler->updateWorldBossSelfInfo(answer.data);
    g_Self->kWorldHandler->updateWorldBossBuffList(answer.data);
}

// The boss has no win or loss to grade, so its result is settled as won.
const Acks answers = {
    {MSG_ID::WS_WorldBoss_StartFight_Ack,
     {verified({change, begins(kWorldBoss), tell(Event_WorldResFight_Ack)})}},
    {MSG_ID::WS_WorldBoss_FightResult_Ack,
     {ungraded({changeShowingHeroes, settleAsWon, takeBoss, tell(Event_WorldBossFightResult_Ack)})}},
};

// The boss stands alone as the enemy. The start request names no target, and the way back leads to
// the boss window and not to the map.
const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_WORLDBOSS, [](const Challenge& c) { return alone(c.worldBossId); },
     on<COMBAT_SCENE_WORLDBOSS>, [](const Challenge&) { ask::WS_WorldBoss_StartFight_Req(); },
     [](const Challenge&) { showWorldBoss(); }},
};

}  // namespace

// Starts the fight from data that is already at hand, with the same kind that the start answer
// uses.
void qyCombatSystem::startWorldBossBattle(const Value& ready) { start(kWorldBoss, ready); }
