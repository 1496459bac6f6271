/*
 * Turns growth numbers into text and fills one row for each main attribute.
 */
#include "gamelogic/hero/GrowthRows.h"

// Rounding goes through text and back, so numberText sees the rounded value: 1.96 becomes 2.0 and
// then 2.
std::string growthText(double growth) { return numberText(toNumber(fmt::format("{:.1f}", growth))); }

void showGrowth(Parts& parts, const HeroGrowth& now, const std::optional<HeroGrowth>& next) {
    int number = 0;
    // The order here decides the rows: force fills growth1, intelligence growth2, tili growth3.
    for (const auto attribute : {&HeroGrowth::force, &HeroGrowth::intelligence, &HeroGrowth::tili}) {
        const std::string row = fmt::format("growth{}.", ++number);
        parts.setText(row + "value1", growthText(now.*attribute));
        parts.setShown(row + "next", next.has_value());
        if (next) parts.setText(row + "value2", growthText((*next).*attribute));
    }
}
