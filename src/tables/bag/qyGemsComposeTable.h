#pragma once
#include "base/data/CsvTable.h"

/// A gem that composing gems of a level can yield.
struct xkGemsComposeRecord {
    int level = 0;
    int templateId = 0;
    int weight = 0;
};

class qyGemsComposeTable final : public ListTable<xkGemsComposeRecord> {
public:
    List getRecordBylevel(int level) const { return having(&Record::level, level); }
};
extern qyGemsComposeTable g_GemsComposeTable;
