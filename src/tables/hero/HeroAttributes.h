#pragma once
#include "tables/hero/qyHeroTable.h"

/// What the three main attributes gain with every level.
struct HeroGrowth {
    double force = 0;
    double intelligence = 0;
    double tili = 0;
};
HeroGrowth heroGrowth(const qyHeroRecord& hero, int quality, int star, bool isAwake);

/// Every attribute of a hero that has only its level to show for.
std::map<EAttrType, double> heroAttributes(const qyHeroRecord& hero, int level, const HeroGrowth& growth);
