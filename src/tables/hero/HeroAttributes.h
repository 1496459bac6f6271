#pragma once
#include "tables/hero/qyHeroTable.h"

/// What the three main attributes gain with every level.
struct HeroGrowth {
    double force = 0;
    double intelligence = 0;
    double tili = 0;
};
HeroGrowth heroGrowth(const qyHeroRecord& hero, int quality, int star, bool isAwake);

/// What an attribute comes to with all that the hero has besides its level.
using RaiseAttribute = std::function<double(EAttrType attribute, double value)>;
/// Every attribute of a hero. The others grow out of the three main ones as raised.
std::map<EAttrType, double> heroAttributes(
    const qyHeroRecord& hero, int level, const HeroGrowth& growth,
    const RaiseAttribute& raise = [](EAttrType, double value) { return value; });
