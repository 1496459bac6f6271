/*
 * Plays five more days and tells what the player has piled up beside what comes and goes a day.
 * tellStocks clears the earnings and notes the stock before those days, since income and use are
 * worked out from that span alone. tellSources then ranks where money came from, by sums that
 * aren't cleared here.
 */
#include "programs/balance/Stocks.h"

#include <fmt/format.h>

#include "tables/bag/qyItemTable.h"

namespace {

constexpr int kDays = 5;

/// All fragments of a kind together: heroes who don't fight keep theirs.
Possessions inKinds(const Possessions& owned) {
    Possessions kinds;
    for (const auto& [kind, amount] : owned)
        kinds[kind.first == ECommonAwardType::Item ? kind : std::pair(kind.first, 0)] += amount;
    return kinds;
}

std::string nameOf(ECommonAwardType type, int id) {
    if (type == ECommonAwardType::Item) return g_ItemTable.getOrEmpty(id).name.text;
    if (type == ECommonAwardType::HeroFrag) return "heroes' fragments";
    if (type == ECommonAwardType::EquipFrag) return "equipment's fragments";
    // Whatever gets this far must be a currency that findCurrency knows.
    return std::string(findCurrency(type)->wealth);
}

/// Where what money buys came from, the most telling source first.
void tellSources(const Journey& journey) {
    for (const ECommonAwardType currency : {ECommonAwardType::Diamond, ECommonAwardType::PurpleDiamond}) {
        // The amount comes first in the pair, so that sorting ranks by it.
        std::vector<std::pair<double, std::string>> sources;
        double sum = 0;
        for (const auto& [source, amount] : journey.player().sources) {
            if (source.first != currency) continue;
            sources.emplace_back(amount, source.second);
            sum += amount;
        }
        std::ranges::sort(sources, std::greater());
        fmt::print("\n{:>12.0f}  {} in {} days\n", sum, findCurrency(currency)->wealth,
                   journey.days().size());
        for (const auto& [amount, source] : sources) fmt::print("{:>12.0f}  {}\n", amount, source);
    }
}

}  // namespace

void tellStocks(Journey& journey) {
    ModelPlayer& player = journey.player();
    player.earned.clear();
    const Possessions before = inKinds(ownedIn(player.role().game));
    for (int day = 0; day < kDays; ++day) journey.playDay();
    Possessions earned = inKinds(player.earned);

    struct Stock {
        double days, owned, income, use;
        std::string name;
    };
    std::vector<Stock> stocks;
    for (const auto& [kind, owned] : inKinds(ownedIn(player.role().game))) {
        const auto had = before.find(kind);
        const double income = earned[kind] / kDays;
        // With 100 before, 200 earned and 150 left, income is 200 / 5 = 40 and use 40 + (100 -
        // 150) / 5 = 30. The stock is then worth 150 / 40 days of income, shown as 4.
        const double use = income + ((had == before.end() ? 0 : had->second) - owned) / kDays;
        // Kinds without income are left out, which also keeps the division below from going by
        // zero.
        if (owned >= 1 && income > 0)
            stocks.push_back({owned / income, owned, income, use, nameOf(kind.first, kind.second)});
    }
    std::ranges::sort(stocks, std::greater(), &Stock::days);
    fmt::print("{:>6}{:>12}{:>12}{:>12}  of level {}\n", "days", "kept", "comes", "goes",
               player.role().level());
    for (const Stock& stock : stocks)
        fmt::print("{:>6.0f}{:>12.0f}{:>12.0f}{:>12.0f}  {}\n", stock.days, stock.owned, stock.income,
                   stock.use, stock.name);
    tellSources(journey);
}
