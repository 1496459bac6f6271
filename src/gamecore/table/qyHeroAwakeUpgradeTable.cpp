/*
 * Lists the item cost columns by awakening and star.
 */
#include "gamecore/table/qyHeroAwakeUpgradeTable.h"

Columns<qyHeroAwakeUpgradeRecord> qyHeroAwakeUpgradeTable::columns() const {
    using R = qyHeroAwakeUpgradeRecord;
    return {&R::awakenId, &R::star, &R::item};
}
