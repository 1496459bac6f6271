/*
 * Turns wheel notches into a zoom of the map or a shift of the list at that place, and does
 * nothing where there is neither or while touches are locked.
 */
#include "engine/Wheel.h"

#include "engine/MapView.h"
#include "engine/Stage.h"

namespace engine {
namespace {

constexpr float kZoomPerNotch = 1.12F;
constexpr float kWayPerNotch = 90;

}  // namespace

void turnWheel(Vec2 world, float notches) {
    ScrollView* view = ScrollView::at(world);
    if (!view || Stage::instance().touchesLocked()) return;
    // Notches multiply: two up zoom by 1.2544, and two down undo it.
    if (auto* map = dynamic_cast<MapView*>(view))
        return map->setZoom(map->zoom() * std::pow(kZoomPerNotch, notches), map->toLocal(world));
    const Vec2 way = view->direction() == Direction::Horizontal ? Vec2{1, 0} : Vec2{0, -1};
    view->setContentOffset(view->contentOffset() + way * (notches * kWayPerNotch));
}

}  // namespace engine
