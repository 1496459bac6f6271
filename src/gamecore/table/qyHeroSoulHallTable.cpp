/*
 * Lists the soul hall columns, sorts the halls by opening level and answers lookups by hall,
 * position and country.
 */
#include "gamecore/table/qyHeroSoulHallTable.h"

Columns<qyHeroSoulHallRecord> qyHeroSoulHallTable::columns() const {
    using R = qyHeroSoulHallRecord;
    return {&R::id, &R::name, &R::country, &R::openLevel, &R::heroId};
}

void qyHeroSoulHallTable::afterLoad() {
    // The id breaks ties between halls that open at the same level.
    sortRecords([](const auto& hall) { return std::pair(hall.openLevel, hall.id); });
}

int qyHeroSoulHallTable::getHeroID(int hallId, int position) const {
    const auto* hall = getRecord(hallId);
    // Positions count from 1, and the check comes before the subtraction, so 0 or 6 never reaches
    // the array.
    const bool exists = hall && position >= 1 && position <= static_cast<int>(hall->heroId.size());
    return exists ? hall->heroId[static_cast<std::size_t>(position - 1)] : 0;
}

std::vector<const qyHeroSoulHallRecord*> qyHeroSoulHallTable::getHeroSoulHallList(
    ECountryType country) const {
    std::vector<const qyHeroSoulHallRecord*> halls;
    for (const auto& hall : records()) {
        if (hall.country == country) halls.push_back(&hall);
    }
    return halls;
}

int qyHeroSoulHallTable::getMinForceId() const {
    // Records are not in id order, so all are scanned. An empty table gives 1000 here and 0 from
    // getMaxForceId.
    int lowest = 1000;
    for (const auto& hall : records()) lowest = std::min(lowest, hall.id);
    return lowest;
}

int qyHeroSoulHallTable::getMaxForceId() const {
    int highest = 0;
    for (const auto& hall : records()) highest = std::max(highest, hall.id);
    return highest;
}
