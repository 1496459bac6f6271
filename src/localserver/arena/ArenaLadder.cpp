/*
 * Keeps one order of player ids for the whole server and works out every rank from the position in
 * it. All access goes through placesOn, which builds the order at first use from the cast and the
 * players' former arenas. Players are added by enterArena; after that, places change only in
 * swaps, which pay the evenings due at the old ranks before they note the new ones.
 */
#include "localserver/arena/ArenaLadder.h"

#include <cmath>

#include "localserver/Cast.h"
#include "localserver/Players.h"

const Note<ArenaInfo> kArena{"SelfArenaInfo", Told::AtLogin};
const Note<ArenaLadder> kArenaLadder{"ArenaLadder"};

namespace {

using Places = std::vector<ToldId>;

/// Player ids, the best first. Only fights move them, and the nights.
const Note<Places> kPlaces{"ArenaPlaces"};

/// So many stand one behind the other. Between those further down are players whom nobody meets.
constexpr std::ptrdiff_t kDense = 30;
constexpr double kStride = 1.28;

/// People who come later stand close behind the cast.
int rankAt(std::ptrdiff_t place) {
    const std::ptrdiff_t rank = place + 1, last = std::ssize(cast()) + 1;
    if (rank <= kDense) return static_cast<int>(rank);
    // Up to 30, rank and position agree; then the gaps widen: the 31st has rank 38, the 32nd 49.
    // The power stops growing one past the cast, and later ones follow singly: with a cast of 40,
    // the 41st has 453 and the 43rd 455.
    const double apart = kDense * std::pow(kStride, std::min(rank, last) - kDense);
    return static_cast<int>(apart) + static_cast<int>(std::max<std::ptrdiff_t>(rank - last, 0));
}

/// Everybody where they stood in the arena of their own that earlier versions kept for them. Of two who held
/// one place the second comes next.
Places firstPlaces(Players& players) {
    Places places;
    for (const GameData& other : cast()) places.push_back(other.BaseInfo.PlayerId);
    // Sorted by former place; those with equal places keep the order in which they were added.
    std::multimap<std::ptrdiff_t, ToldId> people;
    for (const Role* person : players.everybody()) {
        const Places& own = kArenaLadder.of(*person).Places;
        const ToldId id = person->game.BaseInfo.PlayerId;
        const auto found = std::ranges::find(own, id);
        // Who isn't found in their own former arena is left out here and joins through enterArena.
        if (found != own.end()) people.emplace(found - own.begin(), id);
    }
    std::ptrdiff_t free = 0;
    for (const auto& [stood, id] : people) {
        // Of two who stood at 4, the first is inserted at 4 and the second at 5. The cast move
        // down, and nobody lands beyond the end.
        const std::ptrdiff_t place = std::min(std::max(stood, free), std::ssize(places));
        places.insert(places.begin() + place, id);
        free = place + 1;
    }
    return places;
}

Places& placesOn(Players& players) {
    Places& places = kPlaces.of(players.shared());
    if (places.empty()) places = firstPlaces(players);
    return places;
}

void swapPlaces(Role& role, const ToldId& otherId) {
    Places& places = placesOn(*role.server);
    Role* person = findInCast(otherId) ? nullptr : role.server->find(otherId);
    // Paying reads the rank from the ladder, so it must come before the swap, or past evenings
    // would be paid at the new rank.
    for (Role* moved : {&role, person})
        if (moved) payArenaEvenings(*moved);
    // Both must be on the ladder, since swapping the end iterator is undefined. The callers check
    // this.
    std::iter_swap(std::ranges::find(places, role.game.BaseInfo.PlayerId),
                   std::ranges::find(places, otherId));
    for (Role* moved : {&role, person})
        if (moved) takeArenaRank(*moved);
}

}  // namespace

void enterArena(Role& role) { enterArena(role, placesOn(*role.server).size()); }

void enterArena(Role& role, std::size_t place) {
    Places& places = placesOn(*role.server);
    const ToldId id = role.game.BaseInfo.PlayerId;
    // Who already has a place keeps it, and only the noted rank is refreshed.
    if (!std::ranges::count(places, id))
        places.insert(places.begin() + static_cast<std::ptrdiff_t>(std::min(place, places.size())), id);
    takeArenaRank(role);
}

std::vector<ToldId> arenaPlaces(const Role& role) { return placesOn(*role.server); }

int arenaRankOf(const Role& role, const ToldId& playerId) {
    const Places& places = placesOn(*role.server);
    const auto found = std::ranges::find(places, playerId);
    return found == places.end() ? 0 : rankAt(found - places.begin());
}

void takeArenaRank(Role& role) {
    ArenaInfo::Base& standing = kArena.of(role).ArenaBaseInfo;
    standing.Rank = arenaRankOf(role, role.game.BaseInfo.PlayerId);
    // 0 means no best rank yet. Later a smaller number replaces it: a best of 12 becomes 9 at rank
    // 9, but stays 12 at rank 15.
    if (standing.BestRank == 0 || standing.Rank < standing.BestRank) standing.BestRank = standing.Rank;
}

void changePlaces(Role& role, const ToldId& beatenId) {
    const int own = arenaRankOf(role, role.game.BaseInfo.PlayerId), theirs = arenaRankOf(role, beatenId);
    // Rank 12 beating 8 swaps the two; 8 beating 12 changes nothing, nor does a fight with
    // somebody who has no rank.
    if (0 < theirs && theirs < own) swapPlaces(role, beatenId);
}

void loseAPlace(Role& role) {
    // A copy, so the id found in it stays put while swapPlaces changes the ladder itself.
    const Places places = arenaPlaces(role);
    const auto own = std::ranges::find(places, role.game.BaseInfo.PlayerId);
    if (own == places.end()) return;
    // People in between are passed over and keep their places. With none of the cast further down,
    // the player stays.
    const auto next = std::find_if(own, places.end(), [](const ToldId& id) { return findInCast(id); });
    if (next != places.end()) swapPlaces(role, *next);
}
