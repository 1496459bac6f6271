#include "localserver/Calendar.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Residents.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "localserver/legion/LegionList.h"
#include "localserver/rank/DayResults.h"
#include "localserver/rank/ListedPlayer.h"
#include "localserver/rank/Ranking.h"

namespace {

/// Whom a ranking names, besides the player.
constexpr std::size_t kMostTold = 100;

const Note<std::vector<RankStanding>> kStandings{"RankStandings"};

RankStanding& standingOf(Role& role, const Ranking& ranking, std::int64_t moment = serverTime()) {
    RankStanding& standing = entryOf(kStandings.of(role), &RankStanding::Type, ranking.type);
    if (const double now = ranking.own(role); now != standing.Reached) {
        standing.Reached = now;
        standing.Since = moment;
    }
    return standing;
}

/// The others reached theirs in the weeks before the server's players came.
std::int64_t sinceWhen(const GameData& other) {
    constexpr std::int64_t kBegin = 1764550800, kMostDays = 20, kStep = 99991;
    return kBegin + other.BaseInfo.PlayerId * kStep % (kMostDays * kSecondsADay);
}

struct Place {
    double reached;
    std::int64_t since;
    Resident player;
};

std::string nameOf(const Ranking& ranking) { return fmt::format("Rank{}", static_cast<int>(ranking.type)); }

Reached reachedBy(const Role& person, const Ranking& ranking) {
    const auto& noted = kStandings.of(person);
    const auto standing = std::ranges::find(noted, ranking.type, &RankStanding::Type);
    return {ranking.own(person), standing == noted.end() ? 0 : standing->Since};
}

/// The other people as they stood at the end of a day.
std::vector<RankStanding::Rival> rivalsOf(const Role& role, const Ranking& ranking, std::int64_t day) {
    std::vector<RankStanding::Rival> rivals;
    for (const Resident& player : residents(role)) {
        if (!player.role || player.role == &role) continue;
        const Reached then = resultOf(*player.role, nameOf(ranking), reachedBy(*player.role, ranking), day);
        rivals.push_back({player.id(), then.Value, then.Since});
    }
    return rivals;
}

/// The best first, if the player had reached that much. Of equals it is who was there before.
std::vector<Place> placesWith(double own, const RankStanding& standing, const Role& role,
                              const Ranking& ranking) {
    std::vector<Place> places;
    for (const Resident& player : residents(role)) {
        const auto rival = std::ranges::find(standing.Rivals, player.id(), &RankStanding::Rival::PlayerId);
        if (!player.role)
            places.push_back({ranking.other(*player.game), sinceWhen(*player.game), player});
        else if (player.role == &role)
            places.push_back({own, standing.Since, player});
        else if (rival != standing.Rivals.end())
            places.push_back({rival->Reached, rival->Since, player});
    }
    std::erase_if(places, [](const Place& place) { return place.reached <= 0; });
    std::ranges::stable_sort(places, {},
                             [](const Place& place) { return std::pair(-place.reached, place.since); });
    return places;
}

/// 0 for nobody's.
int rankIn(const std::vector<Place>& places, const Resident& player) {
    const auto found =
        std::ranges::find(places, player.game, [](const Place& place) { return place.player.game; });
    return found == places.end() ? 0 : static_cast<int>(found - places.begin()) + 1;
}

double extraOf(const Place& place, const Ranking& ranking) {
    return ranking.extraOfOwn ? place.player.by(ranking.extraOfOwn, ranking.extraOfOther)
                              : static_cast<double>(place.since);
}

const Ranking* findRanking(ERankType type) {
    const auto& rankings = Rankings::all();
    const auto found =
        std::ranges::find_if(rankings, [type](const auto* each) { return each->type == type; });
    return found == rankings.end() ? nullptr : *found;
}

Reply commonRanking(const Request& request) {
    const Value ranking = tellRanking(request.role, readAs<ERankType>(request.body["RankType"]));
    return ranking.isNothing() ? Reply(EErrorCode::IllegalRequest) : Reply(ranking);
}

void beginDay(Role& role) {
    for (const Ranking* ranking : Rankings::all()) {
        RankStanding& standing = standingOf(role, *ranking);
        standing.ThisMorning = standing.Reached;
    }
}

const HeroEntry* strongestHero(const GameData& player) {
    const HeroEntry* best = nullptr;
    for (const HeroEntry& hero : player.HeroList)
        if (!best || hero.HeroBaseInfo.FV > best->HeroBaseInfo.FV) best = &hero;
    return best;
}

Reply heroRanking(const Request& request) {
    std::vector<std::pair<const HeroEntry*, Value>> heroes;
    for (const Resident& player : residents(request.role))
        heroes.emplace_back(strongestHero(*player.game), listedPlayer(player));
    std::erase_if(heroes, [](const auto& entry) { return !entry.first; });
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const auto& entry) { return entry.first->HeroBaseInfo.FV; });
    Value ranked = Value::list();
    for (const auto& [hero, player] : heroes) {
        if (ranked.size() == kMostTold) break;
        ranked.push(Value::record({{"Rank", ranked.size() + 1},
                                   {"RankValue", hero->HeroBaseInfo.FV},
                                   {"HeroDetail", toValue(*hero)},
                                   {"PlayerBaseInfo", player}}));
    }
    return Value::record({{"RankList", ranked}});
}

Reply rankLegions(const Request& request) { return Value::record({{"RankList", listLegions(request.role)}}); }

const OnDayOver evening{[](Role& role, std::vector<Award>&) {
                            for (const Ranking* ranking : Rankings::all()) {
                                standingOf(role, *ranking, startOfDay(role.notes.Day + 1) - 1);
                                keepResult(role, nameOf(*ranking), reachedBy(role, *ranking));
                            }
                        },
                        Turn::First};
const OnNewDay morning{beginDay, Turn::Last};
const RegisterServices services{
    {MSG_ID::WS_Rank_Comm_Req, commonRanking},
    {MSG_ID::WS_Rank_GetData_Req, commonRanking},
    {MSG_ID::WS_Rank_Hero_Req, heroRanking},
    {MSG_ID::WS_Rank_Legion_Req, rankLegions},
};

const Rankings players{
    {ERankType::FV, [](const Role& role) { return role.game.Formation.FV; },
     [](const GameData& other) { return other.Formation.FV; },
     [](const Role& role) { return static_cast<double>(role.game.HeroList.size()); },
     [](const GameData& other) { return static_cast<double>(other.HeroList.size()); }},
    {ERankType::Level, [](const Role& role) { return static_cast<double>(role.level()); },
     [](const GameData& other) { return static_cast<double>(other.BaseInfo.Level); }},
};

}  // namespace

RankStanding standingIn(Role& role, ERankType type) {
    const Ranking* ranking = findRanking(type);
    if (!ranking) return {};
    RankStanding standing = standingOf(role, *ranking);
    standing.Rivals = rivalsOf(role, *ranking, serverDay());
    return standing;
}

RankStanding standingAtEndOf(std::int64_t day, Role& role, ERankType type) {
    const Ranking* ranking = findRanking(type);
    if (!ranking) return {};
    RankStanding standing = standingOf(role, *ranking);
    const Reached own = resultOf(role, nameOf(*ranking), reachedBy(role, *ranking), day);
    standing.Reached = own.Value;
    standing.Since = own.Since;
    standing.Rivals = rivalsOf(role, *ranking, day);
    return standing;
}

Value tellRanking(Role& role, ERankType type) { return tellRanking(role, standingIn(role, type)); }

Value tellRanking(const Role& role, const RankStanding& standing) {
    const Ranking* ranking = findRanking(standing.Type);
    if (!ranking) return {};

    const auto places = placesWith(standing.Reached, standing, role, *ranking);
    const auto before = placesWith(standing.ThisMorning, standing, role, *ranking);
    Value answer = Value::record({{"RankList", Value::list()}});
    for (const Place& place : places) {
        const bool isTold = answer["RankList"].size() < kMostTold;
        if (!isTold && place.player.role != &role) continue;
        const int rank = rankIn(places, place.player), wasRank = rankIn(before, place.player);
        Value info = Value::record(
            {{"Rank", rank}, {"RankValue", place.reached}, {"ExtraValue", extraOf(place, *ranking)}});
        if (wasRank > 0) info.set("RankChange", wasRank - rank);
        if (place.player.role == &role) answer.set("SelfRankInfo", info);
        if (!isTold) continue;
        answer.member("RankList")
            .push(Value::record({{"RankInfo", info}, {"PlayerBaseInfo", listedPlayer(place.player)}}));
    }
    return answer;
}
