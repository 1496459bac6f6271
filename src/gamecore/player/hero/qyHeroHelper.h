#pragma once
#include "protocol/records/HeroEntry.h"
#include "protocol/records/wholeAttributes.h"

/// A hero's attributes, and the labels of heroes and line-ups.
namespace qyHeroHelper {

/// The attributes that the server counted, as whole numbers.
inline std::map<EAttrType, double> getHeroAttributeTable(const HeroEntry& hero) {
    return wholeAttributes(hero.HeroAttr, hero.Factor);
}

// Whether a label passes the hero list's filter of its group. All do while none of the group is chosen.
bool inHeroTag1List(int tag);
bool inHeroTag2List(int tag);
bool inHeroTag3List(int tag);

/// The labels that take effect in a line-up, in the order of its heroes.
std::vector<int> getHeroTag(const std::vector<int>& heroIds);
/// How many of the heroes carry a label. Shapeshifters add one to every other label.
int getHeroCountByTag(const std::vector<int>& heroIds, int tag);

}  // namespace qyHeroHelper
