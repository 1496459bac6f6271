/*
 * Lists a suit's columns, with bonuses by pieces worn.
 */
#include "gamecore/table/qyEquipSuitTable.h"

Columns<xkEquipSuitRecord> qyEquipSuitTable::columns() const {
    using R = xkEquipSuitRecord;
    return {&R::id, &R::name, &R::abilityTwo, &R::abilityThr, &R::abilityFour};
}
