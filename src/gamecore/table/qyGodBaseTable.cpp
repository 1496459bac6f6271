#include "gamecore/table/qyGodBaseTable.h"

Columns<qyGodBaseRecord> qyGodBaseTable::columns() const {
    using R = qyGodBaseRecord;
    return {&R::id, &R::name, &R::iconPath, &R::type, &R::desc, &R::open, &R::skills};
}

/// In the order in which they open.
void qyGodBaseTable::afterLoad() { sortRecords(&qyGodBaseRecord::open); }
