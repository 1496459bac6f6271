/*
 * Turns a piece's growth into attribute values, with quality and star looked up in their tables.
 */
#include "tables/bag/EquipAttributes.h"

#include "tables/bag/qyEquipQualityUpgradeTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/bag/qyItemTable.h"

double equipMainAttribute(const qyItemRecord& item, const AttributeBonus& bonus, const EquipGrowth& growth) {
    const auto* quality = g_EquipQualityUpgradeTable.getRecord(item.qualityUpgradeId, growth.quality);
    const auto* star = g_EquipUpStarTable.getRecord(growth.star);
    // For example, value 100, growth 10, level 5, phase 1.5, addition 0.1 and star 0.2 give 140 *
    // 1.5 * 1.3 = 273.
    return (bonus.AttrValue + bonus.AttrValueGrow * (growth.level - 1)) * (quality ? quality->attrPhase : 1) *
           (1 + growth.addition + (star ? star->addAttrRate : 0));
}

double equipSubAttribute(const AttributeBonus& bonus, int refineLevel) {
    // Refine levels count from 0, so nothing is subtracted here.
    return bonus.AttrValue + bonus.AttrValueGrow * refineLevel;
}
