/*
 * Runs matches and challenges, whose results move the score, and the race for the next grade that
 * opens once the score suffices. Each start checks the stored phase, so only matches and
 * challenges or only race fights can begin at a time. `settleScore` opens a race by filling
 * `DanRaceList`, the race fights fill in its results, and `endRace` closes it on confirmation or
 * at the season's end. Fights are first settled in `endContestFight`; after that come the counters
 * and last `tellStanding`, which stores the new phase.
 */
#include "localserver/Costs.h"
#include "localserver/ServerTime.h"
#include "localserver/Servers.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/ContestFight.h"
#include "protocol/OnceMore.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/CrossServerSettings.h"
#include "tables/crossserver/qyDanGradingTable.h"

// Matches and challenges, which move the score, and the race for the next grade that it leads to.
namespace {

using enum ECrossServerFightType;
using Race = std::vector<ECrossServerDanRaceState>;

// Three of these five decide a race, see `phaseOf`.
constexpr std::size_t kRaceFights = 5, kOffered = 4;

// The order is fixed, as the values are the numbers of the log texts, 1 to 6. The ladder's begin
// at 7.
enum Log { Won = 1, Lost, RaceFightWon, RaceFightLost, Promoted, NotPromoted };

std::string nameOf(int grade) { return g_DanGradingTable.getOrEmpty(grade).name; }

/// Nobody falls out of a grade. Answers by how much the score has changed.
int moveScore(CrossServerDetail::Achievements& own, int by) {
    const int before = own.Score;
    // With a grade that begins at 100, a score of 105 and a loss of 10, the score stops at 100 and
    // the answer is -5, not -10.
    own.Score = std::max(own.Score + by, g_DanGradingTable.getOrEmpty(own.DanGrading).score);
    return own.Score - before;
}

Reply settleScore(const Request& request, ContestFight& fight) {
    Contest& contest = kContest.of(request.role);
    auto& own = contest.Detail.SelfAchieveInfo;
    const int moved =
        moveScore(own, fight.isWon ? m_kCrossServerCfg.score.matchWin : m_kCrossServerCfg.score.matchFail);
    // There is no record above the highest grade, so the score goes on there without a race.
    const qyDanGradingRecord* next = g_DanGradingTable.getRecord(own.DanGrading + 1);
    // Five open fights make `phaseOf` answer `DanRace`, which `tellStanding` below stores. Matches
    // and challenges are closed from then until the race is over.
    if (next && own.Score >= next->score)
        contest.Detail.SelfBaseInfo.DanRaceList = Race(kRaceFights, ECrossServerDanRaceState::None);

    logContest(contest.RaceLog, fight.isWon ? Won : Lost,
               {serverName(serverOf(fight.opponent)), fight.opponent.BaseInfo.RoleName, std::abs(moved)});
    // The change, not the new score, which is part of the standing.
    fight.answer.set("Score", moved);
    tellStanding(request.role, fight.answer);
    return fight.answer;
}

// --- matches ----------------------------------------------------------------------------------------------

Reply startMatch(const Request& request) {
    const auto& own = enterContest(request.role).Detail.SelfBaseInfo;
    if (own.FightType != Match) return EErrorCode::IllegalRequest;
    if (own.MatchNum <= 0) return EErrorCode::NoFightsLeft;
    // Started again after being left, a match has the same opponent, as `nextOpponent` keeps them
    // until the fight is over.
    return startContestFight(request, nextOpponent(request), MSG_ID::WS_CrossServer_MatchFightResult_Req);
}

Reply finishMatch(const Request& request) {
    auto& own = enterContest(request.role).Detail.SelfBaseInfo;
    auto fight = endContestFight(request, EBattleType::CrossServerMatch);
    if (!fight) return EErrorCode::WrongBattleResult;
    // A match begun before the last refresh takes nothing from the new day's count.
    own.MatchNum = std::max(own.MatchNum - fight->fightsToday, 0);
    // Starts the clock only if it stands still. A further match while it is running doesn't put
    // off the next recovery.
    if (own.MatchRecoverTm == 0 && own.MatchNum < own.MatchMaxNum)
        own.MatchRecoverTm = serverTime() + 60 * m_kCrossServerCfg.match.recoverCD;
    return settleScore(request, *fight);
}

// --- challenges -------------------------------------------------------------------------------------------

Reply offerOpponents(const Request& request) {
    Contest& contest = enterContest(request.role);
    const auto& own = contest.Detail.SelfBaseInfo;
    if (own.FightType != Match) return EErrorCode::IllegalRequest;
    if (own.challengesLeft() == 0) return EErrorCode::NoFightsLeft;
    // Each request draws anew and replaces the last offer, and only those in it can be challenged.
    contest.Offered = drawOpponents(request, kOffered);
    Value players = Value::list();
    for (const Contest::Opponent& each : contest.Offered)
        players.push(toValue(contestant(rivalOf(each), ladderRankOf(request.role, each.PlayerId))));
    return Value::record({{"PlayerList", players}});
}

Reply startChallenge(const Request& request) {
    const Contest& contest = enterContest(request.role);
    const auto& own = contest.Detail.SelfBaseInfo;
    // Searching the offer also brings back the fight value they were shown with, so it needn't
    // come from the client.
    const auto chosen =
        std::ranges::find(contest.Offered, ToldId(request.body["PlayerId"]), &Contest::Opponent::PlayerId);
    if (own.FightType != Match || chosen == contest.Offered.end()) return EErrorCode::IllegalRequest;
    if (own.challengesLeft() == 0) return EErrorCode::NoFightsLeft;
    return startContestFight(request, rivalOf(*chosen), MSG_ID::WS_CrossServer_CombatFightResult_Req);
}

Reply finishChallenge(const Request& request) {
    Contest& contest = enterContest(request.role);
    auto fight = endContestFight(request, EBattleType::CrossServerCombat);
    if (!fight) return EErrorCode::WrongBattleResult;
    // Counts up towards `CombatMaxNum`, where `MatchNum` counts down.
    contest.Detail.SelfBaseInfo.CombatNum += fight->fightsToday;
    // An offer serves one finished fight, won or lost; the next challenge needs a new one.
    contest.Offered.clear();
    return settleScore(request, *fight);
}

Reply buyChallenge(const Request& request) {
    auto& own = enterContest(request.role).Detail.SelfBaseInfo;
    const OnceMore more = moreChallenges(own, request.role.game.BaseInfo.VipLevel);
    if (!more.isLeft()) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, more.price())) return *lack;
    ++own.CombatBuyNum;
    // The maximum rises while the fought ones stay as they are. `startDayOf` takes the difference
    // of the two as what is left.
    ++own.CombatMaxNum;
    return Value::record({{"SelfBaseInfo", toValue(enterContest(request.role).Detail.SelfBaseInfo)}});
}

// --- the race for the next grade --------------------------------------------------------------------------

Reply startRaceFight(const Request& request) {
    const auto& own = enterContest(request.role).Detail.SelfBaseInfo;
    const int fight = request.body["SeqId"].integer();
    // The fights go in order, one number after the other. The number is kept in the terms so that
    // the result lands in its own place.
    if (own.FightType != DanRace || fight != own.nextRaceFight()) return EErrorCode::IllegalRequest;
    return startContestFight(request, nextOpponent(request), MSG_ID::WS_CrossServer_DanRaceFightResult_Req,
                             Value::record({{"SeqId", fight}}));
}

Reply finishRaceFight(const Request& request) {
    Contest& contest = enterContest(request.role);
    auto fight = endContestFight(request, EBattleType::CrossServerDanRace);
    if (!fight) return EErrorCode::WrongBattleResult;
    Race& race = contest.Detail.SelfBaseInfo.DanRaceList;
    const auto number = static_cast<std::size_t>(fight->terms["SeqId"].integer());
    // The season's last days may have ended the race meanwhile.
    if (number <= race.size())
        race[number - 1] = fight->isWon ? ECrossServerDanRaceState::Win : ECrossServerDanRaceState::Fail;
    logContest(contest.RaceLog, fight->isWon ? RaceFightWon : RaceFightLost,
               {nameOf(contest.Detail.SelfAchieveInfo.DanGrading + 1), fight->terms["SeqId"],
                serverName(serverOf(fight->opponent)), fight->opponent.BaseInfo.RoleName});
    // Works out the phase again, so the third win or defeat is told as a decided race at once.
    tellStanding(request.role, fight->answer);
    return fight->answer;
}

/// Answers by how much the score has changed.
int endRace(Contest& contest, bool isWon) {
    auto& [base, own] = contest.Detail;
    // Read before the grade goes up, or a promotion would be logged with the name of the grade
    // after it.
    const std::string wanted = nameOf(own.DanGrading + 1);
    base.DanRaceList.clear();
    // Comes before the score moves, so that the lower limit is already that of the new grade.
    if (isWon) ++own.DanGrading;
    const int moved = moveScore(
        own, isWon ? m_kCrossServerCfg.score.danGradingWin : m_kCrossServerCfg.score.danGradingFail);
    logContest(contest.RaceLog, isWon ? Promoted : NotPromoted, {wanted, std::abs(moved)});
    return moved;
}

Reply confirmRace(const Request& request) {
    Contest& contest = enterContest(request.role);
    const ECrossServerFightType phase = contest.Detail.SelfBaseInfo.FightType;
    // Until this request a decided race keeps its phase, and neither a match nor a ladder fight
    // can start.
    if (phase != DanRaceSuccess && phase != DanRaceFail) return EErrorCode::IllegalRequest;
    Value answer = Value::record({{"Score", endRace(contest, phase == DanRaceSuccess)}});
    // Needs the new grade, so it follows `endRace`. After a defeat the grade is the same and just
    // the present office is told.
    takeOffice(request.role, answer);
    tellStanding(request.role, answer);
    return answer;
}

/// A race that was won counts, also where the player hasn't looked at it.
const OnContestOver promoted{"promotion", [](Role& role, std::vector<Award>& left) {
                                 Contest& contest = kContest.of(role);
                                 // Goes by the phase as last stored, since `beginSeason` calls
                                 // this before it is worked out again. A lost or undecided race
                                 // changes nothing here; its list is cleared with the new season.
                                 if (contest.Detail.SelfBaseInfo.FightType != DanRaceSuccess) return;
                                 endRace(contest, true);
                                 Value untold;
                                 // The awards are added to what the season leaves behind instead
                                 // of being given here, hence `reachOffice` and not `takeOffice`.
                                 std::ranges::copy(reachOffice(role, untold), std::back_inserter(left));
                             }};

const RegisterServices<EFuncType::CrossServer> services{
    {MSG_ID::WS_CrossServer_MatchFightStart_Req, startMatch},
    {MSG_ID::WS_CrossServer_MatchFightResult_Req, finishMatch},
    {MSG_ID::WS_CrossServer_CombatPlayerList_Req, offerOpponents},
    {MSG_ID::WS_CrossServer_CombatFightStart_Req, startChallenge},
    {MSG_ID::WS_CrossServer_CombatFightResult_Req, finishChallenge},
    {MSG_ID::WS_CrossServer_CombatBuy_Req, buyChallenge},
    {MSG_ID::WS_CrossServer_DanRaceFightStart_Req, startRaceFight},
    {MSG_ID::WS_CrossServer_DanRaceFightResult_Req, finishRaceFight},
    {MSG_ID::WS_CrossServer_DanRaceConfirm_Req, confirmRace},
};

}  // namespace
