#pragma once
#include "base/data/CsvTable.h"

/// Where the road between two neighbouring points bends. A straight one has no record.
struct qyWarPositionRecord {
    int pointId1 = 0, pointId2 = 0;
    std::vector<int> position;
};

class qyWarMapPointPositionTable
    : public KeyedTable<&qyWarPositionRecord::pointId1, &qyWarPositionRecord::pointId2> {
public:
    /// The same in either direction.
    const Record* getRecord(int from, int to) const {
        const Record* there = KeyedTable::getRecord(from, to);
        return there ? there : KeyedTable::getRecord(to, from);
    }
};
extern qyWarMapPointPositionTable g_WarMapPointPositionTable;
