/*
 * Lists the columns of the hole table: index, level, cost.
 */
#include "gamecore/table/qyEquipHoleTable.h"

Columns<qyEquipHoleRecord> qyEquipHoleTable::columns() const {
    using R = qyEquipHoleRecord;
    return {&R::index, &R::lvl, &R::cost};
}
