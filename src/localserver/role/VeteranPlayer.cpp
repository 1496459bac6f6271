/*
 * Gives a veteran the level and the currencies, in the first turn, so that the shares of later
 * turns find both in place.
 */
#include "localserver/role/NewRole.h"

namespace {

constexpr int kLevel = 90;
// Stays for the currencies that kFortune doesn't name.
constexpr double kOfEveryCurrency = 20'000;
constexpr std::pair<ECommonAwardType, double> kFortune[] = {
    {ECommonAwardType::Gold, 80'000'000},
    {ECommonAwardType::Diamond, 200'000},
    {ECommonAwardType::Food, 9'000'000},
    {ECommonAwardType::Soul, 500'000},
    {ECommonAwardType::Tili, 600},
    // These come back as diamonds when their activities end.
    {ECommonAwardType::GoldenKey, 100},
    {ECommonAwardType::TreasureCoin, 100},
    {ECommonAwardType::PrivilegeCoin, 100},
    {ECommonAwardType::CatcherCoin, 100},
};

void riseAndGrowRich(Role& role) {
    role.game.BaseInfo.Level = kLevel;
    for (const Currency& currency : currencies()) {
        if (!currency.wealth.empty()) role.game.Wealth.set(currency.type, kOfEveryCurrency);
    }
    // After the loop, because these amounts replace the common one: Gold ends at 80'000'000, not
    // at 20'000.
    for (const auto& [currency, amount] : kFortune) role.game.Wealth.set(currency, amount);
}

const VeteranShare share{riseAndGrowRich, Turn::First};

}  // namespace
