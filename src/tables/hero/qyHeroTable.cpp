/*
 * Answers questions about heroes by scanning or filtering the hero table: rarity, fragment needs,
 * handbook and tag lists.
 */
#include "tables/hero/qyHeroTable.h"

int qyHeroTable::getHeroRarity(int id) const {
    const auto* hero = getRecord(id);
    return hero ? static_cast<int>(hero->rarity) : -1;
}

int qyHeroTable::getHeroStarRate(int id, int star) const {
    double fragments = 0;
    // Adds up the stars from 1 to the given one. Stars beyond 25 add nothing, and a star below 1
    // gives 0.
    for (int each = 1; each <= std::min(star, 25); ++each) fragments += getHeroStarUpNeedFrag(id, each);
    // Rounds up once, after adding, so that fractions of single stars don't each cost a whole
    // fragment.
    return static_cast<int>(std::ceil(fragments));
}

std::map<int, EHeroType> qyHeroTable::getNeedShowList() const {
    std::map<int, EHeroType> shown;
    for (const auto& hero : records()) {
        if (hero.preShow > 0) shown[hero.id] = hero.heroType;
    }
    return shown;
}

qyHeroTable::List qyHeroTable::getHeroHandbookList(ECountryType country) const {
    List heroes = having([&](const auto& hero) { return hero.country == country && hero.heroBookShow == 1; });
    std::ranges::sort(heroes, {}, &Record::id);
    return heroes;
}

std::vector<int> qyHeroTable::getTagListByHeroId(int id) const {
    constexpr int kBelowTags = 6100;
    std::vector<int> tags;
    std::ranges::copy_if(getOrEmpty(id).buff, std::back_inserter(tags),
                         [](int tag) { return tag > kBelowTags; });
    return tags;
}

qyHeroTable::List qyHeroTable::getHeroListByBuffId(int tag, const std::function<bool(int id)>& owns) const {
    List heroes =
        having([&](const auto& hero) { return hero.preShow == 1 && std::ranges::count(hero.buff, tag); });
    std::ranges::sort(heroes, std::greater(), &Record::id);
    // Must follow the sort: being stable, it moves owned heroes to the front and keeps ids
    // descending in both groups. Of 9, 7 and 4 with 7 missing, the order becomes 9, 4, 7.
    std::ranges::stable_partition(heroes, owns, &Record::id);
    return heroes;
}

int qyHeroTable::getUniversalFragIdByHeroId(int id) const {
    constexpr int kFirst = 3062472;
    const int kind = getOrEmpty(id).fragment;
    // The three universal fragments have consecutive ids, so kind 2 gives 3062473. A hero without
    // a row has no valid kind and gives -1.
    return kind >= 1 && kind <= 3 ? kFirst + kind - 1 : -1;
}
