/*
 * Describes one row per artifact quality, with its two rates and its refining cost, looked up by
 * that quality.
 */
#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

struct qyArtiFactQualityRecord {
    EItemQuality quality{};
    double attrRate = 0;
    double fvRate = 0;
    /// Artifact money for one refining.
    int cuilianCost = 0;
};

extern KeyedTable<&qyArtiFactQualityRecord::quality> g_ArtiFactQualityTable;
