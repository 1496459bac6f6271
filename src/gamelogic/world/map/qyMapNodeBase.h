#pragma once
#include "gamebase/window/Parts.h"
#include "tables/world/qyWorldNodeTable.h"

/// The map's height in points. Places are counted from its upper edge.
inline constexpr float WORLD_SCENE_HEIGHT = 1800;

/// A place of the world map. It stands on its lower left corner, and its size is where a tap finds it.
class qyMapNodeBase : public Node {
public:
    struct Look {
        /// A template of ui/layout/world/map_nodes.xml.
        std::string_view layout;
        Size tapArea;
        /// Whether it goes from the map when the server no longer tells of it.
        bool canHide = true;
    };
    qyMapNodeBase(const qyWorldNodeRecord& record, const Look& look);

    const qyWorldNodeRecord& record;
    /// What is seen of it.
    Parts layer;
    Sprite& resBg;

    /// By a point of the map.
    bool pickTest(Vec2 point) const;
    /// Shows that it was tapped, and then does what it does.
    void doClickAction();
    /// For a map that was left before the tap had its effect.
    void forgetTap();
    void setlayerVisible(bool shown);

    virtual void onClick() {}
    /// Shows how things stand there: an EWorldNodeOccupyType at a resource point, what was found at a blank
    /// one, else 0.
    virtual void refresh(int /*state*/ = 0) { layer.root().setVisible(true); }
    /// Once a second while the place is in view.
    virtual void onSecond() {}

protected:
    /// A label beside the time that is left, or neither.
    void showTimeLeft(std::optional<double> seconds);

private:
    bool canHide_;
};

// The kinds of places, each with a file of its own.
std::shared_ptr<qyMapNodeBase> createMapNodeMainCity(const qyWorldNodeRecord& record);
std::shared_ptr<qyMapNodeBase> createMapNodeBoss(const qyWorldNodeRecord& record);
std::shared_ptr<qyMapNodeBase> createMapNodeGodDomain(const qyWorldNodeRecord& record);
std::shared_ptr<qyMapNodeBase> createMapNodeRes(const qyWorldNodeRecord& record);
std::shared_ptr<qyMapNodeBase> createMapNodeTask(const qyWorldNodeRecord& record);
std::shared_ptr<qyMapNodeBase> createMapNodeRand(const qyWorldNodeRecord& record);
