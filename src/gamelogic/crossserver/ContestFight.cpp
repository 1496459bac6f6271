/*
 * Describes the battles of the contest between servers and ties their start and result messages to
 * steps. Match and DanRace starts are only kept and told of, and their battles begin through the
 * start methods at the end; the other start answers begin the battle themselves. Results put the
 * new standing into the contest's state, settle the battle and then tell whoever listens. The
 * common challenge is one pair of messages for two kinds, so the request has to tell which of them
 * is meant.
 */
#include "battle/ECombatType.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/Events.h"
#include "gamelogic/combat/FightAnswers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/crossserver/Openers.h"
#include "protocol/crossserver/Messages.h"

// The contests between servers.
namespace {

using namespace qyGameEvent;

void toWarHall() { showCSWarHallWnd(); }
// The request goes out first, but the window doesn't wait for it: it opens with what is known and
// refreshes when the answer's event arrives.
void toLadder() {
    ask::WS_CrossServer_GetData_Req();
    showCSLadderWnd();
}

const CombatKind kMatch{
    .type = COMBAT_TYPE_CSMATCH,
    .scene = COMBAT_SCENE_CSMATCH,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_CrossServer_MatchFightStart_Req,
    .resultRequest = MSG_ID::WS_CrossServer_MatchFightResult_Req,
    .resultFields = {"ready.PlayerBaseInfo.PlayerId", "ready.PlayerBaseInfo.ServerId"},
    .wayBack = toWarHall,
};
const CombatKind kCombat{
    .type = COMBAT_TYPE_CSCOMBAT,
    .scene = COMBAT_SCENE_CSCOMBAT,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_CrossServer_CombatFightStart_Req,
    .resultRequest = MSG_ID::WS_CrossServer_CombatFightResult_Req,
    .resultFields = {"ready.PlayerBaseInfo.PlayerId", "ready.PlayerBaseInfo.ServerId"},
    .wayBack = toWarHall,
};
// Besides the opponent's ids, this kind alone also lists the SeqId of the ready data for its
// result.
const CombatKind kDanRace{
    .type = COMBAT_TYPE_CSDANRACE,
    .scene = COMBAT_SCENE_CSDANRACE,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_CrossServer_DanRaceFightStart_Req,
    .resultRequest = MSG_ID::WS_CrossServer_DanRaceFightResult_Req,
    .resultFields = {"ready.SeqId", "ready.PlayerBaseInfo.PlayerId", "ready.PlayerBaseInfo.ServerId"},
    .wayBack = toWarHall,
};
// Shares its scene with kDanRace, so a change to that scene touches both. The rank is listed under
// the name PlayerRank, since its path ends differently, in LadderRank.
const CombatKind kLadder{
    .type = COMBAT_TYPE_CSLADDER,
    .scene = COMBAT_SCENE_CSDANRACE,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_CrossServer_LadderFightStart_Req,
    .resultRequest = MSG_ID::WS_CrossServer_LadderFightResult_Req,
    .resultFields = {"PlayerRank=ready.PlayerAchieveInfo.LadderRank", "ready.PlayerBaseInfo.PlayerId",
                     "ready.PlayerBaseInfo.ServerId"},
    .wayBack = toLadder,
};
/// A challenge to somebody of the ladder.
const CombatKind kOnLadder{
    .type = COMBAT_TYPE_CSCOMMON,
    .scene = COMBAT_SCENE_CSCOMMON,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_CrossServer_CommonFightStart_Req,
    .resultRequest = MSG_ID::WS_CrossServer_CommonFightResult_Req,
    .resultFields = {"ready.PlayerId", "ready.ServerId"},
    .wayBack = toLadder,
};
// Has the same two messages as kOnLadder and differs in type, scene and way back. The message id
// therefore can't tell the two apart, and startChallenge looks at the request instead.
const CombatKind kWorshipped{
    .type = COMBAT_TYPE_CSCOMMONWOR,
    .scene = COMBAT_SCENE_CSCOMMONWOR,
    .ultimates = CombatKind::Auto,
    .startRequest = MSG_ID::WS_CrossServer_CommonFightStart_Req,
    .resultRequest = MSG_ID::WS_CrossServer_CommonFightResult_Req,
    .resultFields = {"ready.PlayerId", "ready.ServerId"},
    .wayBack = [] { showCSWorshipWnd(); },
};
// Keeps addresses, so the kinds must live as long as this list does, as constants at namespace
// scope do.
const CombatKinds known = {&kMatch, &kCombat, &kDanRace, &kLadder, &kOnLadder, &kWorshipped};

// --- starts -----------------------------------------------------------------------------------------------

/// The match window shows both players before it begins the battle.
void keepForMatch(const Answer& answer) { g_Self->kCrossServerHandler->matchFightData = answer.msg; }
// Guards the event, not the data: a start that arrives during a battle is still kept by
// keepForMatch, but no window hears of it.
AckStep tellOutsideBattles(GameEvent event) {
    return onlyIf([](const Answer&) { return g_CombatSystem && !g_CombatSystem->isFighting(); },
                  {tell(event)});
}

// Reads the kind from the request sent last, as both kinds share this answer. Kind 1, which the
// ladder's player window sends, gives kOnLadder; any other number gives kWorshipped.
void startChallenge(const Answer& answer) {
    const Value& asked = g_WsMsgHandler->lastCall(MSG_ID::WS_CrossServer_CommonFightStart_Req);
    beginBattle(asked["kind"].integer() == 1 ? kOnLadder : kWorshipped, answer);
}

// The order of the steps matters: keepForMatch has to store the message before the event makes a
// listener look for it.
const Acks starts = {
    {MSG_ID::WS_CrossServer_MatchFightStart_Ack, {keepForMatch, tellOutsideBattles(Event_CSMatchStart_Ack)}},
    {MSG_ID::WS_CrossServer_DanRaceFightStart_Ack,
     {keepForMatch, tellOutsideBattles(Event_CSDanRaceStart_Ack)}},
    {MSG_ID::WS_CrossServer_CombatFightStart_Ack,
     {verified({begins(kCombat), tell(Event_CSFightStart_Ack)})}},
    {MSG_ID::WS_CrossServer_LadderFightStart_Ack,
     {verified({begins(kLadder), tell(Event_CSFightStart_Ack)})}},
    {MSG_ID::WS_CrossServer_CommonFightStart_Ack, {verified({startChallenge, tell(Event_CSFightStart_Ack)})}},
};

// --- results ----------------------------------------------------------------------------------------------

void takeContest(const Answer& answer) {
    g_Self->kCrossServerHandler->updateSelfDetail(answer.data["CrossServerSelfDetail"]);
}
/// The ladder tells more of it when the player is back.
void announceNewPlace(const Answer&) {
    // Has to run after settleContest, which puts in the new detail that is read here.
    // CrossServerAnswers.cpp calls rememberStanding before the result request goes out, while the
    // old detail is still in place. The ladder window takes showResult out again when it
    // refreshes.
    qyCrossServerHandler& contest = *g_Self->kCrossServerHandler;
    contest.showResult = ECSResult::Ladder;
    tellRank(contest.oldLadderRank, contest.detail().SelfAchieveInfo.LadderRank);
}
void tellScore(const Answer& answer) {
    constexpr int kGained = 10047, kLost = 10048, kSame = 10049;
    const int score = answer.data["Score"].integer();
    // The sign chooses the sentence and the number goes in without it: -12 gives kLost with 12,
    // and 0 gives kSame with 0.
    const int text = score > 0 ? kGained : score < 0 ? kLost : kSame;
    g_CombatSystem->combatData->outcome = formatText(text, std::abs(score));
}
// State comes before news: takeContest stands ahead of the first event, and the office data is
// stored before Event_Office_Ack, so that listeners read the new values.
const AckStep settleContest =
    graded({takeContest, changeAndSettle, keepStatistics, tell(Event_ArenaFightResultSyn_Ack),
            storeEach({"OfficeBaseInfo", "CrossServerBaseInfo"}), tell(Event_Office_Ack)});
// Adds the line about the score for Match and Combat; DanRace and Ladder results settle without
// it.
const AckStep settleForScore = graded({settleContest, tellScore});

// The common challenge has the short list: it neither takes a new standing nor stores office data,
// so it leaves those parts of the contest alone.
const Acks results = {
    {MSG_ID::WS_CrossServer_MatchFightResult_Ack, {settleForScore}},
    {MSG_ID::WS_CrossServer_CombatFightResult_Ack, {settleForScore}},
    {MSG_ID::WS_CrossServer_DanRaceFightResult_Ack, {settleContest}},
    {MSG_ID::WS_CrossServer_LadderFightResult_Ack, {graded({settleContest, announceNewPlace})}},
    {MSG_ID::WS_CrossServer_CommonFightResult_Ack,
     {graded({changeAndSettle, tell(Event_ArenaFightResultSyn_Ack)})}},
};

}  // namespace

// For callers that hold the ready data themselves. For Match and DanRace, keepForMatch has left
// the start message in matchFightData.
void qyCombatSystem::startCSMatchBattle(const Value& ready) { start(kMatch, ready); }
void qyCombatSystem::startCSCombatBattle(const Value& ready) { start(kCombat, ready); }
void qyCombatSystem::startCSDanRaceBattle(const Value& ready) { start(kDanRace, ready); }
void qyCombatSystem::startCSLadderBattle(const Value& ready) { start(kLadder, ready); }
// Follows the same rule as startChallenge, so a new mode has to be added in both places.
void qyCombatSystem::startCSCommonBattle(const Value& ready, int mode) {
    start(mode == 1 ? kOnLadder : kWorshipped, ready);
}
