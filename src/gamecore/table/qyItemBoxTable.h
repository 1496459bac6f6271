#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/GameEnums.h"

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
    std::vector<const qyItemBoxRecord*> getRecord(int setId) const;

private:
    Columns<qyItemBoxRecord> columns() const override;
};
inline qyItemBoxTable g_ItemBoxTable;
