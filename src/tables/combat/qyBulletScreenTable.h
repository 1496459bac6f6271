#pragma once
#include "base/data/CsvTable.h"
#include "tables/combat/CombatEnums.h"

/// A canned comment that drifts over a battle.
struct qyBulletScreenRecord {
    EBarrageDungeonType typeId{};
    int subType = 0;
    int orderid = 0;
    LocText sMsg;
};

class qyBulletScreenTable final : public ListTable<qyBulletScreenRecord> {
public:
    /// The campaign's comments stand in for a type without any, those of sub-type 1 for a missing sub-type.
    List getRecord(EBarrageDungeonType type, int subType) const;
};
extern qyBulletScreenTable g_BulletScreenTable;
