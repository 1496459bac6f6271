/*
 * Answers questions about items by filtering the item table, and puts item contents and attribute
 * bonuses into usable form. The list methods pick rows by type, slot or material kind and sort
 * them stably, so rows that compare equal keep their table order. The lists for heroes and gods
 * share one helper, which also serves the methods that return a single material.
 */
#include "tables/bag/qyItemTable.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"

bool readCell(std::string_view cell, std::vector<qyItemContent>& into) {
    Value list;
    // This calls the overload for a Value, which splits the cell; the loop below then gives each
    // part its meaning.
    const bool sensible = readCell(cell, list);
    // Drops what the vector held, so that reading into a used one doesn't append.
    into.clear();
    for (const Value& written : list.items()) {
        auto& content = into.emplace_back(qyItemContent{written[0].integer(), written[1].integer(), {}});
        // Two numbers are enough for a content. From three on, the same list is also read as an
        // award; otherwise the award stays empty.
        if (written.size() >= 3) content.award = readAward(written);
    }
    return sensible;
}

int qyItemTable::getItemType(int id) const {
    const auto* item = getRecord(id);
    // Item types start at 1, so -1 can't be mistaken for one.
    return item ? static_cast<int>(item->type) : -1;
}

int qyItemTable::getItemQuality(int id) const {
    const auto* item = getRecord(id);
    return item ? static_cast<int>(item->quality) : -1;
}

bool qyItemTable::IsConsumItem(int id) const {
    // Equipment and fashion are the two types left out.
    constexpr std::array types = {EItemType::Material, EItemType::Box, EItemType::Key, EItemType::Gem};
    return std::ranges::count(types, getOrEmpty(id).type) > 0;
}

qyItemTable::List qyItemTable::getSuitList(int suitId) const {
    return having(
        [&](const auto& item) { return item.type == EItemType::Equip && item.emboitementId == suitId; });
}

// An item has to list the hero type by name; one with an empty list fits no hero here.
qyItemTable::List qyItemTable::getNeedShowEquipList(EEquipType slot, EHeroType heroType) const {
    List found = having([&](const auto& item) {
        return item.preShow == 1 && item.isEquip(slot) && std::ranges::count(item.heroTypeList, heroType);
    });
    std::ranges::stable_sort(found, {}, &qyItemRecord::quality);
    return found;
}

qyItemTable::List qyItemTable::getAllShowEquipList(EEquipType slot) const {
    List found = having([&](const auto& item) { return item.preShow == 1 && item.isEquip(slot); });
    // The best quality comes first, the reverse of getNeedShowEquipList.
    std::ranges::stable_sort(found, std::greater(), &qyItemRecord::quality);
    return found;
}

qyItemTable::List qyItemTable::getEquipLevelUpItems() const {
    List found = having([](const auto& item) { return item.isMaterial(EMaterialType::EquipCuilian); });
    // Sorted by quality, unlike the other level-up materials, which go by virtualValue.
    std::ranges::stable_sort(found, {}, &qyItemRecord::quality);
    return found;
}

qyItemTable::List qyItemTable::getHeroLevelUpItems() const { return materials(EMaterialType::HeroExpPill); }
qyItemTable::List qyItemTable::getGodLevelUpItems() const { return materials(EMaterialType::GodLevel); }
qyItemTable::List qyItemTable::getGodStarUpItems() const { return materials(EMaterialType::GodStar); }
qyItemTable::List qyItemTable::getGodSkillUpItems() const { return materials(EMaterialType::GodSkill); }

const qyItemRecord* qyItemTable::getHeroXilianItems() const {
    return onlyMaterial(EMaterialType::HeroXilian);
}
const qyItemRecord* qyItemTable::getHeroTupoItems() const { return onlyMaterial(EMaterialType::HeroTupo); }

/// The materials of a kind, from the one that stands for least.
qyItemTable::List qyItemTable::materials(EMaterialType kind) const {
    List found = having([&](const auto& item) { return item.isMaterial(kind); });
    std::ranges::stable_sort(found, {}, &qyItemRecord::virtualValue);
    return found;
}

// Should several rows share the kind, the one with the lowest virtualValue is taken; without a row
// the result is null.
const qyItemRecord* qyItemTable::onlyMaterial(EMaterialType kind) const {
    const List found = materials(kind);
    return found.empty() ? nullptr : found.front();
}

std::string qyItemTable::calEquipSuit(const std::vector<AttributeBonus>& bonuses) {
    std::string text;
    for (const AttributeBonus& bonus : bonuses) {
        // Percent bonuses are stored as shares, so 0.15 is multiplied by 100 and shown with a
        // percent sign. Each bonus begins with a space, and so does the whole text.
        const bool percent = bonus.AttrAdditionType == EAttrAdditionType::Percent;
        text +=
            fmt::format(" {}+{}{}", getItemPropStr(bonus.AttrType),
                        numberText(percent ? bonus.AttrValue * 100 : bonus.AttrValue), percent ? "%" : "");
    }
    return text;
}

const std::string& getItemPropStr(EAttrType attribute) {
    // String ids in the order of the attribute numbers, which count from 1: attribute 3 takes the
    // third, 10501. A new attribute needs its entry at the matching place.
    constexpr std::array names = {10677, 10678, 10501, 10676, 10673, 10674, 10672,
                                  10675, 10679, 10680, 10681, 10682, 10683, 10684};
    // Attribute 0 wraps round to a huge index, so it gets texts::None just like a number past the
    // end.
    const auto place = static_cast<std::size_t>(attribute) - 1;
    return getStringTable(place < names.size() ? names[place] : texts::None);
}
