/*
 * Draws the player's land and joins it with the places and the offers that lie on the same
 * scrolling container. A refresh brings all three up to date, an unlock only redraws what one new
 * place changes, and update runs each frame to pass the time on and clip what is off the screen.
 * Taps on the map go to the place that mapNodeMgr finds under the point.
 */
#include "gamelogic/world/map/qyWorldMap.h"

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"

namespace {

// As tools/tables/world/world.py lays the cells out.
constexpr Size kCell{140, 72};
constexpr Vec2 kMiddle{1355, WORLD_SCENE_HEIGHT - 916};

// Cells are diamonds: x runs up to the right, y up to the left. Cell (2, 1) lies 70 to the right
// of kMiddle and 108 above it.
Vec2 middleOf(WorldCell cell) {
    return kMiddle + Vec2{static_cast<float>(cell.x - cell.y) * kCell.width / 2,
                          static_cast<float>(cell.x + cell.y) * kCell.height / 2};
}

/// The border that a cell shares with each neighbour; the lower ones are the same picture upside down.
struct Border {
    WorldCell way;
    bool flipped, lower;
};
// The way (1, 0) leads to the upper right and uses the picture as it is; (-1, 0) leads to the
// lower left and needs it turned both ways.
constexpr Border kBorders[] = {
    {{1, 0}, false, false}, {{0, 1}, true, false}, {{0, -1}, false, true}, {{-1, 0}, true, true}};

}  // namespace

qyWorldMap::qyWorldMap(engine::MapView& view)
    : view_(view),
      land_(*addNew<Node>(*view.container())),
      mapNodeMgr(*view.container(), this),
      openTitleMgr(*view.container(), this) {
    view_.onPick([this](Vec2 point) {
        if (qyMapNodeBase* node = mapNodeMgr.pick(point)) node->doClickAction();
    });
    if (const auto* city = g_WorldNodeTable.maincityRecord) centreOn(city->id);
}

void qyWorldMap::objectClip(Node& object) const {
    // Names, badges and pictures reach beyond a place's own area.
    constexpr float kMargin = 120;
    // From map to screen: at zoom 0.5 and offset -300, an object at x 1000 stands at 200.
    const Vec2 place = object.position() * view_.zoom() + view_.contentOffset();
    const Size seen = view_.contentSize();
    object.setVisible(place.x > -2 * kMargin && place.x < seen.width + kMargin && place.y > -2 * kMargin &&
                      place.y < seen.height + kMargin);
}

void qyWorldMap::centreOn(int nodeId) {
    const qyWorldNodeRecord& node = g_WorldNodeTable.getOrEmpty(nodeId);
    view_.centreOn({static_cast<float>(node.pixelX), WORLD_SCENE_HEIGHT - static_cast<float>(node.pixelY)});
}

void qyWorldMap::fadeIn() {
    constexpr double kSeconds = 0.4;
    // A fade that still runs is stopped, or both would set the opacity by turns. The land only
    // runs the tween and isn't faded itself.
    land_.stopActions();
    land_.run(
        engine::tween(kSeconds, 0, 255, [this](double opacity) { setOpacity(static_cast<int>(opacity)); }));
}

void qyWorldMap::setOpacity(int opacity) {
    for (MapLayer* layer : {static_cast<MapLayer*>(&mapNodeMgr), static_cast<MapLayer*>(&openTitleMgr)}) {
        layer->nodeLayer.setOpacity(opacity);
        layer->setLayerOpacity(opacity);
    }
}

void qyWorldMap::refresh() {
    refreshLand();
    mapNodeMgr.initNodes();
    mapNodeMgr.initRandNodeInfo();
    openTitleMgr.refreshInfo();
}

void qyWorldMap::unlock() {
    refreshLand();
    mapNodeMgr.unlockNode();
    openTitleMgr.refreshInfo();
}

void qyWorldMap::update(bool isNewSecond) {
    mapNodeMgr.update(isNewSecond);
    openTitleMgr.update();
}

void qyWorldMap::refreshLand() {
    const qyWorldHandler& world = *g_Self->kWorldHandler;
    // Sprites are made anew only when the set of open cells has changed, so repeated refreshes
    // cost little.
    if (shownLand_ == world.openGridList) return;
    shownLand_ = world.openGridList;
    land_.removeAllChildren();
    for (const WorldCell cell : world.openGridList) {
        addNew<Sprite>(land_, "image/world/land.png")->setPosition(middleOf(cell));
        for (const Border& border : kBorders) {
            // A line is drawn only towards a closed neighbour, so two open cells side by side have
            // none between them.
            if (world.isNodeOpenByIndex(cell.x + border.way.x, cell.y + border.way.y)) continue;
            auto* line = addNew<Sprite>(land_, "image/world/border.png");
            line->setPosition(middleOf(cell));
            line->setFlipped(border.flipped);
            if (border.lower) line->setScale(1, -1);
        }
    }
}
