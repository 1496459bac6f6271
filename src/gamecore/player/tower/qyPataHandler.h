#pragma once
#include "tables/tower/TowerEnums.h"

/// The player's climb up the tower.
class qyPataHandler {
public:
    /// Opens the tower, or tells what unlocks it.
    void openPata() const;
    static EPataLayerType getLayerType(int layer);
    int getLayer() const;
    int getBestLayer() const;
    /// Whether an award for the total score waits to be taken.
    bool getJiFenNotify() const;
};
