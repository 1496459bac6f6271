/*
 * Looks up offices by id and keeps them sorted from the highest down. afterLoad sets that order
 * and getMaxLevel relies on it by reading just the first row. The other getters answer an unknown
 * id with a neutral value: empty text, white quality or no awards.
 */
#include "gamecore/table/qyOfficeTable.h"

Columns<qyOfficeRecord> qyOfficeTable::columns() const {
    using R = qyOfficeRecord;
    return {&R::officeId, &R::name,           &R::quality,   &R::dailyAward, &R::bestAward,
            &R::award,    &R::initDanGrading, &R::lvlRevise, &R::desc,       &R::conditionDesc,
            &R::ntf,      &R::displayNumber};
}

/// The highest office comes first.
void qyOfficeTable::afterLoad() {
    // Negating the id reverses the order: 1001, 1003 and 1002 become 1003, 1002, 1001.
    sortRecords([](const auto& office) { return -office.officeId; });
}

// Gives an office id such as 1003, not a rank.
int qyOfficeTable::getMaxLevel() const { return records().empty() ? 0 : records().front().officeId; }

std::string qyOfficeTable::getDisplayNumber(int officeId) const {
    const auto* office = getRecord(officeId);
    return office ? office->displayNumber : "";
}

EItemQuality qyOfficeTable::getQuality(int officeId) const {
    const auto* office = getRecord(officeId);
    return office ? office->quality : EItemQuality::White;
}

std::string qyOfficeTable::getOfficeName(int officeId) const {
    const auto* office = getRecord(officeId);
    return office ? office->name.text : "";
}

std::vector<Award> qyOfficeTable::getDailyAwardByOfficeId(int officeId) const {
    const auto* office = getRecord(officeId);
    return office ? office->dailyAward : std::vector<Award>();
}
