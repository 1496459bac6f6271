/*
 * Lists the columns for a hero's star and its price.
 */
#include "gamecore/table/qyHeroStarUpgradeTable.h"

Columns<qyHeroStarUpgradeRecord> qyHeroStarUpgradeTable::columns() const {
    using R = qyHeroStarUpgradeRecord;
    return {&R::star, &R::gold};
}
