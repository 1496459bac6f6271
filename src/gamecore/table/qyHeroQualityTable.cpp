/*
 * Lists the quality columns and splits a quality level into quality and step.
 */
#include "gamecore/table/qyHeroQualityTable.h"

Columns<qyHeroQualityRecord> qyHeroQualityTable::columns() const {
    using R = qyHeroQualityRecord;
    return {&R::qualityLevel, &R::quality};
}

qyHeroQualityTable::Shown qyHeroQualityTable::exchangeHeroQuality(int qualityLevel) const {
    const auto* row = getRecord(qualityLevel);
    if (!row) return {3, 0};
    // The step counts from the lowest level of the same quality: if 4, 5 and 6 share one, 6 gives
    // step 2.
    int first = qualityLevel;
    for (const auto& other : records()) {
        if (other.quality == row->quality) first = std::min(first, other.qualityLevel);
    }
    return {row->quality, qualityLevel - first};
}
