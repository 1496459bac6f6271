#pragma once
#include "base/data/CsvTable.h"

struct qyVipTequanRecord {
    int vipLevel = 0;
    /// A line each, empty ones among them.
    Columns<LocText, 22> vipDescList;
};

/// What each VIP level grants, in words.
class qyVipTequanTable final : public KeyedTable<&qyVipTequanRecord::vipLevel> {
public:
    std::vector<std::string> getVipLevelDesc(int vipLevel) const;
};
extern qyVipTequanTable g_VipTequanTable;
