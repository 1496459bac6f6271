#pragma once
#include "base/data/CsvTable.h"

struct qyArtiFactSkillRecord {
    int id = 0;
    /// Describes the skill.
    LocText name;
    int buffId = 0;
    double baseVar = 0;
    double baseGrowth = 0;
    double setVal = 0;
    double setGrowth = 0;
    /// Whether it raises; else it lowers.
    bool type = false;
};

extern KeyedTable<&qyArtiFactSkillRecord::id> g_ArtiFactSkillTable;
