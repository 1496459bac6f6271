#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/home/HomeCall.h"
#include "tables/city/Buildings.h"

struct BuildingUse;

/// A building of the city: its name plate, its marks, and the way into its feature.
class qyBuildingCommon : public Parts {
public:
    qyBuildingCommon(Node& node, const Building& row);
    qyBuildingCommon(const qyBuildingCommon&) = delete;

    void refreshMarks();
    void onTouch();

    const Building& config;

private:
    /// The setting that tells that this player has been inside.
    std::string visitedKey() const;

    const BuildingUse& use_;
    HomeCall news_;
};
