/*
 * Takes an arena fight from the server's start answer to its settlement. The start answer stores
 * the player's standing and keeps the rank as oldRank; the result answer stores the new standing,
 * and settleArena compares the two to tell the rank change and choose the outcome text. The tables
 * at the end tie these steps to their messages, and the arena's line-up mode to its start request.
 */
#include "base/text/qyLanguage.h"
#include "battle/ECombatType.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "protocol/arena/Messages.h"

// The arena.
namespace {

using namespace qyGameEvent;

const CombatKind kArena{
    .type = COMBAT_TYPE_ARENA,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_Arena_FightStart_Req,
    .resultRequest = MSG_ID::WS_Arena_FightResult_Req,
    .resultFields = {"enemy.PlayerId"},
};
const CombatKinds known = {&kArena};

void takeStart(const Answer& answer) {
    qyArenaHandler& arena = *g_Self->kArenaHandler;
    arena.updateArenaBaseInfoData(answer.data["ArenaBaseInfo"]);
    arena.updateArenaCombatInfoData(answer.data["ArenaCombatInfo"]);
    // Keeps the rank from before the fight, which settleArena and the rank-up window compare with
    // the new one later.
    if (arena.ArenaBaseInfo) arena.oldRank = arena.ArenaBaseInfo->Rank;
}

void takeResult(const Answer& answer) {
    qyArenaHandler& arena = *g_Self->kArenaHandler;
    arena.IsBestRank = answer.data["IsBestRank"].integer();
    arena.updateAwardListData(answer.data["AwardList"]);
    arena.updateArenaInfoData(answer.data["ArenaInfo"]);
}

// Listed after takeResult, because it compares the standing from that answer with oldRank. Should
// several awards be of type Arena, the last one's count stays in awardRank.
void settleArena(const Answer& answer) {
    changeAndSettle(answer);
    for (const Award& gain : readAwards(g_CombatSystem->combatData->awardList))
        if (gain.awardType == ECommonAwardType::Arena)
            g_CombatSystem->combatData->awardRank = gain.awardCount;
    const qyArenaHandler& arena = *g_Self->kArenaHandler;
    if (!arena.ArenaBaseInfo) return;
    tellRank(arena.oldRank, arena.ArenaBaseInfo->Rank);
    // Somebody else may have taken the opponent's place meanwhile.
    constexpr int kOpponentIsLower = 25001;
    qyCombatData& combat = *g_CombatSystem->combatData;
    // A win that leaves the rank as it was, say 40 before and 40 after, gets this text as its
    // outcome.
    if (combat.result >= EBattleResult::Win1 && arena.ArenaBaseInfo->Rank == arena.oldRank)
        combat.outcome = getStringTable(kOpponentIsLower);
}

const Acks answers = {
    {MSG_ID::WS_Arena_FightStart_Ack,
     {verified({takeStart, begins(kArena), tell(Event_Update_Arena), tell(Event_ArenaFight_Ack)})}},
    {MSG_ID::WS_Arena_FightResult_Ack,
     {graded({takeResult, settleArena, keepStatistics, tell(Event_Update_Arena),
              tell(Event_ArenaFightResultSyn_Ack)})}},
};

const EmbattleModes lineUps = {
    {EMBATTLE_TYPE_ARENA, otherPlayer, on<COMBAT_SCENE_ARENA>,
     [](const Challenge& c) { ask::WS_Arena_FightStart_Req(c.opponentId()); },
     [](const Challenge&) { showArenaWnd(); }},
};

}  // namespace

void qyCombatSystem::startArenaBattle(const Value& ready) { start(kArena, ready); }
