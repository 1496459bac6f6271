#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/world/map/qyWorldMap.h"

/// The world map, from which all its places are reached.
class qyWorld : public qyBaseWnd {
public:
    qyWorld() : qyBaseWnd("world/world") {}

    /// Made with the window.
    std::optional<qyWorldMap> wordMap;

private:
    void build() override;
    void onShown() override;
    void onHidden() override;
    void onFrame(double seconds) override;
};
