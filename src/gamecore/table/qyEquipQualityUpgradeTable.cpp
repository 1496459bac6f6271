/*
 * Lists the columns for raising the quality of equipment.
 */
#include "gamecore/table/qyEquipQualityUpgradeTable.h"

Columns<qyEquipQualityUpgradeRecord> qyEquipQualityUpgradeTable::columns() const {
    using R = qyEquipQualityUpgradeRecord;
    return {&R::id, &R::quality, &R::item, &R::frag, &R::attrPhase};
}
