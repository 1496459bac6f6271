/*
 * Finds out what each way to grow is worth by trying it alone on the same player. tellGrowth plays
 * some days to learn the daily income, then worthOf hands the player so many days of it, lets one
 * way spend it, and compares the power after with that before. All trials share the journey's one
 * player, so each has to put the role back, or the next way would start from a stronger one. Power
 * is measured against the opponents met last, so the journey must have met some.
 */
#include "programs/balance/Worth.h"

#include <fmt/format.h>

#include "battle/ECombatType.h"
#include "localserver/combat/SignedBattle.h"

namespace {

constexpr int kIncomeDays = 5;

/// How many times as strong those may be whom the player met last, until every other fight is lost.
double powerOf(const Journey& journey, const Role& role) {
    constexpr std::size_t kMeasuredBy = 6, kFights = 72;
    std::vector<Bout> bouts;
    // Up to six of the latest first tries, each with its opponents as recorded. Only the player's
    // own side is replaced by the role as it stands now, for which an empty wave will do.
    for (const FirstTry& met : journey.tries() | std::views::reverse | std::views::take(kMeasuredBy)) {
        Bout& bout = bouts.emplace_back(Bout{met.record, {.combatType = COMBAT_TYPE_LEVEL}});
        bout.record.SelfFormation = battleAgainst(role, BattleInfo::Wave()).SelfFormation;
    }
    return roomFor(0.5, [&](double strength) { return chancesOf(bouts, strength, kFights).won; }, 11);
}

// Empties purse, bag and fragments first, so that the budget is all there is to spend. Heroes and
// what they have been raised to stay.
void give(GameData& game, const Possessions& owned) {
    for (const Currency& currency : currencies()) game.Wealth.set(currency.type, 0);
    game.BagItemList.clear();
    game.HeroFragList.clear();
    game.EquipFragList.clear();
    for (const auto& [kind, amount] : owned) {
        const auto [type, id] = kind;
        // Capped because a double beyond the range of int has no defined conversion. Fractions are
        // dropped: 2.7 pieces become 2.
        const int count = static_cast<int>(std::min(amount, 1e9));
        if (type == ECommonAwardType::Item) {
            Role::add(game.BagItemList, id, count);
        } else if (type == ECommonAwardType::HeroFrag) {
            Role::add(game.HeroFragList, id, count);
        } else if (type == ECommonAwardType::EquipFrag) {
            Role::add(game.EquipFragList, id, count);
        } else {
            game.Wealth.set(type, amount);
        }
    }
}

struct Worth {
    /// Of the income of so many days, what the way could take.
    double days = 0;
    /// By how much stronger it made the player, in per cent.
    double power = 0;
};

Worth worthOf(Journey& journey, const WayToGrow& way, const Possessions& aDay, int days, double before) {
    ModelPlayer& player = journey.player();
    // A whole copy of the role, put back before the return; power has to be measured before that.
    const Role saved = player.role();
    Possessions budget = aDay;
    for (auto& [kind, amount] : budget) amount *= days;
    give(player.role().game, budget);
    way.take(player);
    Possessions left = ownedIn(player.role().game);
    // The kind used up the most decides: of 200 for ten days with 50 left, three quarters are
    // gone, which makes 7.5 days. Amounts below 1 are passed over, since give cuts pieces to 0 and
    // they would look wholly used. A kind that has grown gives a negative number, which max
    // ignores.
    Worth worth;
    for (const auto& [kind, amount] : budget)
        if (amount >= 1) worth.days = std::max(worth.days, (1 - left[kind] / amount) * days);
    // From 1.20 before to 1.50 after is 25 per cent.
    worth.power = (powerOf(journey, player.role()) / before - 1) * 100;
    player.role() = saved;
    return worth;
}

}  // namespace

void tellGrowth(Journey& journey) {
    ModelPlayer& player = journey.player();
    // Cleared so that the average below holds the income of these days alone, not of the whole
    // journey.
    player.earned.clear();
    for (int day = 0; day < kIncomeDays; ++day) journey.playDay();
    Possessions aDay = player.earned;
    for (auto& [kind, amount] : aDay) amount /= kIncomeDays;
    // Measured once, after the income days, on the very role from which every trial starts.
    const double before = powerOf(journey, player.role());
    fmt::print("level {}, power {:.2f}\n{:<24}", player.role().level(), before, "way to grow");
    constexpr std::array kBudgets = {10, 100};
    for (const int days : kBudgets) fmt::print("{:>16}{:>9}", fmt::format("of {} days", days), "power %");
    fmt::print("\n");
    for (const auto* ways : {&waysOfTheTasks(), &otherWaysToGrow(), &waysForDiamonds()}) {
        for (const WayToGrow& way : *ways) {
            if (!way.isOpenAt(player.role().level())) continue;
            fmt::print("{:<24}", way.name);
            for (const int days : kBudgets) {
                const Worth worth = worthOf(journey, way, aDay, days, before);
                fmt::print("{:>16.1f}{:>+9.1f}", worth.days, worth.power);
            }
            fmt::print("\n");
        }
    }
}
