#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The award for having come on so many days.
struct qyActLoginDiamondRecord {
    int day = 0;
    Award award;
};

class qyActLoginDiamondTable final : public KeyedTable<&qyActLoginDiamondRecord::day> {
public:
    int getMaxDay() const { return highest(&Record::day); }
};
extern qyActLoginDiamondTable g_ActLoginDiamondTable;
