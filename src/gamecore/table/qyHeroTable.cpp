#include "gamecore/table/qyHeroTable.h"

namespace {

// The bound itself is left out: in a buff array of 6100, 6101 and 0, only 6101 counts as a tag.
constexpr int kBelowTags = 6100;

/// Element `number` counted from 1; 0 for a missing hero or number.
template <class Array>
auto elementOf(const qyHeroRecord* hero, Array qyHeroRecord::*member, int number) {
    // The hero is tested first because the size is read through it. For an array of 5 the numbers
    // 1 to 5 pass, while 0, negatives and 6 give 0.
    const bool exists = hero && number >= 1 && number <= static_cast<int>((hero->*member).size());
    return exists ? (hero->*member)[static_cast<std::size_t>(number - 1)] : 0;
}

}  // namespace

// The list follows the order of the fields in qyHeroRecord. A new field needs an entry here as
// well as in the record.
Columns<qyHeroRecord> qyHeroTable::columns() const {
    using R = qyHeroRecord;
    return {&R::id,
            &R::name,
            &R::description0,
            &R::description,
            &R::avatarId,
            &R::fashionList,
            &R::rarity,
            &R::heroType,
            &R::attackType,
            &R::country,
            &R::sex,
            &R::star,
            &R::startMax,
            &R::quality,
            &R::qualityMax,
            &R::qualityUpId,
            &R::awakeId,
            &R::openAwaken,
            &R::tupo,
            &R::starNeedFrag,
            &R::attrStars,
            Groups(&R::skillId, &R::skillLvl),
            &R::skillSequence,
            &R::forceBase,
            &R::forceGrowth,
            &R::intelligenceBase,
            &R::intelligenceGrowth,
            &R::tiliBase,
            &R::tiliGrowth,
            &R::hpBase,
            &R::physicAttackBase,
            &R::magicAttackBase,
            &R::physicDefendBase,
            &R::magicDefendBase,
            &R::violentBase,
            &R::toughBase,
            &R::hitBase,
            &R::dodgeBase,
            &R::pierceDamageBase,
            &R::blockBase,
            &R::preShow,
            &R::gmShow,
            &R::heroBookShow,
            &R::buff,
            &R::fragment};
}

// The -1 keeps a missing hero apart from a row whose rarity has the enum value 0.
int qyHeroTable::getHeroRarity(int id) const {
    const auto* hero = getRecord(id);
    return hero ? static_cast<int>(hero->rarity) : -1;
}

// Adds up the cost of each star from 1 to the one asked for and rounds up once, at the end: costs
// of 1.5, 1.5 and 2 give 5, where rounding each star would give 6. A star of 0 or less gives 0.
int qyHeroTable::getHeroStarRate(int id, int star) const {
    double fragments = 0;
    // The record has 25 star costs, so a star of 30 gives the same sum as 25.
    for (int each = 1; each <= std::min(star, 25); ++each) fragments += getHeroStarUpNeedFrag(id, each);
    return static_cast<int>(std::ceil(fragments));
}

double qyHeroTable::getHeroStarUpNeedFrag(int id, int star) const {
    return elementOf(getRecord(id), &qyHeroRecord::starNeedFrag, star);
}

double qyHeroTable::getHeroStarAttrGrow(int id, int star) const {
    return elementOf(getRecord(id), &qyHeroRecord::attrStars, star);
}

// Slot 1 reads element 0, the normal attack, and slot 5 reads the last passive. The 0 for a slot
// out of range looks the same as an unfilled slot.
int qyHeroTable::getHeroSkillId(int id, int slot) const {
    return elementOf(getRecord(id), &qyHeroRecord::skillId, slot);
}

int qyHeroTable::getHeroSkillLockLevel(int id, int slot) const {
    return elementOf(getRecord(id), &qyHeroRecord::skillLvl, slot);
}

// Any positive preShow counts here, whereas getHeroListByBuffId accepts only 1. The map is built
// anew on each call, so a caller can erase entries without touching the table.
std::map<int, EHeroType> qyHeroTable::getNeedShowList() const {
    std::map<int, EHeroType> shown;
    for (const auto& hero : records()) {
        if (hero.preShow > 0) shown[hero.id] = hero.heroType;
    }
    return shown;
}

// A hero must belong to the country and have heroBookShow at exactly 1. The result runs from the
// lowest id up, the reverse of getHeroListByBuffId.
std::vector<const qyHeroRecord*> qyHeroTable::getHeroHandbookList(ECountryType country) const {
    std::vector<const qyHeroRecord*> list;
    for (const auto& hero : records()) {
        if (hero.country == country && hero.heroBookShow == 1) list.push_back(&hero);
    }
    std::ranges::sort(list, {}, &qyHeroRecord::id);
    return list;
}

// Keeps the order of the buff array and drops ids up to kBelowTags, which also removes places left
// at 0.
std::vector<int> qyHeroTable::getTagListByHeroId(int id) const {
    std::vector<int> tags;
    const auto* hero = getRecord(id);
    if (hero)
        std::ranges::copy_if(hero->buff, std::back_inserter(tags), [](int tag) { return tag > kBelowTags; });
    return tags;
}

std::vector<const qyHeroRecord*> qyHeroTable::getHeroListByBuffId(
    int tag, const std::function<bool(int id)>& owns) const {
    // Ownership is asked once for each matching hero and stored beside it, so the sort compares
    // stored flags and doesn't call owns again.
    std::vector<std::pair<bool, const qyHeroRecord*>> found;
    for (const auto& hero : records()) {
        if (hero.preShow == 1 && std::ranges::count(hero.buff, tag)) found.emplace_back(owns(hero.id), &hero);
    }
    // Pairs compare the flag first and then the id, and std::greater puts true before false and
    // high before low. Owned heroes 5 and 9 with an unowned 12 come out as 9, 5, 12.
    std::ranges::sort(found, std::greater(),
                      [](const auto& each) { return std::pair(each.first, each.second->id); });
    std::vector<const qyHeroRecord*> list;
    for (const auto& each : found) list.push_back(each.second);
    return list;
}

// The row's fragment field picks the item: 2 gives 3062473. The default 0 and anything above 3
// mean that no item stands in.
int qyHeroTable::getUniversalFragIdByHeroId(int id) const {
    constexpr std::array items = {3062472, 3062473, 3062474};
    const auto* hero = getRecord(id);
    if (!hero || hero->fragment < 1 || hero->fragment > 3) return -1;
    return items[static_cast<std::size_t>(hero->fragment - 1)];
}
