#pragma once
#include "gamebase/Ui.h"

class qyWorldMap;

/// What lies on the world map and fades as one.
class MapLayer {
public:
    MapLayer(Node& parentLayer, const qyWorldMap* worldMap)
        : nodeLayer(*addNew<Node>(parentLayer)), worldmap(worldMap) {
        nodeLayer.setCascadesOpacity(true);
    }

    Node& nodeLayer;
    /// Leaves out what lies beyond the screen. Without a map nothing moves on.
    const qyWorldMap* worldmap;

    /// Half faded, it goes.
    void setLayerOpacity(int opacity) { setLayerVisible(opacity > 150); }
    void setLayerVisible(bool shown) { nodeLayer.setVisible(shown); }
};
