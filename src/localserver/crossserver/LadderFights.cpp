/*
 * Handles fights for a place on the ladder, the purchase of more of them, and the start of
 * friendly fights. `start` checks phase, reach, fights left and pause, and sends the wanted place
 * along in the terms. `finish` takes it from there, moves the player with `takePlace` and only
 * then derives the office. The ladder itself is stored with the player, and nothing but a win of
 * theirs changes its order.
 */
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/ServerTime.h"
#include "localserver/Servers.h"
#include "localserver/SetBack.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/ContestFight.h"
#include "protocol/OnceMore.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/CrossServerSettings.h"
#include "tables/rank/qyOfficeTable.h"

// The race up the ladder, and the friendly challenges of those who stand on it.
namespace {

// The values are the numbers of the log texts, going on after those of the score fights: `Beaten`
// is 8.
enum Log { Risen = 7, Beaten };

bool isWithinReach(const Role& role, int rank) {
    const int lastPlace = static_cast<int>(ladderOf(role).size());
    return kContest.of(role).Detail.SelfAchieveInfo.mayAttack(rank, lastPlace);
}

// The setting is in minutes and the server's time in seconds: 10 gives 600.
std::int64_t pause() { return 60 * m_kCrossServerCfg.ladderRace.fightCD; }

// `LadderFightTm` is a moment, not a length of time, so with the clock set back it could lie much
// further ahead than one pause.
const OnSetBack rested{
    [](Role& role) { endPause(kContest.of(role).Detail.SelfBaseInfo.LadderFightTm, pause()); }};

Reply start(const Request& request) {
    const auto& own = enterContest(request.role).Detail.SelfBaseInfo;
    const int rank = request.body["PlayerRank"].integer();
    if (own.FightType != ECrossServerFightType::LadderRace || !isWithinReach(request.role, rank))
        return EErrorCode::IllegalRequest;
    if (own.LadderNum <= 0) return EErrorCode::NoFightsLeft;
    if (own.LadderFightTm > serverTime()) return EErrorCode::CoolingDown;
    // Ranks begin at 1 and the list at 0, so the rank may serve as an index only after
    // `isWithinReach` has accepted it.
    const GameData* opponent = findInCast(ladderOf(request.role)[static_cast<std::size_t>(rank) - 1]);
    // The request names place and player. If they no longer belong together, the ladder has
    // changed since the client saw it. The player's own place has nobody from the cast and ends
    // here too.
    if (!opponent || opponent->BaseInfo.PlayerId != request.body["PlayerId"])
        return EErrorCode::IllegalRequest;
    return startContestFight(request, onLadder(request.role, *opponent),
                             MSG_ID::WS_CrossServer_LadderFightResult_Req,
                             Value::record({{"PlayerRank", rank}}));
}

/// The two change places; who is beaten by a newcomer leaves the ladder.
void takePlace(Role& role, int rank) {
    Contest& contest = kContest.of(role);
    // The first win stores the ladder, and from then on `ladderOf` answers with this list.
    contest.Ladder = ladderOf(role);
    int& own = contest.Detail.SelfAchieveInfo.LadderRank;
    auto& beaten = contest.Ladder[static_cast<std::size_t>(rank) - 1];
    // Has to come before the place is overwritten, or the beaten one's id would be lost. From
    // place 5 to place 3, index 4 gets the beaten id and then index 2 the player's. A newcomer has
    // place 0 and skips this, so the length stays the same.
    if (own > 0) contest.Ladder[static_cast<std::size_t>(own) - 1] = beaten;
    beaten = role.game.BaseInfo.PlayerId;
    own = rank;
}

Reply finish(const Request& request) {
    Role& role = request.role;
    Contest& contest = enterContest(role);
    auto fight = endContestFight(request, EBattleType::CrossServerLadder);
    if (!fight) return EErrorCode::WrongBattleResult;
    auto& own = contest.Detail.SelfBaseInfo;
    own.LadderNum = std::max(own.LadderNum - fight->fightsToday, 0);
    // The pause runs from the end of the fight, whether it was won or lost.
    own.LadderFightTm = serverTime() + pause();

    Value::List names{serverName(kOwnServer), role.game.BaseInfo.RoleName,
                      serverName(serverOf(fight->opponent)), fight->opponent.BaseInfo.RoleName};
    // With the season the ladder may have ended meanwhile.
    const bool isRisen = fight->isWon && own.FightType == ECrossServerFightType::LadderRace;
    const int rank = fight->terms["PlayerRank"].integer();
    if (isRisen) takePlace(role, rank);
    // Follows `takePlace`, as the office depends on the new place, and sets the `NewOfficeId` that
    // the log entry below reads. After a defeat it tells the present standing.
    takeOffice(role, fight->answer);
    if (isRisen) {
        names.push_back(rank);
        names.push_back("0xFFE347");
        names.push_back(g_OfficeTable.getOfficeName(fight->answer["NewOfficeId"].integer()));
    }
    // A win that came too late for the ladder is logged as `Beaten`, as no place was gained.
    logContest(contest.LadderLog, isRisen ? Risen : Beaten, names);
    tellStanding(role, fight->answer);
    return fight->answer;
}

Reply buyFights(const Request& request) {
    auto& own = enterContest(request.role).Detail.SelfBaseInfo;
    const OnceMore more = moreLadderFights(own, request.role.game.BaseInfo.VipLevel);
    // A purchase fills up to the maximum instead of adding to it: with 2 of 5 left it brings 3.
    // With a full count it would bring nothing, so it is refused.
    if (!more.isLeft() || own.LadderNum >= own.LadderMaxNum) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, more.price())) return *lack;
    ++own.LadderResetNum;
    own.LadderNum = own.LadderMaxNum;
    // Entering again works out the price of the next purchase from the raised count.
    return Value::record({{"SelfBaseInfo", toValue(enterContest(request.role).Detail.SelfBaseInfo)}});
}

/// `FriendlyFight.cpp` ends it.
Reply startFriendly(const Request& request) {
    const GameData* opponent = findInCast(request.body["PlayerId"]);
    if (!opponent) return EErrorCode::IllegalRequest;
    // Before the opponent is made, since their strength hangs on the ladder and measure of the
    // present season. Phase, fights left and pause aren't asked for.
    enterContest(request.role);
    return startContestFight(request, onLadder(request.role, *opponent),
                             MSG_ID::WS_CrossServer_CommonFightResult_Req);
}

const RegisterServices<EFuncType::CrossServer> services{
    {MSG_ID::WS_CrossServer_LadderFightStart_Req, start},
    {MSG_ID::WS_CrossServer_LadderFightResult_Req, finish},
    {MSG_ID::WS_CrossServer_LadderNumReset_Req, buyFights},
    {MSG_ID::WS_CrossServer_CommonFightStart_Req, startFriendly},
};

}  // namespace
