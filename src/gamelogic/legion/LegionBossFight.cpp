/*
 * Plugs the fight against a legion boss into the general combat code. The line-up sends the start
 * request with the boss's id, the start answer begins the battle as kLegionBoss, and the answer to
 * the result updates the bosses before the event goes out.
 */
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/optionsFor.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/legion/Openers.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/qyLegionBossTable.h"

// The legion's bosses.
namespace {

using namespace qyGameEvent;

// Won and lost share one opener, so the same result window follows either way.
const CombatKind kLegionBoss{
    .type = COMBAT_TYPE_LEGIONBOSS,
    .startRequest = MSG_ID::WS_LegionBoss_StartFight_Req,
    .resultRequest = MSG_ID::WS_LegionBoss_FightResult_Req,
    .wonOpener = &showLegionBossBalance,
    .lostOpener = &showLegionBossBalance,
    .resultFields = {"asked.BossId"},
    .setOptions =
        [](BattleOptions& options, const qyCombatData&) {
            // With no current boss known, the option keeps the value it came with.
            if (const auto* boss = g_Self->kLegionHandler->fightBossInfo())
                options.bossHpPercent = percentLeft(boss->LeftHp);
        },
};
const CombatKinds known = {&kLegionBoss};

void takeBosses(const Answer& answer) { g_Self->kLegionHandler->updateLegionBossInfoAndBase(answer.data); }

// takeBosses stands before the event so that listeners already find the bosses' new state.
const Acks answers = {
    {MSG_ID::WS_LegionBoss_StartFight_Ack,
     {verified({begins(kLegionBoss), tell(Event_LegionBossFight_Ack)})}},
    {MSG_ID::WS_LegionBoss_FightResult_Ack,
     {ungraded({changeShowingHeroes, settleAsWon, takeBosses, tell(Event_LegionBossFightResultSyn_Ack)})}},
};

// The same legionBossId picks the opposing team from the table and goes out in the start request.
const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_LEGIONBOSS,
     [](const Challenge& c) { return alone(g_LegionBossTable.getOrEmpty(c.legionBossId).teampId); },
     on<COMBAT_SCENE_LEGIONBOSS>,
     [](const Challenge& c) { ask::WS_LegionBoss_StartFight_Req(c.legionBossId); },
     [](const Challenge&) { showLegionBoss(); }},
};

}  // namespace

void qyCombatSystem::startLegionBossBattle(const Value& ready) { start(kLegionBoss, ready); }
