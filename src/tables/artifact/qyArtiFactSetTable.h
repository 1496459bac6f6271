/*
 * Describes artifact sets, keyed by id, with their members, skills and phase values.
 */
#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// Three artifacts that belong together.
struct qyArtiFactSetRecord {
    int id = 0;
    LocText name;
    // Ids of rows in g_ArtiFactTable.
    std::vector<int> setList;
    EItemQuality quality{};
    std::vector<int> skillList;
    std::vector<int> phaseSkillList;
    // The value at phase 1, before artifactPhaseValue applies the quality's rate.
    double phaseBase = 0;
    double phaseGrowth = 0;
    double fvBase = 0;
    double fvGrowth = 0;
    int preshow = 0;
    std::string icon;
};

extern KeyedTable<&qyArtiFactSetRecord::id> g_ArtiFactSetTable;
