/*
 * Rebuilds the derived values of a piece of equipment from its item record, its growth and its
 * gems. recount first renews the gem gains and the pair bonus, then the main and sub attributes,
 * and takes the fight value last, from what it has just written. Each list is emptied before it is
 * filled, so a second call adds nothing twice.
 */
#include "protocol/bag/EquipStrength.h"

#include "protocol/bag/EquipRules.h"
#include "protocol/hero/Strength.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyItemTable.h"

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
    // The holes form a ring, so five gems of one shape make five pairs, not four.
    for (int hole = 0; hole < kGemHoles; ++hole) links += isLinkedToNext(equip.GemList, hole);
    attributes.Addition = pairBonusPercent(links) / 100.0;
}

}  // namespace

void recount(EquipEntry& equip) {
    recountGems(equip);
    const qyItemRecord& item = g_ItemTable.getOrEmpty(equip.TemplateId);
    EquipEntry::Attributes& attributes = equip.AttrInfo;
    // Addition must come from this run of recountGems, or the main attributes would follow the
    // pairs of earlier gems.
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
