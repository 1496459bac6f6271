/*
 * Sorts the chapters by id, so that the first and last records give the range of ids.
 */
#include "tables/campaign/qyForceTable.h"

void qyForceTable::afterLoad() { sortRecords(&qyForceRecord::id); }

// Never above 1, even if the first chapter has a higher id.
int qyForceTable::getMinForceId() const { return records().empty() ? 1 : std::min(1, records().front().id); }
int qyForceTable::getMaxForceId() const { return records().empty() ? 1 : std::max(1, records().back().id); }
