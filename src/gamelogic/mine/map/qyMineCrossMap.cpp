/*
 * Keeps the points and altars on the scrolling map in step with the mine handler's current map.
 * They are made on first mention and kept by id, so later refreshes, even for another server,
 * reuse them. One ring animation is shared by all points and moved to whichever is focused.
 */
#include "gamelogic/mine/map/qyMineCrossMap.h"

#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/mine/qyMineCrossDefine.h"

using namespace qyMineCrossDefine;

namespace {

constexpr double kFlight = 0.5;
constexpr float kFar = 0.8F, kNear = 1, kOnPoint = 0.9F;
// Above the points, whose order starts from 20, and the altars, whose order starts from 1000.
constexpr int kOverAll = 5000;

/// The point or altar of that id, put on the map when it is new.
template <class Thing>
Thing& thingOn(Node& map, std::map<int, std::unique_ptr<Thing>>& things, int id) {
    // The lookup makes an empty slot for a new id, which the lines below fill.
    std::unique_ptr<Thing>& thing = things[id];
    if (!thing) {
        thing = std::make_unique<Thing>(id);
        // The map shares ownership of the root node, while the object that drives it belongs to
        // the slot in things.
        map.addChild(thing->root().shared_from_this());
    }
    return *thing;
}

}  // namespace

qyMineCrossMap::qyMineCrossMap(engine::MapView& view)
    : view_(view), effectFocus_(addNew<qyUIAnimation>(*view.container())) {
    effectFocus_->refresh("animation/effect/ui_tishiguangquan/ui_tishiguangquan");
    effectFocus_->setScale(0.5F);
    effectFocus_->setZOrder(kOverAll);
    effectFocus_->setVisible(false);
}

void qyMineCrossMap::doShow() {
    // Starts from the far zoom at once, so that the flight has a way to come nearer.
    view_.setZoom(kFar);
    view_.flyTo({MINE_SCENE.width / 2, MINE_SCENE.height / 2}, kNear, kFlight);
}

void qyMineCrossMap::refresh() {
    const MineMap* map = g_Self->kMineCrossHandler->currentMap();
    // Until a map has come, the ground stays as it is.
    if (!map) return;
    Node& ground = *view_.container();
    for (const MineMap::Point& point : map->PointList)
        thingOn(ground, nodelist_, point.PointId).refresh(point);
    for (const MineMap::Buff& buff : map->BuffList) thingOn(ground, bufflist_, buff.BuffId).refresh(buff);
}

void qyMineCrossMap::onSecond() {
    for (const auto& [id, node] : nodelist_) node->onSecond();
}

void qyMineCrossMap::focusNode(int pointId) {
    const auto node = nodelist_.find(pointId);
    if (node == nodelist_.end()) return;
    const Vec2 place = node->second->root().position();
    view_.flyTo(place, kOnPoint, kFlight);
    effectFocus_->setPosition(place);
    constexpr double kRingSeconds = 1.5;
    effectFocus_->setVisible(true);
    effectFocus_->setAnimation("animation", false);
    // An earlier focus may still be waiting to hide the ring. Focusing at 0 s and again at 1 s
    // would otherwise hide it at 1.5 s, half a second after the second call.
    effectFocus_->stopActions();
    effectFocus_->run(sequence(engine::wait(kRingSeconds), engine::hideNode()));
}
