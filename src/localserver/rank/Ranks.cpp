/*
 * Answers what the client asks about rankings, by merging the player, the other people of the
 * server and the cast into one order. The standings noted with a role keep since when each value
 * has been held, and are renewed after served requests and around the change of day. At the end of
 * a day the values are kept as results under a name made from the ranking's type, and the same
 * name finds them when that day is told. What one player shows to the others goes out as pages,
 * which the hero ranking and the extra column read back.
 */
#include "protocol/records/Ranks.h"

#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "localserver/legion/LegionList.h"
#include "localserver/ownNumber.h"
#include "localserver/rank/DayResults.h"
#include "localserver/rank/ListedPlayer.h"
#include "localserver/rank/Ranking.h"
#include "protocol/rank/Messages.h"

namespace {

/// Whom a ranking names, besides the player.
constexpr std::size_t kMostTold = 100;

/// How far the player has come in a ranking, and since when.
struct RankStanding {
    ERankType Type{};
    double Reached = 0;
    // Belongs to exactly the value in Reached. A change in either direction starts it anew.
    std::int64_t Since = 0;
};
BOOST_DESCRIBE_STRUCT(RankStanding, (), (Type, Reached, Since))
const Note<std::vector<RankStanding>> kStandings{"RankStandings"};

// Pairs the value as it is now with the noted time, if the note still has that value. With a note
// of 500 since 1000, a present 500 gives {500, 1000}, while 520 or a missing note gives the time
// of this call. It writes nothing, so noteStandings has to follow for the time to last.
Reached reachedBy(const Role& role, const Ranking& ranking) {
    const auto& noted = kStandings.of(role);
    const auto standing = std::ranges::find(noted, ranking.type, &RankStanding::Type);
    const double now = ranking.own(role);
    return {now, standing != noted.end() && standing->Reached == now ? standing->Since : serverTime()};
}

/// Whoever gets somewhere is there from that request on, not from when somebody looks.
void noteStandings(Role& role) {
    for (const Ranking* ranking : Rankings::all()) {
        const Reached now = reachedBy(role, *ranking);
        const auto& noted = std::as_const(kStandings).of(std::as_const(role));
        const auto standing = std::ranges::find(noted, ranking->type, &RankStanding::Type);
        // An unchanged value keeps its note and so its time. A type without a note gets one even
        // for 0.
        if (standing != noted.end() && standing->Reached == now.Value) continue;
        entryOf(kStandings.of(role), &RankStanding::Type, ranking->type) = {ranking->type, now.Value,
                                                                            now.Since};
    }
}

/// The others reached theirs in the weeks before the server's players came.
std::int64_t sinceWhen(const GameData& other) {
    // The time depends on the id alone, so each of the cast keeps the same one on every call. The
    // product is taken before the remainder: with 86400 seconds a day, number 100 gives 9999100 %
    // 1728000 = 1359100 seconds after kBegin.
    constexpr std::int64_t kBegin = 1764550800, kMostDays = 20, kStep = 99991;
    return kBegin + ownNumber(other.BaseInfo.PlayerId) * kStep % (kMostDays * kSecondsADay);
}

// The key under which results are kept, such as "Rank3" for the type of value 3. Another number
// for a type would part it from the results it already has.
std::string nameOf(ERankType type) { return fmt::format("Rank{}", static_cast<int>(type)); }
std::string nameOf(const Ranking& ranking) { return nameOf(ranking.type); }
std::string extraOf(const Ranking& ranking) { return nameOf(ranking) + "Extra"; }

// The day reaches only peopleAt. The cast is counted from its data as it stands, whichever day is
// asked for.
std::vector<Place> placesAt(std::int64_t day, const Role& role, const Ranking& ranking) {
    return rankedWith(peopleAt(day, role, nameOf(ranking), reachedBy(role, ranking)), cast(),
                      [&](const GameData& other) { return Reached{ranking.other(other), sinceWhen(other)}; });
}

// The player's own extra is counted afresh, that of other people comes from the page they showed.
// A ranking that sets extraOfOwn must set extraOfOther too, because only the first is tested.
double extraOf(const Place& place, const Role& role, const Ranking& ranking) {
    if (!ranking.extraOfOwn) return static_cast<double>(place.reached.Since);
    if (place.cast) return ranking.extraOfOther(*place.cast);
    const bool isOwn = place.playerId == role.game.BaseInfo.PlayerId;
    return isOwn ? ranking.extraOfOwn(role) : role.server->shownBy(place.playerId, extraOf(ranking)).number();
}

Reply commonRanking(const Request& request) {
    const Value ranking = tellRanking(request.role, readAs<ERankType>(request.body["RankType"]), serverDay());
    // A type without a ranking comes back as nothing and becomes a refusal here.
    return ranking.isNothing() ? Reply(EErrorCode::IllegalRequest) : Reply(ranking);
}

// Among equals the first in the list stays: of 300, 500 and 500 it is the second hero. Without
// heroes the answer is nothing, which heroRanking drops.
Value bestHero(const GameData& player) {
    const HeroEntry* best = nullptr;
    for (const HeroEntry& hero : player.HeroList)
        if (!best || hero.HeroBaseInfo.FV > best->HeroBaseInfo.FV) best = &hero;
    return best ? toValue(*best) : Value();
}

constexpr const char* kBestHero = "BestHero";

double strengthOf(const Value& hero) { return hero["HeroBaseInfo"]["FV"].number(); }

Reply heroRanking(const Request& request) {
    const ToldId ownId = request.role.game.BaseInfo.PlayerId;
    std::vector<std::pair<ToldId, Value>> heroes = request.players.shown(kBestHero);
    // The player's own page may be older than the role, so it gives way to the hero counted now.
    // Keeping both would list the player twice.
    std::erase_if(heroes, [ownId](const auto& shown) { return shown.first == ownId; });
    heroes.emplace_back(ownId, bestHero(request.role.game));
    for (const GameData& other : cast()) heroes.emplace_back(other.BaseInfo.PlayerId, bestHero(other));
    std::erase_if(heroes, [](const auto& entry) { return entry.second.isNothing(); });
    // Strongest first through the negated strength, then the lower id: 900 of player 7, 900 of
    // player 3 and 1000 of player 9 come out as 9, 3, 7.
    std::ranges::sort(heroes, {},
                      [](const auto& entry) { return std::pair(-strengthOf(entry.second), entry.first); });
    // The minimum matters, as resize would otherwise fill a short list up with empty entries.
    heroes.resize(std::min(heroes.size(), kMostTold));
    // Each rank is the size of the list before its row is pushed, plus one.
    Value ranked = Value::list();
    for (const auto& [playerId, hero] : heroes)
        ranked.push(Value::record({{"Rank", ranked.size() + 1},
                                   {"RankValue", strengthOf(hero)},
                                   {"HeroDetail", hero},
                                   {"PlayerBaseInfo", listedPlayer(request.role, playerId)}}));
    return Value::record({{"RankList", ranked}});
}

Reply rankLegions(const Request& request) {
    return Value::record({{"RankList", toValue(listLegions(request.role))}});
}

// Notes come first, so that a value that has just changed is kept with its noted time. Turn::First
// does this before hooks of later turns can change what is counted.
const OnDayOver evening{[](Role& role) {
                            noteStandings(role);
                            for (const Ranking* ranking : Rankings::all())
                                keepResult(role, nameOf(*ranking), reachedBy(role, *ranking));
                        },
                        Turn::First};
// Last, so that what the other hooks of the morning change is already in the values.
const OnNewDay morning{noteStandings, Turn::Last};
const OnServed reached{[](const Role&, Role& role, const Value&) { noteStandings(role); }};
// The keys must be the ones that heroRanking and extraOf look up.
const OnShown shown{[](const Role& role, Value& pages) {
    pages.set(kBestHero, bestHero(role.game));
    for (const Ranking* ranking : Rankings::all()) {
        showResult(role, nameOf(*ranking), reachedBy(role, *ranking), pages);
        if (ranking->extraOfOwn) pages.set(extraOf(*ranking), ranking->extraOfOwn(role));
    }
}};
const RegisterServices<EFuncType::Rank> services{
    {MSG_ID::WS_Rank_Comm_Req, commonRanking},
    {MSG_ID::WS_Rank_GetData_Req, commonRanking},
    {MSG_ID::WS_Rank_Hero_Req, heroRanking},
    {MSG_ID::WS_Rank_Legion_Req, rankLegions},
};

const Rankings players{
    {ERankType::FV, [](const Role& role) { return role.game.Formation.FV; },
     [](const GameData& other) { return other.Formation.FV; },
     [](const Role& role) { return static_cast<double>(role.game.HeroList.size()); },
     [](const GameData& other) {  // whose games hold only the heroes who fight
         // Half the level makes up for the heroes who aren't listed: 6 heroes at level 80 count as
         // 46.
         return static_cast<double>(other.HeroList.size()) + other.BaseInfo.Level / 2;
     }},
    {ERankType::Level, [](const Role& role) { return static_cast<double>(role.level()); },
     [](const GameData& other) { return static_cast<double>(other.BaseInfo.Level); }},
};

}  // namespace

void raiseRanking(Role& role, ERankType type, std::int64_t day, Reached more) {
    raiseResults(role, nameOf(type), day, more);
}

Value tellRanking(const Role& role, ERankType type, std::int64_t day) {
    const auto& rankings = Rankings::all();
    const auto found =
        std::ranges::find_if(rankings, [type](const auto* each) { return each->type == type; });
    if (found == rankings.end()) return {};
    const Ranking& ranking = **found;

    // Built twice, for the day and for the one before it, since the change of rank is the
    // difference of the two.
    const std::vector<Place> places = placesAt(day, role, ranking);
    std::map<ToldId, int> before;
    for (const Place& place : placesAt(day - 1, role, ranking))
        before.emplace(place.playerId, static_cast<int>(before.size()) + 1);
    Value list = Value::list(), answer = Value::record();
    // Goes on past the last row that is told, because the player may stand further down. At rank
    // 250 the list has 100 rows and SelfRankInfo still says 250.
    for (int rank = 1; const Place& place : places) {
        const bool isTold = list.size() < kMostTold, isOwn = place.playerId == role.game.BaseInfo.PlayerId;
        if (isTold || isOwn) {
            RankPlace told{rank, place.reached.Value, extraOf(place, role, ranking)};
            const auto was = before.find(place.playerId);
            // Positive for a climb: from rank 8 to rank 5 is 3.
            if (was != before.end()) told.RankChange = was->second - rank;
            Value info = toValue(told);
            // Who wasn't ranked the day before has no change at all, which differs from a change
            // of 0.
            if (was == before.end()) info.remove("RankChange");
            if (isOwn) answer.set("SelfRankInfo", info);
            if (isTold)
                list.push(Value::record(
                    {{"RankInfo", info}, {"PlayerBaseInfo", listedPlayer(role, place.playerId)}}));
        }
        ++rank;
    }
    return answer.set("RankList", list);
}
