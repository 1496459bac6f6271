#pragma once
#include "gamebase/window/Parts.h"

struct LegionBuildingUse;

/// A building on the legion's grounds: its name, its red dot and the way into its feature.
class qyLegionBuilding : public Parts {
public:
    qyLegionBuilding(Parts& grounds, const LegionBuildingUse& use);
    qyLegionBuilding(const qyLegionBuilding&) = delete;

    void onSecond();
    /// Its name while something waits there that costs nothing, else "".
    std::string freeOffer();
    void onBuildingTouch() const;

private:
    const LegionBuildingUse& use_;
};

/// All of them. The grounds have a node for each.
std::deque<qyLegionBuilding> createLegionBuildings(Parts& grounds);
