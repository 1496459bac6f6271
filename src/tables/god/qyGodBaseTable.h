#pragma once
#include "base/data/CsvTable.h"

/// A divine weapon that strengthens the line-up.
struct qyGodBaseRecord {
    int id = 0;
    LocText name;
    std::string iconPath;
    int type = 0;
    LocText desc;
    /// The chapter that opens it, 0 when it is open from the start.
    int open = 0;
    std::vector<int> skills;
};

class qyGodBaseTable final : public KeyedTable<&qyGodBaseRecord::id> {
    void afterLoad() override;
};
extern qyGodBaseTable g_GodBaseTable;
