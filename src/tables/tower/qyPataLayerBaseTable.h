#pragma once
#include "base/data/CsvTable.h"
#include "tables/tower/TowerEnums.h"

/// What awaits the player on a layer of the tower.
struct qyPataLayerBaseRecord {
    int layer = 0;
    EPataLayerType layerType = EPataLayerType::Fight;
};

class qyPataLayerBaseTable final : public KeyedTable<&qyPataLayerBaseRecord::layer> {
public:
    /// Also the top layer, as they follow each other from 1 on.
    int number() const { return static_cast<int>(records().size()); }
    /// A layer without a row is one to fight on.
    EPataLayerType typeOf(int layer) const { return getOrEmpty(layer).layerType; }
    /// How many of a kind lie above a layer, up to another one.
    int countBetween(EPataLayerType type, int above, int upTo) const {
        return static_cast<int>(having([&](const auto& row) {
                                    return row.layerType == type && row.layer > above && row.layer <= upTo;
                                }).size());
    }
};
extern qyPataLayerBaseTable g_PataLayerBaseTable;
