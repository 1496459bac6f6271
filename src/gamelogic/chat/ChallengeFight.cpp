/*
 * Runs fights against another player of the server, in two kinds that share their messages but
 * differ in type, scene and way back. Setting up the line-up sends the start request; its answer
 * begins the battle, and the answer to the result request settles it. The tables at the end of the
 * namespace tie these steps to the message ids and the line-up type.
 */
#include "battle/ECombatType.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/chat/Events.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "protocol/chat/Messages.h"

// A challenge to anybody of this server: somebody met in the chat, or one of the arena's worshipped.
namespace {

using namespace qyGameEvent;

const CombatKind kChat{
    .type = COMBAT_TYPE_CHAT,
    .scene = COMBAT_SCENE_PK_CHAT,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_Common_FightStart_Req,
    .resultRequest = MSG_ID::WS_Common_FightResult_Req,
    .resultFields = {"enemy.PlayerId"},
};
const CombatKind kWorshipped{
    .type = COMBAT_TYPE_ARENACOMMONWOR,
    .scene = COMBAT_SCENE_ARENACOMMONWOR,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_Common_FightStart_Req,
    .resultRequest = MSG_ID::WS_Common_FightResult_Req,
    .resultFields = {"enemy.PlayerId"},
    .wayBack = [] { showArenaWorshipWnd(); },
};
const CombatKinds known = {&kChat, &kWorshipped};

// The kind is taken from the request that was sent last: with arenaCommon set it is kWorshipped,
// otherwise kChat. Both kinds start with the same message, so its id alone couldn't tell them
// apart.
void startChallenge(const Answer& answer) {
    const Value& asked = g_WsMsgHandler->lastCall(MSG_ID::WS_Common_FightStart_Req);
    beginBattle(asked["arenaCommon"].truth() ? kWorshipped : kChat, answer);
}

const Acks answers = {
    {MSG_ID::WS_Common_FightStart_Ack, {verified({startChallenge, tell(Event_ChatFight_Ack)})}},
    {MSG_ID::WS_Common_FightResult_Ack, {graded({changeAndSettle, tell(Event_ChatFightResultSyn_Ack)})}},
};

const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_CHAT, otherPlayer, on<kPlainScene>,
     [](const Challenge& c) { ask::WS_Common_FightStart_Req(c.opponentId()); },
     [](const Challenge& c) {
         // A challenge may come without a way back, and calling an empty one would throw.
         if (c.wayBack) c.wayBack();
     }},
};

}  // namespace

void qyCombatSystem::startChatBattle(const Value& ready) { start(kChat, ready); }
void qyCombatSystem::startArenaCommonBattle(const Value& ready) { start(kWorshipped, ready); }
