/*
 * Connects the fight against a friend's boss to the shared combat tables: how it starts, what its
 * result does and which line-up screen leads to it. askForBoss() sends the boss along with the
 * request, and recallBoss() takes it from there when the start is answered. The fight then reads
 * its options from curBossInfo, which the result's answer brings up to date.
 */
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/optionsFor.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/friends/Openers.h"
#include "protocol/friends/Messages.h"

// The boss that a friend has found.
namespace {

using namespace qyGameEvent;

// The same window opens after a win and a loss, for the boss keeps its damage either way.
const CombatKind kFriendBoss{
    .type = COMBAT_TYPE_FRIENDBOSS,
    .startRequest = MSG_ID::WS_FriendsBoss_FightStart_Req,
    .resultRequest = MSG_ID::WS_FriendsBoss_FightResult_Req,
    .wonOpener = &showFriendBossBalance,
    .lostOpener = &showFriendBossBalance,
    .resultFields = {"asked.BossRoleId", "asked.LevelIndex"},
    .setOptions =
        [](BattleOptions& options, const qyCombatData&) {
            // Read from the handler and not from the combat data, so curBossInfo must already hold
            // the boss being fought when the options are set.
            const FriendBoss& boss = g_Self->kFriendHandler->curBossInfo;
            options.bossHpPercent = percentLeft(boss.HpPercent);
            options.bossDegree = boss.BossDegree;
        },
};
const CombatKinds known = {&kFriendBoss};

void takeBoss(const Answer& answer) { g_Self->kFriendHandler->updateCurBoss(answer.data); }

/// The player may have chosen another meanwhile, and friends may have struck this one.
void recallBoss(const Answer& answer) {
    qyFriendHandler& friends = *g_Self->kFriendHandler;
    friends.curBossInfo = friends.asToldLast(readAs<FriendBoss>(answer.asked["boss"]));
}

// Order matters in both chains. recallBoss puts the right boss into curBossInfo before the fight
// begins and setOptions reads it; takeBoss stores the boss's new state before settle runs.
const Acks answers = {
    {MSG_ID::WS_FriendsBoss_FightStart_Ack,
     {verified({recallBoss, begins(kFriendBoss), tell(Event_FriendFight_Ack)})}},
    {MSG_ID::WS_FriendsBoss_FightResult_Ack,
     {ungraded({changeShowingHeroes, takeBoss, settle, tell(Event_FriendBossFightResultSyn_Ack)})}},
};

void askForBoss(const Challenge& c) {
    // The id and degree name the boss for the start, and the whole entry travels with them so that
    // the answer does not depend on what is selected by then.
    ask::WS_FriendsBoss_FightStart_Req(c.friendBoss.BossRoleId, c.friendBoss.BossDegree,
                                       toValue(c.friendBoss));
}

const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_FRIENDBOSS, [](const Challenge& c) { return alone(c.friendBoss.BossTid); },
     on<COMBAT_SCENE_FRIENDBOSS>, askForBoss, nowhere},
};

}  // namespace

void qyCombatSystem::startFriendBossBattle(const Value& ready) { start(kFriendBoss, ready); }
