/*
 * Lists the requirements and gains of raising a hero's quality.
 */
#include "gamecore/table/qyHeroQualityUpgradeTable.h"

Columns<qyHeroQualityUpgradeRecord> qyHeroQualityUpgradeTable::columns() const {
    using R = qyHeroQualityUpgradeRecord;
    return {&R::id, &R::quality, &R::heroLvl, &R::gold, &R::item, &R::attrPhase};
}
