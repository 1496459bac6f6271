/*
 * Answers the requests that only look at the contest, and the daily worship. Each handler enters
 * the contest before it reads, since a new season or phase changes what there is to tell. The
 * lists are built from `ladderOf` at each request, with the cast shown through `onLadder` and
 * `contestant`, and the player through `self`.
 */
#include <numeric>

#include "localserver/Cast.h"
#include "localserver/Gains.h"
#include "localserver/Servers.h"
#include "localserver/Services.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/Season.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/CrossServerSettings.h"

// What the contest tells: the player's standing, the ladder, the best of now and before, the logs.
namespace {

constexpr int kBestTold = 10;
constexpr std::size_t kPodium = 3;

Value self(const Role& role) {
    const Contest& contest = kContest.of(role);
    Value entry = Value::record({{"Rank", contest.Detail.SelfAchieveInfo.LadderRank},
                                 {"PlayerBaseInfo", listedPlayer(role).set("ServerId", kOwnServer)},
                                 {"PlayerAchieveInfo", toValue(contest.Detail.SelfAchieveInfo)}});
    // Just the heroes are taken from `contestant`: its fights are made up and meant for the cast,
    // while the player's real achievements are told above.
    return entry.set("PlayerHeroList", toValue(contestant(role.game).PlayerHeroList));
}

Value places(const Role& role, int count) {
    Value entries = Value::list();
    // The rank is counted from the entries made so far: with two in the list the next one is
    // third.
    for (const ToldId& id : ladderOf(role)) {
        if (static_cast<int>(entries.size()) == count) break;
        const int rank = static_cast<int>(entries.size()) + 1;
        const GameData* other = findInCast(id);
        // The player isn't found among the cast, so an id without a match is their own entry.
        entries.push(other ? toValue(contestant(onLadder(role, *other), rank)) : self(role));
    }
    return entries;
}

Value ladderList(const Role& role) {
    return Value::record({{"LadderList", places(role, std::numeric_limits<int>::max())}});
}

Value rankInfo(const Role& role) {
    // In season 4 the list has three entries, 1, 2 and 3. In season 1 or before any it is empty;
    // without the limit of 0 a negative count would turn into a huge size.
    Value::List seasons(static_cast<std::size_t>(std::max(presentSeason().number - 1, 0)));
    std::iota(seasons.begin(), seasons.end(), 1);
    return Value::record({{"RankList", places(role, kBestTold)},
                          {"WorshipCount", kContest.of(role).WorshipsToday},
                          {"HistoryIdList", seasons}});
}

Reply tellAll(const Request& request) {
    Value answer;
    // Goes first because it enters the contest, and both lists below read what that leaves.
    tellStanding(request.role, answer);
    answer.set("CrossServerRankInfo", rankInfo(request.role));
    answer.set("CrossServerLadderList", ladderList(request.role));
    return answer;
}

Reply tellDetail(const Request& request) { return toValue(enterContest(request.role).Detail); }

Reply tellLadder(const Request& request) {
    // Called for its effect: a new season empties the ladder that is told next.
    enterContest(request.role);
    return ladderList(request.role);
}

Reply tellBest(const Request& request) {
    enterContest(request.role);
    return rankInfo(request.role);
}

/// Three of the strongest take turns.
Reply tellSeasonBefore(const Request& request) {
    const int season = request.body["HistoryId"].integer();
    // Only seasons before the present one can be asked for, the same that `rankInfo` lists.
    if (season < 1 || season >= presentSeason().number) return EErrorCode::IllegalRequest;
    Value best = Value::list();
    // Of the first ten of the cast abroad, the start moves with the season: season 1 begins at
    // index 1, season 6 at 6, and season 7 at 0 again. So the last index is at most 6 + 2 = 8. The
    // same season tells the same three as long as the cast keeps its order.
    const std::size_t first = static_cast<std::size_t>(season) % (kBestTold - kPodium);
    // Their strength is that of their place on the ladder now, while rank and office follow the
    // place on the podium.
    for (std::size_t place = 0; place < kPodium && first + place < castAbroad().size(); ++place)
        best.push(toValue(
            contestant(onLadder(request.role, castAbroad()[first + place]), static_cast<int>(place) + 1)));
    return Value::record({{"HistoryRankList", best}});
}

Reply tellLog(const Request& request) {
    const Contest& contest = enterContest(request.role);
    // Any other type is answered with the log of matches and races.
    const bool ofLadder = readAs<ECrossServerLogType>(request.body["LogType"]) == ECrossServerLogType::Ladder;
    return Value::record({{"LogList", toValue(ofLadder ? contest.LadderLog : contest.RaceLog)}});
}

Reply worship(const Request& request) {
    Contest& contest = enterContest(request.role);
    // Once a day, and only for whoever leads the ladder at this moment. An id from a list that was
    // told before the lead changed is refused.
    if (contest.WorshipsToday > 0 || ladderOf(request.role).front() != request.body["PlayerId"])
        return EErrorCode::IllegalRequest;
    // Counted before the answer is put together, so that it already tells of this one.
    // `startDayOf` sets it back to 0.
    ++contest.WorshipsToday;
    giveAwards(request.role, m_kCrossServerCfg.worshipAwardList);
    return Value::record({{"CrossServerBaseInfo", toValue(contestSeason(request.role))}});
}

const RegisterServices<EFuncType::CrossServer> services{
    {MSG_ID::WS_CrossServer_GetData_Req, tellAll},
    {MSG_ID::WS_CrossServer_GetSelfDetail_Req, tellDetail},
    {MSG_ID::WS_CrossServer_GetLadderList_Req, tellLadder},
    {MSG_ID::WS_CrossServer_GetRankInfo_Req, tellBest},
    {MSG_ID::WS_CrossServer_HistoryRankInfo_Req, tellSeasonBefore},
    {MSG_ID::WS_CrossServer_GetLogData_Req, tellLog},
    {MSG_ID::WS_CrossServer_Worship_Req, worship},
};

}  // namespace
