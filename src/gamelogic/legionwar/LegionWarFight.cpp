/*
 * Describes the two battles of the war, against a fighter and against a point's boss, and handles
 * their answers. A start answer is only stored and announced; the battle itself begins through one
 * of the two start functions at the end. A result refreshes the war detail and the point detail,
 * settles the battle and sends its event, and the way back leads to the battlefield.
 */
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/optionsFor.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/legionwar/Openers.h"
#include "protocol/legionwar/Messages.h"

// The legions' war: against its fighters, and against the boss of a point.
namespace {

using namespace qyGameEvent;

/// The answer opens the battlefield. While the line is down, the battle's result has told enough of it.
void toBattlefield() {
    // Opens at once with the point detail held from the last answer, since a request could not be
    // answered now.
    if (!g_WsMsgHandler->isSignedIn()) return void(showLegionWarBattleFieldWnd());
    ask::WS_LegionWar_GetPointDetail_Req(true);
}

const CombatKind kFighter{
    .type = COMBAT_TYPE_LEGIONBATTLE,
    .startRequest = MSG_ID::WS_LegionWar_FightStart_Req,
    .resultRequest = MSG_ID::WS_LegionWar_FightResult_Req,
    .wonOpener = &showLegionWarBalance,
    .lostOpener = &showLegionWarBalance,
    .resultFields = {"ready.PlayerId"},
    .wayBack = toBattlefield,
};
const CombatKind kBoss{
    .type = COMBAT_TYPE_LEGIONWARBOSS,
    .resultRequest = MSG_ID::WS_LegionWar_BossFightResult_Req,
    .wonOpener = &showLegionWarBossBalance,
    .lostOpener = &showLegionWarBossBalance,
    .resultFields = {"ready.BossId"},
    .setOptions =
        [](BattleOptions& options, const qyCombatData& data) {
            // The boss's health comes from the start answer's point detail, so it begins as that
            // answer found it.
            options.bossHpPercent =
                percentLeft(data.readyAckData["LegionWarPointDetail"]["BossInfo"]["HpPercent"]);
        },
    .wayBack = toBattlefield,
};
const CombatKinds known = {&kFighter, &kBoss};

void takeDetails(const Answer& answer) {
    g_Self->kLegionWarHandler->updateLegionWarDetail(answer.data["LegionWarDetail"]);
    g_Self->kLegionWarHandler->updateLegionWarPointDetail(answer.data["LegionWarPointDetail"]);
}

/// It is the battlefield that begins the battle.
void handToBattlefield(const Answer& answer, bool isAgainstBoss) {
    qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
    // Exactly one of the two holds data afterwards: the other is emptied, so that the start of an
    // earlier battle of the other kind cannot be taken for this one.
    war.warFightStartAckData = isAgainstBoss ? Value() : answer.data;
    war.warFightBossStartAckData = isAgainstBoss ? answer.data : Value();
    // The details are stored before the event goes out, so that listeners find them in the
    // handler.
    takeDetails(answer);
    g_GameEventMgr->sendEvent(isAgainstBoss ? Event_War_FightBossStart_Ack : Event_LegionWar_FightStart_Ack);
}
void takeBossFight(const Answer& answer) { handToBattlefield(answer, true); }
/// Whoever attacks at a point may meet its boss.
void takeFight(const Answer& answer) { handToBattlefield(answer, answer.data["BossId"].integer() != 0); }

void takeDamage(const Answer& answer) { g_Self->kLegionWarHandler->HurtHp = answer.data["HurtHp"].number(); }

// A fighter's result is graded, a boss's ungraded and with the damage stored before settling.
const Acks answers = {
    {MSG_ID::WS_LegionWar_FightStart_Ack, {verified({takeFight})}},
    {MSG_ID::WS_LegionWar_FightResult_Ack,
     {graded({takeDetails, changeAndSettle, tell(Event_LegionWar_FightResult_Ack)})}},
    {MSG_ID::WS_LegionWar_BossFightStart_Ack, {verified({takeBossFight})}},
    {MSG_ID::WS_LegionWar_BossFightResult_Ack,
     {ungraded({takeDetails, takeDamage, changeShowingHeroes, settle, tell(Event_LegionWar_Boss_Ack)})}},
};

const Failures failures = {{MSG_ID::WS_LegionWar_FightStart_Ack, [] { warFightRefused(); }}};

}  // namespace

void qyCombatSystem::startLegionWarBattle(const Value& ready) { start(kFighter, ready); }
void qyCombatSystem::startLegionWarBossBattle(const Value& ready) { start(kBoss, ready); }
