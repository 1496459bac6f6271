/*
 * Adds zooming, flights and picking to a scroll view. The container is the map and its scale the
 * zoom; pinches and flights change it through `setZoom`, which clamps it and corrects the offset.
 * `glass_` watches the fingers and also runs the flight, so its running actions tell `pinch` when
 * to keep out.
 */
#include "engine/MapView.h"

namespace engine {

// The lower limit stays above 0 because `setZoom` divides by the zoom, and the upper never falls
// below it, as `std::clamp` requires.
MapView::MapView(Size viewSize, Size mapSize, float leastZoom, float greatestZoom)
    : ScrollView(viewSize, Direction::Both),
      glass_(addNew<Node>(*this)),
      leastZoom_(std::max(leastZoom, 0.01F)),
      greatestZoom_(std::max(leastZoom_, greatestZoom)) {
    setBounces(false);
    container()->setContentSize(mapSize);
    setZoom(1);
    scrollToTop();
    glass_->setContentSize(viewSize);
    glass_->setZOrder(1);
    glass_->setTouchHandler([this](const Touch& touch) { return pinch(touch), true; }, {.swallow = false});
}

void MapView::setContentSize(Size viewSize) {
    ScrollView::setContentSize(viewSize);
    glass_->setContentSize(viewSize);
}

void MapView::setZoom(float wanted, std::optional<Vec2> around) {
    const Vec2 fixed = around.value_or(middle());
    // With an offset of -100 at zoom 1, the view's 200 shows the map's 300. At zoom 2 the offset
    // becomes 200 - 600 = -400, and 300 stays there.
    const Vec2 mapPoint = (fixed - contentOffset()) * (1 / zoom());
    container()->setScale(std::clamp(wanted, leastZoom_, greatestZoom_));
    setContentOffset(fixed - mapPoint * zoom());
}

void MapView::centreOn(Vec2 mapPoint, bool animated) {
    setContentOffset(middle() - mapPoint * zoom(), animated);
}

void MapView::flyTo(Vec2 mapPoint, float wanted, double seconds) {
    const Vec2 from = (middle() - contentOffset()) * (1 / zoom());
    // A new flight replaces one under way.
    glass_->stopActions();
    glass_->run(easeSineOut(tween(seconds, 0, 1, [=, this, before = zoom()](double share) {
        setZoom(std::lerp(before, wanted, static_cast<float>(share)));
        // Comes after `setZoom`, since `centreOn` reckons with the new zoom.
        centreOn(from + (mapPoint - from) * static_cast<float>(share));
    })));
}

void MapView::onPick(std::function<void(Vec2)> handler) {
    container()->setTouchHandler([this, handler = std::move(handler)](const Touch& touch) {
        // A touch that lands on a gliding map isn't a tap.
        if (touch.phase == TouchPhase::Began) isTap_ = !isGliding();
        if (touch.second || isDrag(touch.position - touch.start)) isTap_ = false;
        if (touch.phase == TouchPhase::Ended && isTap_ && handler)
            handler(container()->toLocal(touch.position));
        return true;
    });
}

void MapView::pinch(const Touch& touch) {
    // Other events reset the distance, so a pinch's first move only measures. From 100 to 120 the
    // zoom then grows by 1.2.
    const float before = std::exchange(fingerDistance_, 0);
    if (touch.phase != TouchPhase::Moved || !touch.second || glass_->runningActions() > 0) return;
    const Vec2 first = toLocal(touch.position), second = toLocal(*touch.second);
    fingerDistance_ = std::hypot(second.x - first.x, second.y - first.y);
    if (before > 0) setZoom(zoom() * fingerDistance_ / before, (first + second) * 0.5F);
}

}  // namespace engine
