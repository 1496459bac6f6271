#include "gamebase/window/qyLayout.h"

#include <limits>

#include "engine/ColorLayer.h"
#include "engine/Stage.h"
#include "platform/Log.h"

namespace {

constexpr int kBorderZOrder = std::numeric_limits<int>::max();
constexpr int kBorderTouchPriority = -10'000'000;

void addBorder(engine::Node& scene, engine::Rect place) {
    auto* bar = engine::addNew<engine::ColorLayer>(scene, engine::kBlack, 255, place.size);
    bar->setPosition(place.origin);
    bar->setZOrder(kBorderZOrder);
    bar->setTouchHandler([](const engine::Touch&) { return true; }, {.priority = kBorderTouchPriority});
}

}  // namespace

qyLayout::qyLayout(engine::Size frame)
    : FRAME_WIDTH(frame.width),
      FRAME_HEIGHT(frame.height),
      SCALE(isWHRatio4_3() ? frame.width / DESIGN_WIDTH : frame.height / DESIGN_HEIGHT) {}

float qyLayout::fullScreenWndOffsetY() const { return (FRAME_HEIGHT - DESIGN_HEIGHT * SCALE) / 2; }

float qyLayout::fullScreenWndOffsetX() const { return (FRAME_WIDTH - DESIGN_WIDTH * SCALE) / 2; }

engine::Rect qyLayout::seenDesign() const {
    const float width = std::min(DESIGN_WIDTH, FRAME_WIDTH / SCALE);
    return {{(DESIGN_WIDTH - width) / 2, 0}, {width, DESIGN_HEIGHT}};
}

void qyLayout::fit(engine::Node& root) const {
    const engine::Size size = root.contentSize();
    if (size.width <= 0 || size.height <= 0) return;
    const float scale = isWHRatio4_3() ? FRAME_WIDTH / size.width : FRAME_HEIGHT / size.height;
    root.setScale(scale);
    root.setAnchor({0, 0});
    root.setPosition((FRAME_WIDTH - size.width * scale) / 2, (FRAME_HEIGHT - size.height * scale) / 2);
}

const qyLayout& screenLayout() {
    static std::unique_ptr<qyLayout> metrics;
    const engine::Size frame = engine::Stage::instance().frameSize();
    if (!metrics || metrics->FRAME_WIDTH != frame.width || metrics->FRAME_HEIGHT != frame.height) {
        metrics = std::make_unique<qyLayout>(frame);
        platform::logDebug("FRAME_WIDTH={}, FRAME_HEIGHT={}", frame.width, frame.height);
    }
    return *metrics;
}

void addScreenBorders(engine::Node& scene) {
    const qyLayout& layout = screenLayout();
    if (layout.isWHRatio4_3()) {
        const engine::Size size{layout.FRAME_WIDTH, layout.fullScreenWndOffsetY()};
        addBorder(scene, {{0, layout.FRAME_HEIGHT - size.height}, size});
        addBorder(scene, {{0, 0}, size});
    }
    if (layout.isWiderThanDesign() && layout.fullScreenWndOffsetX() > 0) {
        const engine::Size size{layout.fullScreenWndOffsetX(), layout.FRAME_HEIGHT};
        addBorder(scene, {{0, 0}, size});
        addBorder(scene, {{layout.FRAME_WIDTH - size.width, 0}, size});
    }
}
