/*
 * Sets up friendly fights against another player, reached either from the friends or from the
 * legion. Both line-up modes send the same request and so share one combat kind, one pair of
 * answers and one result. They differ in the scene behind the line-up and in where the player
 * returns to.
 */
#include "battle/ECombatType.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "protocol/friends/Messages.h"

// A friendly fight against a friend or a member of the legion.
namespace {

using namespace qyGameEvent;

const CombatKind kFriendFight{
    .type = COMBAT_TYPE_FRIEND,
    .scene = COMBAT_SCENE_PK_FRIEND,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_Friends_FightStart_Req,
    .resultRequest = MSG_ID::WS_Friends_FightResult_Req,
    .resultFields = {"enemy.PlayerId"},
};
const CombatKinds known = {&kFriendFight};

const Acks answers = {
    {MSG_ID::WS_Friends_FightStart_Ack, {verified({begins(kFriendFight), tell(Event_FriendFight_Ack)})}},
    {MSG_ID::WS_Friends_FightResult_Ack, {graded({changeAndSettle, tell(Event_FriendFightResultSyn_Ack)})}},
};

// The opponent's id is all that is sent; which of the two modes it came from is not.
void askFriend(const Challenge& c) { ask::WS_Friends_FightStart_Req(c.opponentId()); }

// A friend's fight returns through the challenge's own wayBack if it has one, and to the friends
// window otherwise. A legion member's fight always returns to the legion scene.
const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_FRIEND, otherPlayer, on<kPlainScene>, askFriend,
     [](const Challenge& c) { c.wayBack ? c.wayBack() : openFriend(); }},
    {EMBATTLE_TYPE_LEGIONMEM, otherPlayer, on<COMBAT_SCENE_PK_LEGIONMEM>, askFriend,
     [](const Challenge&) { showLegionSceneWnd(); }},
};

}  // namespace

void qyCombatSystem::startFriendBattle(const Value& ready) { start(kFriendFight, ready); }
