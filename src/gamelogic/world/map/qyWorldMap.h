#pragma once
#include "engine/MapView.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/world/map/qyMapNodeMgr.h"
#include "gamelogic/world/map/qyMapOpenTitleMgr.h"

/// The map of the world window: the player's land, the places on it and the offers to open more.
class qyWorldMap {
public:
    explicit qyWorldMap(engine::MapView& view);

    /// Only what lies on the screen is shown.
    void objectClip(Node& object) const;
    void centreOn(int nodeId);
    /// Lets everything on the map come slowly.
    void fadeIn();

    void refresh();
    /// Shows the place that was opened last.
    void unlock();
    void update(bool isNewSecond);

private:
    void refreshLand();
    void setOpacity(int opacity);

    engine::MapView& view_;
    Node& land_;
    std::set<WorldCell> shownLand_;

public:
    qyMapNodeMgr mapNodeMgr;
    qyMapOpenTitleMgr openTitleMgr;
};
