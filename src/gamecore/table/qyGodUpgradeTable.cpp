/*
 * Lists the columns of god levels: experience and power.
 */
#include "gamecore/table/qyGodUpgradeTable.h"

Columns<qyGodUpgradeRecord> qyGodUpgradeTable::columns() const {
    using R = qyGodUpgradeRecord;
    return {&R::id, &R::exp, &R::power};
}
