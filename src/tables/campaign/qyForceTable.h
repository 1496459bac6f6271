#pragma once
#include "base/data/CsvTable.h"

/// A chapter of the campaign. Its position among the chapters equals its id.
struct qyForceRecord {
    int id = 0;
    LocText name;
    /// The player level that enters it.
    int loginLevel = 0;
    /// Free fights a day on each level, by difficulty; -1 for no limit.
    int normalMaxFight = 0;
    int eliteMaxFight = 0;
    int nightmareMaxFight = 0;
    int bgId = 0;
    std::string sound;
};

class qyForceTable final : public KeyedTable<&qyForceRecord::id> {
public:
    const std::string& getRecordName(int forceId) const { return getOrEmpty(forceId).name; }
    int getMinForceId() const;
    int getMaxForceId() const;

private:
    void afterLoad() override;
};
extern qyForceTable g_ForceTable;
