/*
 * Lists the chapter columns, keeps chapters sorted by id, and answers for names and the id range.
 */
#include "gamecore/table/qyForceTable.h"

Columns<qyForceRecord> qyForceTable::columns() const {
    using R = qyForceRecord;
    return {&R::id,   &R::name, &R::loginLevel, &R::normalMaxFight, &R::eliteMaxFight, &R::nightmareMaxFight,
            &R::bgId, &R::sound};
}

// getMinForceId and getMaxForceId read the first and last record, so they depend on this order.
void qyForceTable::afterLoad() { sortRecords(&qyForceRecord::id); }

std::string qyForceTable::getRecordName(int forceId) const {
    const auto* chapter = getRecord(forceId);
    return chapter ? chapter->name.text : "";
}

// Never above 1, even when ids start at 3.
int qyForceTable::getMinForceId() const { return records().empty() ? 1 : std::min(1, records().front().id); }
int qyForceTable::getMaxForceId() const { return records().empty() ? 1 : std::max(1, records().back().id); }
