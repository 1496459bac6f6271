#pragma once
#include "gamelogic/world/map/MapLayer.h"

class qyMapNodeOpenDlg;

/// What stands on the map in the place of what isn't open yet: the price of opening it, or the scouts that
/// the next places take.
class qyMapOpenTitleMgr : public MapLayer {
public:
    using MapLayer::MapLayer;

    /// By the ids of their places.
    std::map<int, std::shared_ptr<qyMapNodeOpenDlg>> nodelist;

    void refreshInfo();
    /// Every frame.
    void update() const;
};
