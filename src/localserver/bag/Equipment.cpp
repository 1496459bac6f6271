#include "localserver/bag/Equipment.h"

#include "localserver/hero/Heroes.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/hero/Strength.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

void recountGems(EquipEntry& equip) {
    EquipEntry::Attributes& attributes = equip.AttrInfo;
    attributes.GemAttr.clear();
    for (const EquipEntry::Hole& hole : equip.GemList) {
        const qyItemRecord* gem = g_ItemTable.getRecord(hole.TemplateId);
        if (!gem) continue;
        auto& gains = attributes.GemAttr.emplace_back(EquipEntry::GemBonus{gem->id, {}}).AttrList;
        for (const auto* bonuses : {&gem->mainAttrList, &gem->subAttrList}) {
            for (const AttributeBonus& bonus : *bonuses)
                gains.push_back({bonus.AttrType, bonus.AttrAdditionType, bonus.AttrValue});
        }
    }
    int links = 0;
    for (int hole = 0; hole < kGemHoles; ++hole) links += isLinkedToNext(equip.GemList, hole);
    attributes.Addition = pairBonusPercent(links) / 100.0;
}

}  // namespace

EquipEntry newEquip(Role& role, const qyItemRecord& item, EItemQuality quality) {
    EquipEntry equip;
    equip.EquipId = ++role.notes.LastEquipId;
    equip.TemplateId = item.id;
    equip.Quality = quality;
    recount(equip);
    return equip;
}

void recount(EquipEntry& equip) {
    recountGems(equip);
    const qyItemRecord& item = g_ItemTable.getOrEmpty(equip.TemplateId);
    EquipEntry::Attributes& attributes = equip.AttrInfo;
    const EquipGrowth growth{equip.Level, equip.Quality, equip.Star, attributes.Addition};
    attributes.MAttr.clear();
    for (const AttributeBonus& bonus : item.mainAttrList)
        attributes.MAttr.push_back(
            {bonus.AttrType, bonus.AttrAdditionType, equipMainAttribute(item, bonus, growth)});
    attributes.SAttr.clear();
    for (const AttributeBonus& bonus : item.subAttrList)
        attributes.SAttr.push_back(
            {bonus.AttrType, bonus.AttrAdditionType, equipSubAttribute(bonus, equip.CLevel)});
    equip.FV = fightValueOf(attributesOf(equip));
}

void dress(Role& role, HeroEntry& hero, EEquipType slot, double choice, int level) {
    const auto fitting = g_ItemTable.getNeedShowEquipList(slot, g_HeroTable.getOrEmpty(hero.id()).heroType);
    if (fitting.empty()) return;
    const auto place = static_cast<std::size_t>(choice * static_cast<double>(fitting.size()));
    const qyItemRecord& item = *fitting[std::min(place, fitting.size() - 1)];
    EquipEntry equip = newEquip(role, item, item.quality);
    equip.Level = level;
    recount(equip);
    hero.EquipList.push_back({slot, std::move(equip)});
}

EquipEntry* pieceAt(Role& role, const EquipSlot& slot) {
    const EquipEntry::Id id = EquipEntry::idIn(slot.EquipId);
    if (slot.SlotType != EEquipSlotType::Hero) return role.game.BagEquipList.change(id);
    HeroEntry* hero = ownedHero(role, slot.HeroTid);
    if (!hero) return nullptr;
    for (HeroEntry::Worn& worn : hero->EquipList) {
        if (worn.Equip.id() == id) return &worn.Equip;
    }
    return nullptr;
}
