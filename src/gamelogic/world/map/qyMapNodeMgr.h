#pragma once
#include "gamelogic/world/map/MapLayer.h"
#include "gamelogic/world/map/qyWordHelp.h"

/// The places that can be seen on the world map. They are made when the server first tells of them, and later
/// only hidden.
class qyMapNodeMgr : public MapLayer {
public:
    qyMapNodeMgr(Node& parentLayer, const qyWorldMap* worldMap);

    /// All but the blank places, and those on which something waits.
    MapNodes nodelist;
    MapNodes randNodelist;

    qyMapNodeBase* getNodeById(int nodeId) const;
    /// The place under a point of the map, or null.
    qyMapNodeBase* pick(Vec2 point) const;

    /// Show the state of the world anew.
    void initNodes();
    void initRandNodeInfo();
    /// Shows the place that was opened last.
    void unlockNode();
    /// For another day, or a feature that was opened since.
    void refreshBosses();

    void forgetTaps();

    /// Every frame.
    void update(bool isNewSecond);

private:
    void show(int nodeId, MapNodes& list, int state = 0);
};
