#pragma once
#include <boost/container/flat_map.hpp>
#include <boost/container/small_vector.hpp>

#include "tables/hero/qyHeroTable.h"

/// The attack with which a hero strikes. The other one changes none of their battles.
EAttrType attackOf(const qyHeroRecord& hero);
EAttrType unusedAttackOf(const qyHeroRecord& hero);

/// What the three main attributes gain with every level.
struct HeroGrowth {
    double force = 0;
    double intelligence = 0;
    double tili = 0;
};
HeroGrowth heroGrowth(const qyHeroRecord& hero, int quality, int star, bool isAwake);

/// What an attribute comes to with all that the hero has besides its level.
using RaiseAttribute = std::function<double(EAttrType attribute, double value)>;
/// In one piece, since every unit of every battle needs them.
using Attributes =
    boost::container::small_flat_map<EAttrType, double, static_cast<std::size_t>(EAttrType::MaxNum)>;
/// Every attribute of a hero. The others grow out of the three main ones as raised.
Attributes heroAttributes(
    const qyHeroRecord& hero, int level, const HeroGrowth& growth,
    const RaiseAttribute& raise = [](EAttrType, double value) { return value; });
