/*
 * Sorts the halls by opening level, then id, which country lists rely on.
 */
#include "tables/hero/qyHeroSoulHallTable.h"

void qyHeroSoulHallTable::afterLoad() {
    sortRecords([](const auto& hall) { return std::pair(hall.openLevel, hall.id); });
}
