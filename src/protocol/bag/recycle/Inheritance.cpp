/*
 * Lets two heroes or two pieces of equipment trade their growth in place. Heroes swap levels and
 * training directly. Pieces swap stars, luck and gems, but their levels and refining are first
 * turned into gold and experience and then bought anew on the other piece, because prices differ.
 * areGrownAlike runs the same exchange on copies and compares the outcome with the start.
 */
#include "protocol/bag/recycle/Inheritance.h"

#include "protocol/bag/EquipRules.h"
#include "protocol/bag/EquipStrength.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// The gold that has gone into a piece's levels.
double worthOfLevels(const EquipEntry& piece) {
    double gold = 0;
    for (int level = 1; level < piece.Level; ++level)
        gold += equipLevelCost(piece.TemplateId, level).value_or(0);
    return gold;
}

/// Levels cost less on some pieces than on others: what passes on is their gold. Answers what is left of it.
double raiseFor(EquipEntry& piece, double gold, int highest) {
    // With 300 gold and levels that cost 100, 150 and 200, the piece pays for two, stops at level
    // 3 and leaves 50. A level without a price ends the climb too.
    for (piece.Level = 1; piece.Level < highest; ++piece.Level) {
        const auto cost = equipLevelCost(piece.TemplateId, piece.Level);
        if (!cost || *cost > gold) break;
        gold -= *cost;
    }
    return gold;
}

/// What one has trained of its own main attribute becomes the other's own.
void exchangeTraining(HeroEntry& one, HeroEntry& other) {
    const auto ownOf = [](const HeroEntry& hero) {
        return mainAttribute(g_HeroTable.getOrEmpty(hero.id()).heroType);
    };
    // The lists change hands whole, then the values of the two main attributes trade places within
    // each. If one hero had 50 in its own and 10 in the other's, the other hero ends with 50 in
    // its own and 10 in the first one's.
    std::swap(one.WashInfo, other.WashInfo);
    for (HeroEntry* hero : {&one, &other}) {
        auto& trained = hero->WashInfo.MAttr;
        const auto first = std::ranges::find(trained, ownOf(one), &AttributeValue::type);
        const auto second = std::ranges::find(trained, ownOf(other), &AttributeValue::type);
        if (first != trained.end() && second != trained.end()) std::swap(first->value, second->value);
    }
}

/// Of the skills that are open to both.
void exchangeSkills(HeroEntry& one, HeroEntry& other) {
    for (std::size_t place = 0; place < std::min(one.SkillList.size(), other.SkillList.size()); ++place) {
        int &first = one.SkillList[place].Level, &second = other.SkillList[place].Level;
        // A level of 0 stays where it is, so an exchange neither opens nor closes a skill.
        if (first > 0 && second > 0) std::swap(first, second);
    }
}

}  // namespace

void exchangeGrowth(HeroEntry& one, HeroEntry& other) {
    std::swap(one.HeroBaseInfo.Level, other.HeroBaseInfo.Level);
    // Exp counts from the start of the present level, so it has to move along with Level.
    std::swap(one.HeroBaseInfo.Exp, other.HeroBaseInfo.Exp);
    exchangeTraining(one, other);
    exchangeSkills(one, other);
}

GrowthLeft exchangeGrowth(EquipEntry& one, EquipEntry& other, int playerLevel) {
    std::swap(one.Star, other.Star);
    std::swap(one.SLucky, other.SLucky);
    std::swap(one.GemList, other.GemList);
    // Both worths are taken before anything is rebuilt, since raiseFor and refineAnew overwrite
    // what they are read from.
    const double refining = refiningWorth(one), othersRefining = refiningWorth(other);
    const double gold = worthOfLevels(one), othersGold = worthOfLevels(other);
    // A piece may already stand above the player: with a player at 40 and pieces at 45 and 10,
    // either may reach 45.
    const int highest = std::max({playerLevel, one.Level, other.Level});
    GrowthLeft left;
    left.gold = raiseFor(other, gold, highest) + raiseFor(one, othersGold, highest);
    // Refining stops at the piece's own level, so the new levels must be set before this.
    left.refining = refineAnew(other, refining) + refineAnew(one, othersRefining);
    recount(one);
    recount(other);
    return left;
}

// The parameters are copies, so the caller's heroes stay as they are.
bool areGrownAlike(HeroEntry one, HeroEntry other) {
    const Value first = toValue(one), second = toValue(other);
    exchangeGrowth(one, other);
    return toValue(one) == first && toValue(other) == second;
}

bool areGrownAlike(const EquipEntry& one, const EquipEntry& other, int playerLevel) {
    EquipEntry first = one, second = other;
    exchangeGrowth(first, second, playerLevel);
    // Refining is compared by its total worth, and attributes are left out because recount derives
    // them. Gems are simply swapped, so it is enough that both lists are equal.
    const auto growthOf = [](const EquipEntry& piece) {
        return std::tuple(piece.Level, piece.Star, piece.SLucky, refiningWorth(piece));
    };
    return growthOf(first) == growthOf(one) && growthOf(second) == growthOf(other) &&
           toValue(one.GemList) == toValue(other.GemList);
}
