#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A red packet that members send to their legion.
struct qyLegionHongbaoRecord {
    int type = 0;
    LocText name;
    int diamond = 0;
    /// What the sender receives.
    std::vector<Award> awardList;
    /// The whole content, for all shares together.
    std::vector<Award> hongbao;
    int num = 0;
    /// The least that a share holds.
    int min = 0;
    int needVip = 0;
};

/// Its records stand in the order of their types.
class qyLegionHongbaoTable : public KeyedTable<&qyLegionHongbaoRecord::type> {
public:
    const std::string& getHongbaoName(int type) const { return getOrEmpty(type).name; }

protected:
    void afterLoad() override { sortRecords(&Record::type); }
};
extern qyLegionHongbaoTable g_LegionHongbaoTable;
