#include "tables/god/qyGodBaseTable.h"

/// In the order in which they open.
void qyGodBaseTable::afterLoad() { sortRecords(&qyGodBaseRecord::open); }
