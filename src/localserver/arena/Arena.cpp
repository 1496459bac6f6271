#include <span>

#include "localserver/Dice.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/arena/arenaAnswer.h"
#include "localserver/formation/OtherLineUps.h"
#include "protocol/arena/Messages.h"

namespace {

constexpr std::size_t kOffered = ArenaLadder::kOffered, kToSweep = 2;
/// How far up and down the player looks for opponents.
constexpr std::size_t kReach = 8;

/// Two who stand lower and three higher, as far as there are any; the best first. Who stands last is new, and
/// the tutorial's finger leads them to the first of the list: for them it is the easiest.
std::vector<ToldId> drawOpponents(const Request& request) {
    const auto places = arenaPlaces(request.role);
    const auto own = std::ranges::find(places, request.role.game.BaseInfo.PlayerId);
    const std::span above(places.begin(), own),
        below(own == places.end() ? own : std::next(own), places.end());
    const auto higher = std::min(above.size(), kOffered - std::min(below.size(), kToSweep));

    std::vector<ToldId> drawn;
    Dice dice = diceFor(request);
    std::ranges::sample(above.last(std::min(above.size(), kReach)), std::back_inserter(drawn),
                        static_cast<std::ptrdiff_t>(higher), dice);
    std::ranges::sample(below.first(std::min(below.size(), kReach)), std::back_inserter(drawn),
                        static_cast<std::ptrdiff_t>(kOffered - higher), dice);
    if (below.empty()) std::ranges::reverse(drawn);
    return drawn;
}

Value opponentCard(const Role& role, const Resident& other) {
    PlayerLineUp lineUp = lineUpOf(other);
    lineUp.PlayerTipsInfo.told.set("Rank", arenaRankOf(role, other.id()));
    return toValue(ArenaInfo::Opponent{lineUp});
}

Reply getData(const Request& request) {
    enterArena(request.role);
    return arenaAnswer(request);
}

const RegisterServices<EFuncType::Arena> services{{MSG_ID::WS_Arena_GetData_Req, getData}};

}  // namespace

Value arenaAnswer(const Request& request) {
    /// Whoever lines up is told a new list each time that somebody beats them.
    constexpr std::size_t kRemembered = 10 * kOffered;
    Role& role = request.role;
    Value opponents = Value::list();
    std::vector<ArenaLadder::Offer> offers;
    for (const ToldId& id : drawOpponents(request)) {
        const Resident other = findResident(request.players, id);
        if (!other.game) continue;
        opponents.push(opponentCard(role, other));
        offers.push_back({id, arenaRankOf(role, id)});
    }
    std::ranges::copy(kArenaLadder.of(role).Offers, std::back_inserter(offers));
    offers.resize(std::min(offers.size(), kRemembered));
    kArenaLadder.of(role).Offers = offers;
    Value answer = toValue(kArena.of(role));
    answer.set("PlayerList", opponents);
    return answer;
}
