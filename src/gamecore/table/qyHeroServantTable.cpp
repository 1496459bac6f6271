/*
 * Lists the servant columns, grouped over a hero's three slots.
 */
#include "gamecore/table/qyHeroServantTable.h"

Columns<qyHeroServantRecord> qyHeroServantTable::columns() const {
    using R = qyHeroServantRecord;
    return {&R::id, Groups(&R::attrType, &R::attrLevel, &R::percent, &R::heroId, &R::specialPercent)};
}
