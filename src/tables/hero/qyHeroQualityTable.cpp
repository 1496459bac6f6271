/*
 * Turns a quality level into a colour and a plus.
 */
#include "tables/hero/qyHeroQualityTable.h"

qyHeroQualityTable::Shown qyHeroQualityTable::exchangeHeroQuality(int qualityLevel) const {
    const auto* row = getRecord(qualityLevel);
    if (!row) return {3, 0};
    const List colour = having(&Record::quality, row->quality);
    // The list holds at least the row itself, so there is a minimum. If a colour spans levels 4 to
    // 6, level 6 shows plus 2.
    const int lowest = (*std::ranges::min_element(colour, {}, &Record::qualityLevel))->qualityLevel;
    return {row->quality, qualityLevel - lowest};
}
