#include "engine/Wheel.h"

#include "engine/MapView.h"
#include "engine/Stage.h"
#include "engine/TouchDispatcher.h"

namespace engine {
namespace {

constexpr float kZoomPerNotch = 1.12F;
constexpr float kWayPerNotch = 90;

ScrollView* scrollViewAt(Node* node) {
    for (; node; node = node->parent()) {
        auto* view = dynamic_cast<ScrollView*>(node);
        if (view && view->isScrollable()) return view;
    }
    return nullptr;
}

}  // namespace

void turnWheel(Vec2 world, float notches) {
    const Stage& stage = Stage::instance();
    if (!stage.scene() || stage.touchesLocked()) return;
    const NodePtr touched = TouchDispatcher::uppermostAt(*stage.scene(), world);
    ScrollView* view = scrollViewAt(touched.get());
    if (!view) return;
    if (auto* map = dynamic_cast<MapView*>(view))
        return map->setZoom(map->zoom() * std::pow(kZoomPerNotch, notches), map->toLocal(world));
    const Vec2 way = view->direction() == Direction::Horizontal ? Vec2{1, 0} : Vec2{0, -1};
    view->setContentOffset(view->contentOffset() + way * (notches * kWayPerNotch));
}

}  // namespace engine
