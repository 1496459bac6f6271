/*
 * Picks the heroes to show out of a pool and finds the table for a kind of pool. getList asks
 * getIdListByRarity for each rarity in turn, which leaves the question of country to isOf.
 */
#include "tables/tavern/qyBarPoolTable.h"

#include "tables/hero/qyHeroTable.h"

bool qyBarPoolRecord::isOf(ECountryType country) const {
    if (country == ECountryType{} || type != ECommonAwardType::Hero) return true;
    // Once a country is asked for, a hero without a row in the hero table belongs to none.
    const qyHeroRecord* hero = g_HeroTable.getRecord(id);
    return hero && hero->country == country;
}

std::vector<int> qyBarPoolTable::getIdListByRarity(ERarityType rarity, ECountryType country) const {
    std::vector<int> heroes;
    for (const qyBarPoolRecord& row : records()) {
        const bool isWanted = row.type == ECommonAwardType::Hero && row.isOf(country) &&
                              g_HeroTable.getHeroRarity(row.id) == static_cast<int>(rarity);
        // A hero with several rows is taken once, at the place of the first, so the list keeps the
        // table's order.
        if (isWanted && !std::ranges::count(heroes, row.id)) heroes.push_back(row.id);
    }
    return heroes;
}

std::vector<int> qyBarPoolTable::getList(ECountryType country) const {
    using enum ERarityType;
    std::array<std::vector<int>, 3> rarities;
    // The order S, A, B fixes each rarity's place within a group of three.
    std::ranges::transform(std::array{S, A, B}, rarities.begin(),
                           [&](ERarityType rarity) { return getIdListByRarity(rarity, country); });
    const std::size_t longest = std::ranges::max(rarities, {}, &std::vector<int>::size).size();
    std::vector<int> list;
    for (std::size_t i = 0; i < longest; ++i) {
        // Two S heroes, one A and no B give S1, A1, 0, S2, 0, 0. The length stays a multiple of
        // three, so a place in the list tells its rarity.
        for (const auto& heroes : rarities) list.push_back(i < heroes.size() ? heroes[i] : 0);
    }
    return list;
}

const qyBarPoolTable& barPool(EBarType pool) {
    if (pool == EBarType::Friend) return g_BarPoolFriendTable;
    // Any value other than Friend and Country leads to the normal pool.
    return pool == EBarType::Country ? g_BarPoolCountryTable : g_BarPoolNormalTable;
}
