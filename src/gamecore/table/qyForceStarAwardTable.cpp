/*
 * Lists the star box columns and finds a box's awards.
 */
#include "gamecore/table/qyForceStarAwardTable.h"

Columns<qyForceStarAwardRecord> qyForceStarAwardTable::columns() const {
    using R = qyForceStarAwardRecord;
    return {&R::forceId, Groups(&R::stars, &R::awards)};
}

std::vector<Award> qyForceStarAwardTable::getRecord(ELevelType levelType, int forceId, int starCount) const {
    // Level type 1 is index 0; 0 wraps to a huge number and, like 4, gives no awards.
    const auto difficulty = static_cast<std::size_t>(levelType) - 1;
    if (difficulty >= 3) return {};
    for (const auto& box : records()) {
        if (box.forceId == forceId && box.stars[difficulty] == starCount) return box.awards[difficulty];
    }
    return {};
}
