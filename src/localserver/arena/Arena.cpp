#include <span>

#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/HeartBeat.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/arena/arenaAnswer.h"
#include "localserver/formation/OtherLineUps.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/ListedPlayer.h"
#include "tables/arena/ArenaSettings.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tables/vip/qyVipTable.h"

namespace {

constexpr std::size_t kOffered = 5, kToSweep = 2;
/// How far up and down the player looks for opponents.
constexpr std::size_t kReach = 8;
constexpr std::size_t kRanked = 30;

// --- who is there

/// Two who stand lower and three higher, as far as there are any; the best first.
std::vector<std::int64_t> drawOpponents(const Request& request) {
    const auto places = arenaPlaces(request.role);
    const auto own = std::ranges::find(places, request.role.game.BaseInfo.PlayerId);
    const std::span above(places.begin(), own), below(std::next(own), places.end());
    const auto higher = std::min(above.size(), kOffered - std::min(below.size(), kToSweep));

    std::vector<std::int64_t> drawn;
    std::mt19937 dice(static_cast<unsigned>(request.test.newSeed()));
    std::ranges::sample(above.last(std::min(above.size(), kReach)), std::back_inserter(drawn),
                        static_cast<std::ptrdiff_t>(higher), dice);
    std::ranges::sample(below.first(std::min(below.size(), kReach)), std::back_inserter(drawn),
                        static_cast<std::ptrdiff_t>(kOffered - higher), dice);
    return drawn;
}

Value opponentCard(const Role& role, const GameData& other) {
    Value lineUp = lineUpOf(other);
    Value card = lineUp["PlayerTipsInfo"];
    card.set("Rank", arenaRankOf(role, other.BaseInfo.PlayerId));
    lineUp.set("PlayerTipsInfo", card);
    return Value::record({{"PlayerFormationInfo", lineUp}});
}

Reply getData(const Request& request) {
    enterArena(request.role);
    return arenaAnswer(request);
}

/// How often others have worshipped a player before this one came.
int likesBefore(std::int64_t playerId) { return static_cast<int>(playerId * 7 % 100); }

/// Whom the player worshipped, a name for every time.
const Note<std::vector<std::int64_t>> kLikes{"ArenaLikes"};

Reply ranking(const Request& request) {
    const Role& role = request.role;
    Value ranked = Value::list();
    auto places = arenaPlaces(role);
    places.resize(std::min(kRanked, places.size()));
    for (const std::int64_t id : places) {
        const GameData* other = findInCast(id);
        Value entry = other ? listedPlayer(*other) : listedPlayer(role);
        entry.set("Rank", arenaRankOf(role, id));
        entry.set("LikeCount", likesBefore(id) + std::ranges::count(kLikes.of(role), id));
        ranked.push(entry);
    }
    return Value::record({{"RankList", ranked}});
}

Reply like(const Request& request) {
    Role& role = request.role;
    ArenaInfo& arena = kArena.of(role);
    const std::int64_t best = request.body["PlayerId"].whole();
    if (arena.ArenaBaseInfo.LikeState != 0 || arenaRankOf(role, best) != 1) return EErrorCode::IllegalRequest;
    arena.ArenaBaseInfo.LikeState = 1;
    kLikes.of(role).push_back(best);
    giveAwards(role, readAwards(kArenaBaseTable["likeAwardList"]));
    return Value::record({{"SelfArenaInfo", toValue(arena)}});
}

// --- every day

Reply buyFights(const Request& request) {
    Role& role = request.role;
    ArenaInfo::Combat& today = kArena.of(role).ArenaCombatInfo;
    if (today.left() > 0) return EErrorCode::IllegalRequest;
    if (today.ResetCount >= g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).arenaResetNum)
        return EErrorCode::NotOffered;
    const Award price{ECommonAwardType::Diamond, 0, arenaResetPrice(today.ResetCount)};
    if (const auto lack = payCosts(role, {price})) return *lack;
    today.CombatCount = 0;
    ++today.ResetCount;
    return Value::record({{"ArenaCombatInfo", toValue(today)}});
}

void beginAnew(Role& role) {
    ArenaInfo& arena = kArena.of(role);
    const bool isFirstDay = arena.ArenaCombatInfo.MaxCombatCount == 0;
    if (!isFirstDay) loseAPlace(role);
    arena.ArenaBaseInfo.LikeState = 0;
    arena.ArenaCombatInfo = {0, kArenaBaseTable["dailyCombatNum"].integer(), 0};
}

/// The settlement's hour in UTC; the client counts down to it.
constexpr std::int64_t kSettledAt = 13 * 3600;
constexpr int kSettlementMail = 2;
/// Older mails would have expired.
constexpr std::int64_t kMostDaysPaid = 30;

/// The last settlement that the player has seen.
struct Settlement {
    std::int64_t Day = 0;
};
BOOST_DESCRIBE_STRUCT(Settlement, (), (Day))
const Note<Settlement> kSettlement{"ArenaSettlement"};

void settle(Role& role) {
    std::int64_t& seen = kSettlement.of(role).Day;
    const std::int64_t last = (serverTime() - kSettledAt) / kSecondsADay;
    const std::int64_t missed = seen == 0 ? 0 : std::min(last - seen, kMostDaysPaid);
    seen = last;
    const auto awards = g_ArenaDailyAwardTable.getRankAwards(kArena.of(role).ArenaBaseInfo.Rank);
    for (std::int64_t day = 0; day < missed && !awards.empty(); ++day)
        sendMail(role, kSettlementMail, awards);
}

const OnNewDay fresh{beginAnew};
const OnHeartBeat settlement{settle};
const RegisterServices services{
    {MSG_ID::WS_Arena_GetData_Req, getData},
    {MSG_ID::WS_Rank_Arena_Req, ranking},
    {MSG_ID::WS_Arena_Like_Req, like},
    {MSG_ID::WS_Arena_Reset_Req, buyFights},
};

}  // namespace

Value arenaAnswer(const Request& request) {
    Role& role = request.role;
    std::vector<std::int64_t>& offered = kArenaLadder.of(role).Offered;
    offered = drawOpponents(request);
    Value opponents = Value::list();
    for (const std::int64_t id : offered) {
        if (const GameData* other = findInCast(id)) opponents.push(opponentCard(role, *other));
    }
    Value answer = toValue(kArena.of(role));
    answer.set("PlayerList", opponents);
    return answer;
}
