#pragma once
#include "base/data/CsvTable.h"

/// A level of the temple's rooms. The arrays hold the rooms for force, intelligence and constitution.
struct qyTempleRecord {
    int lvl = 0;
    int exp = 0;
    /// The player level that goes beyond this one.
    int requireLvl = 0;
    /// Pairs of attribute and points: what the level gives in all.
    Columns<Value, 3> growth;
    Columns<int, 3> skillId;
    Columns<std::string, 3> backSprite;
};

class qyTempleTable final : public KeyedTable<&qyTempleRecord::lvl> {
public:
    int maxLevel() const { return highest(&Record::lvl); }
};
extern qyTempleTable g_TempleTable;
