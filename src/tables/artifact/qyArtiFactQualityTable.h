/*
 * Holds, for each item quality, the rates and the refining cost of artifacts.
 */
#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

struct qyArtiFactQualityRecord {
    EItemQuality quality{};
    // A factor: 1 leaves a skill value unchanged, 0 wipes it out.
    double attrRate = 0;
    double fvRate = 0;
    /// Artifact money for one refining.
    int cuilianCost = 0;
};

extern KeyedTable<&qyArtiFactQualityRecord::quality> g_ArtiFactQualityTable;
