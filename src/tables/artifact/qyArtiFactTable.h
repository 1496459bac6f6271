#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// A siege engine, war boat or the like.
struct qyArtiFactRecord {
    int id = 0;
    LocText name;
    std::string icon;
    EItemQuality quality{};
    std::vector<int> skillList;
    std::vector<int> phaseSkillList;
    double phaseBase = 0;
    double phaseGrowth = 0;
    double fvBase = 0;
    double fvGrowth = 0;
    /// The item of which copies are spent on its levels.
    int templateId = 0;
};

extern KeyedTable<&qyArtiFactRecord::id> g_ArtiFactTable;
