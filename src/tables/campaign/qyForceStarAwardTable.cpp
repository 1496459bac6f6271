/*
 * Finds a star box by difficulty, chapter and exact star total.
 */
#include "tables/campaign/qyForceStarAwardTable.h"

std::vector<Award> qyForceStarAwardTable::getRecord(ELevelType levelType, int forceId, int starCount) const {
    // The difficulties start at 1. A value of 0 wraps round to a huge number, which the next test
    // also turns away.
    const auto difficulty = static_cast<std::size_t>(levelType) - 1;
    if (difficulty >= 3) return {};
    for (const auto* box : having(&Record::forceId, forceId)) {
        if (box->modes[difficulty].stars == starCount) return box->modes[difficulty].awards;
    }
    return {};
}
