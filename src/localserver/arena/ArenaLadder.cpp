#include "localserver/arena/ArenaLadder.h"

#include "localserver/Cast.h"
#include "localserver/Residents.h"

namespace {

/// So many stand one behind the other. Between those further down are players whom nobody meets.
constexpr int kDense = 30;
constexpr double kStride = 1.28;

int rankAt(std::ptrdiff_t place) {
    const int rank = static_cast<int>(place) + 1;
    return rank <= kDense ? rank : static_cast<int>(kDense * std::pow(kStride, rank - kDense));
}

void takeRank(Role& role) {
    ArenaInfo::Base& standing = kArena.of(role).ArenaBaseInfo;
    standing.Rank = arenaRankOf(role, role.game.BaseInfo.PlayerId);
    if (standing.BestRank == 0 || standing.Rank < standing.BestRank) standing.BestRank = standing.Rank;
}

/// Who stands lower gets the place of who stands higher.
void takeFrom(Role& role, std::int64_t winnerId, std::int64_t beatenId) {
    auto& places = kArenaLadder.of(role).Places;
    const auto winner = std::ranges::find(places, winnerId), beaten = std::ranges::find(places, beatenId);
    if (winner == places.end() || beaten >= winner) return;
    std::iter_swap(winner, beaten);
    takeRank(role);
}

}  // namespace

void enterArena(Role& role) { enterArena(role, cast().size()); }

void enterArena(Role& role, std::size_t place) {
    if (!kArenaLadder.of(role).Places.empty()) return;
    std::vector<std::int64_t> places = arenaPlaces(role);
    places.insert(places.begin() + static_cast<std::ptrdiff_t>(std::min(place, places.size())),
                  role.game.BaseInfo.PlayerId);
    kArenaLadder.of(role).Places = places;
    takeRank(role);
}

std::vector<std::int64_t> arenaPlaces(const Role& role) {
    std::vector<std::int64_t> places = kArenaLadder.of(role).Places;
    if (!places.empty()) return places;
    for (const GameData& other : cast()) places.push_back(other.BaseInfo.PlayerId);
    return places;
}

int arenaRankOf(const Role& role, std::int64_t playerId) {
    const auto places = arenaPlaces(role);
    const auto found = std::ranges::find(places, playerId);
    return found == places.end() ? 0 : rankAt(found - places.begin());
}

void letPeopleIn(Role& role) {
    auto& places = kArenaLadder.of(role).Places;
    for (const Resident& player : residents(role)) {
        if (!player.role || std::ranges::count(places, player.id())) continue;
        const auto& theirs = kArenaLadder.of(*player.role).Places;
        const auto place = std::ranges::find(theirs, player.id()) - theirs.begin();
        if (place < std::ssize(theirs))
            places.insert(places.begin() + std::min(place, std::ssize(places)), player.id());
    }
    takeRank(role);
}

void changePlaces(Role& role, std::int64_t beatenId) {
    takeFrom(role, role.game.BaseInfo.PlayerId, beatenId);
}

void giveWayTo(Role& role, std::int64_t winnerId) { takeFrom(role, winnerId, role.game.BaseInfo.PlayerId); }

void loseAPlace(Role& role) {
    auto& places = kArenaLadder.of(role).Places;
    const auto own = std::ranges::find(places, role.game.BaseInfo.PlayerId);
    if (own == places.end() || own + 1 == places.end()) return;
    std::iter_swap(own, own + 1);
    takeRank(role);
}
