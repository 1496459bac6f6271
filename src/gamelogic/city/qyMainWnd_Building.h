#pragma once
#include "gamelogic/city/Strollers.h"
#include "gamelogic/city/qyBuildingCommon.h"

/// What stands and walks in the city.
class qyMainWnd_Building {
public:
    /// Also asks the server who is to stroll.
    explicit qyMainWnd_Building(Parts city);

    // For a number that is no building these answer nothing.
    qyBuildingCommon* getBuilding(EBuildingType type);
    /// What the tutorial points at.
    Node* getBuildNode(EBuildingType type);
    std::optional<Vec2> getBuildPos(EBuildingType type);

    void onSecond();

private:
    Parts city_;
    std::map<EBuildingType, qyBuildingCommon> buildings_;
    Strollers strollers_;
};
