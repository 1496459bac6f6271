#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/AwardEnums.h"

/// One content of a random set that boxes draw from. The server draws; players see what is in.
struct qyItemBoxRecord {
    int id = 0;
    ECommonAwardType awardType{};
    int templateId = 0;
    int count = 0;
    int weight = 0;
    bool isNotify = false;
    bool bPreview = false;
};

class qyItemBoxTable final : public ListTable<qyItemBoxRecord> {
public:
    /// All contents of a set.
    List getRecord(int setId) const { return having(&Record::id, setId); }
};
extern qyItemBoxTable g_ItemBoxTable;
