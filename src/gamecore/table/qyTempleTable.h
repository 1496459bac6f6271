#pragma once
#include "gamebase/data/CsvTable.h"

/// A level of the temple's rooms. The arrays hold the rooms for force, intelligence and constitution.
struct qyTempleRecord {
    int lvl = 0;
    int exp = 0;
    /// The player level that goes beyond this one.
    int requireLvl = 0;
    /// Pairs of attribute and points: what the level gives in all.
    std::array<Value, 3> growth{};
    std::array<int, 3> skillId{};
    std::array<std::string, 3> backSprite{};
};

class qyTempleTable final : public KeyedTable<qyTempleRecord, &qyTempleRecord::lvl> {
public:
    int maxLevel() const;

private:
    Columns<qyTempleRecord> columns() const override;
};
inline qyTempleTable g_TempleTable;
