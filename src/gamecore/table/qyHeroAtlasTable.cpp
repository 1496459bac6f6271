/*
 * Lists the atlas columns and finds an entry by hero.
 */
#include "gamecore/table/qyHeroAtlasTable.h"

Columns<qyHeroAtlasRecord> qyHeroAtlasTable::columns() const {
    using R = qyHeroAtlasRecord;
    return {&R::id, &R::tid, &R::awardList, &R::iconScale, &R::position};
}

// Compares tid, not the table's id; the first match wins, and no match gives null.
const qyHeroAtlasRecord* qyHeroAtlasTable::getRecordByHero(int heroId) const {
    const auto found = std::ranges::find(records(), heroId, &qyHeroAtlasRecord::tid);
    return found == records().end() ? nullptr : &*found;
}
