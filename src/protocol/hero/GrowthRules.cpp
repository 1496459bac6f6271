/*
 * Holds the rules by which heroes and their equipment are raised: level caps, costs of stars,
 * quality and awakening, skill books, and who can wear what. The cost functions read the table row
 * of the hero's present step and answer a list of awards. equipLevelCost prices a single level of
 * a piece, and forgeAll builds a whole round of upgrades on it.
 */
#include "protocol/hero/GrowthRules.h"

#include "tables/bag/qyEquipUpgradeTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/addAward.h"
#include "tables/hero/qyHeroAwakeUpgradeTable.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroStarUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

static const std::vector<Award>& awakeMaterials(int heroId, int star) {
    return g_HeroAwakeUpgradeTable.getOrEmpty(g_HeroTable.getOrEmpty(heroId).awakeId, star).item;
}

int heroLevelCap(int playerLevel) {
    // Heroes can't outgrow their player until the player has reached the highest level; from then
    // on only the hero table limits them.
    return playerLevel >= MAX_ROLE_LEVEL ? g_HeroUpgradeTable.maxLevel() : playerLevel;
}

double expToCap(const HeroEntry::Base& hero, int playerLevel) {
    const int cap = heroLevelCap(playerLevel);
    // What the hero already has in its present level is taken off first. With 30 Exp at level 5, a
    // cap of 7 and levels that take 100 and 120, it lacks 190.
    double exp = -hero.Exp;
    for (int level = hero.Level; level < cap; ++level) exp += g_HeroUpgradeTable.getHeroUpgradeNeedExp(level);
    // Exp beyond the cap would otherwise give a negative lack.
    return std::max(exp, 0.0);
}

std::vector<Award> starCosts(const HeroEntry::Base& hero) {
    // Fragments are looked up by the star to reach, but the soul below by the star the hero has.
    const double fragments = g_HeroTable.getHeroStarUpNeedFrag(hero.TemplateId, hero.Star + 1);
    // A part of a fragment costs a whole one: 12.5 becomes 13.
    std::vector<Award> costs = {
        {ECommonAwardType::Soul, 0, g_HeroStarUpgradeTable.getOrEmpty(hero.Star).gold},
        {ECommonAwardType::HeroFrag, hero.TemplateId, static_cast<int>(std::ceil(fragments))}};
    // Only awake heroes pay these for a new star; awakeCosts makes up for the stars gained before.
    if (hero.isAwake())
        std::ranges::copy(awakeMaterials(hero.TemplateId, hero.Star + 1), std::back_inserter(costs));
    return costs;
}

std::vector<Award> qualityCosts(const HeroEntry::Base& hero) {
    const auto& step = g_HeroQualityUpgradeTable.getOrEmpty(
        g_HeroTable.getOrEmpty(hero.TemplateId).qualityUpId, hero.Quality);
    std::vector<Award> costs = step.item;
    costs.push_back({ECommonAwardType::Gold, 0, step.gold});
    return costs;
}

std::vector<Award> awakeCosts(const HeroEntry::Base& hero) {
    std::vector<Award> costs;
    // Awakening at star 4 takes the materials of stars 1 to 4 at once, though none above the
    // hero's startMax.
    for (int star = 1; star <= std::min(hero.Star, g_HeroTable.getOrEmpty(hero.TemplateId).startMax);
         ++star) {
        for (const Award& cost : awakeMaterials(hero.TemplateId, star)) addAward(costs, cost);
    }
    return costs;
}

int pointsOfSkillBook() {
    // At least 1, because skillBooksFor divides by it.
    return std::max(static_cast<int>(g_ItemTable.getOrEmpty(kSkillBook).virtualValue), 1);
}

int skillBooksFor(int lackingPoints) {
    // Rounds up: with books of 10 points, a lack of 25 takes 3 books. Nothing lacking takes none.
    return (std::max(lackingPoints, 0) + pointsOfSkillBook() - 1) / pointsOfSkillBook();
}

EItemQuality upgradeColumnOf(const qyItemRecord& equip) {
    // Weapons and armor share one price column whatever their quality; other pieces go by the
    // quality in their item record.
    return equip.isEquip(EEquipType::Weapon) || equip.isEquip(EEquipType::Armor) ? EItemQuality::Black
                                                                                 : equip.quality;
}

std::optional<int> equipLevelCost(int templateId, int level) {
    const qyItemRecord* item = g_ItemTable.getRecord(templateId);
    // The price follows the item record, so a piece whose own quality has risen still pays the
    // same for its levels.
    return item ? g_EquipUpgradeTable.getCost(level, upgradeColumnOf(*item)) : std::nullopt;
}

// Plans the upgrades without touching the hero. Each round raises the lowest piece that the
// remaining gold can pay for, and of equal ones the first. Levels 3, 1 and 2 with a goal of 3 and
// enough gold take three rounds: the second piece rises twice, then the third once.
Forging forgeAll(const HeroEntry& hero, int toLevel, double gold) {
    Forging forging;
    for (const HeroEntry::Worn& worn : hero.EquipList)
        forging.levels.push_back(std::max(worn.Equip.Level, 1));
    // No price means that the piece has reached the goal or can't be raised further, which is what
    // ends the loop below.
    const auto priceOf = [&](std::size_t place) {
        return forging.levels[place] < toLevel
                   ? equipLevelCost(hero.EquipList[place].Equip.TemplateId, forging.levels[place])
                   : std::nullopt;
    };
    while (true) {
        // Dearer pieces don't keep the others from rising.
        std::optional<std::size_t> lowest;
        for (std::size_t place = 0; place < forging.levels.size(); ++place) {
            const auto price = priceOf(place);
            const bool isAffordable = price && forging.gold + *price <= gold;
            if (isAffordable && (!lowest || forging.levels[place] < forging.levels[*lowest])) lowest = place;
        }
        if (!lowest) return forging;
        // The price has to be added before the level rises, since priceOf reads the level the
        // piece has now.
        forging.gold += *priceOf(*lowest);
        ++forging.raised;
        ++forging.levels[*lowest];
    }
}

bool canWear(int heroId, int equipTemplateId) {
    return std::ranges::count(g_ItemTable.getOrEmpty(equipTemplateId).heroTypeList,
                              g_HeroTable.getOrEmpty(heroId).heroType) > 0;
}

bool wears(const HeroEntry& hero, int equipTemplateId) {
    return std::ranges::any_of(hero.EquipList, [=](const HeroEntry::Worn& worn) {
        return worn.Equip.TemplateId == equipTemplateId;
    });
}

bool canExchange(const HeroEntry& one, const HeroEntry& other, EEquipType slot) {
    const HeroEntry::Worn* ofOne = one.wornAt(slot);
    const HeroEntry::Worn* ofOther = other.wornAt(slot);
    // One empty slot is no hindrance, so a piece can also just move over; two empty slots leave
    // nothing to exchange.
    return (ofOne || ofOther) && (!ofOne || canWear(other.id(), ofOne->Equip.TemplateId)) &&
           (!ofOther || canWear(one.id(), ofOther->Equip.TemplateId));
}
