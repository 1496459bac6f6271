#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What so many points of an event for newcomers bring.
struct qyNewerTargetAwardRecord {
    /// The points.
    int id = 0;
    std::vector<Award> award;
};

/// Its records stand in the order of their points.
class qyNewerTargetAwardTable : public KeyedTable<&qyNewerTargetAwardRecord::id> {
protected:
    void afterLoad() override { sortRecords(&Record::id); }
};
extern qyNewerTargetAwardTable g_NewerTargetAwardTable, g_NewerNextTargetAwardTable;
