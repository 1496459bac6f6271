#pragma once
#include "base/data/CsvTable.h"

/// A battle treasure's skill and its two values: the first grows with the treasures' power, the second with
/// the skill's level.
struct qyGodSkillRecord {
    int id = 0;
    LocText name;
    std::string iconPath;
    /// A format for the two values.
    LocText desc;
    double base1 = 0;
    double base2 = 0;
    double powerFactor = 0;
    double lvlFactor = 0;
};

extern KeyedTable<&qyGodSkillRecord::id> g_GodSkillTable;
