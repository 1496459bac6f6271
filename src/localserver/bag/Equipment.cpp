#include "localserver/bag/Equipment.h"

#include "protocol/hero/Strength.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyItemTable.h"

EquipEntry newEquip(Role& role, const qyItemRecord& item, EItemQuality quality) {
    EquipEntry equip;
    equip.EquipId = ++role.notes.LastEquipId;
    equip.TemplateId = item.id;
    equip.Quality = quality;
    recount(equip);
    return equip;
}

void recount(EquipEntry& equip) {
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
