#pragma once
#include "base/data/CsvTable.h"
#include "tables/tower/TowerEnums.h"

/// What awaits the player on a layer of the tower.
struct qyPataLayerBaseRecord {
    int layer = 0;
    EPataLayerType layerType = EPataLayerType::Fight;
};
extern KeyedTable<&qyPataLayerBaseRecord::layer> g_PataLayerBaseTable;
