/*
 * Turns the phases of a touch into a pressed state and control events. press() fixes what holds
 * for the whole touch, the allowed reach and the surroundings; drag() and release() then act on
 * what mayTap() says. send() tells the global listener first and the control's own handler after
 * it.
 */
#include "engine/Control.h"

#include <limits>

#include "engine/ScrollView.h"

namespace engine {
namespace {

std::function<void(ControlEvent, Control&)>& globalListener() {
    static std::function<void(ControlEvent, Control&)> listener;
    return listener;
}

}  // namespace

Control::Control() {
    setTouchHandler([this](const Touch& touch) { return handleTouch(touch); });
}

void Control::on(ControlEvent event, Handler handler) {
    // Shared, so that send() can keep a running handler alive while it is replaced. An empty one
    // clears the event.
    handlers_[static_cast<std::size_t>(event)] =
        handler ? std::make_shared<Handler>(std::move(handler)) : nullptr;
}

void Control::setGlobalListener(std::function<void(ControlEvent, Control&)> listener) {
    globalListener() = std::move(listener);
}

void Control::send(ControlEvent event) {
    if (surroundings_.expired()) return;  // an earlier handler closed them, and this one may use what is gone
    // Held, since handlers may replace themselves and drop the control.
    const NodePtr self = shared_from_this();
    if (const auto listener = globalListener()) listener(event, *this);
    if (const auto handler = handlers_[static_cast<std::size_t>(event)]) (*handler)();
}

void Control::setEnabled(bool enabled) {
    enabled_ = enabled;
    setGrey(!enabled);
}

void Control::setSwallowsTouches(bool swallows) {
    TouchOptions options = touchOptions();
    options.swallow = swallows;
    setTouchOptions(options);
}

void Control::setTouchPriority(int priority) {
    TouchOptions options = touchOptions();
    options.priority = priority;
    setTouchOptions(options);
}

bool Control::handleTouch(const Touch& touch) {
    switch (touch.phase) {
        case TouchPhase::Began:
            return press();
        case TouchPhase::Moved:
            drag(touch);
            break;
        case TouchPhase::Ended:
            // Asked anew at the end: a control disabled or hidden during the touch sends
            // ReleaseOutside.
            release(mayTap(touch) && enabled_ && isVisibleInTree());
            break;
        case TouchPhase::Cancelled:
            release(false);
            break;
    }
    return true;
}

bool Control::press() {
    const ScrollView* list = ScrollView::around(*this);
    const bool onlyStopsTheList = list && list->isGliding();
    if (!enabled_ || onlyStopsTheList) return false;
    // The control's own tolerance goes first, then the limit inside a list; elsewhere distance
    // alone never ends a tap.
    reach_ = moveTolerance_.value_or(list ? MOVE_TEST_DELTA : std::numeric_limits<float>::infinity());
    dragged_ = false;
    // Must be set before the first send(), which stays silent while this is expired. Without a
    // parent the control watches itself.
    surroundings_ = parent() ? parent()->weak() : weak();
    setPressed(true);
    send(ControlEvent::Down);
    return true;
}

void Control::drag(const Touch& touch) {
    const bool inside = mayTap(touch);
    // Read before setPressed() changes it, so DragExit comes only with the move that ends the
    // press. A finger that slid off within its reach may come back and press again.
    const bool leaves = pressed_ && !inside;
    setPressed(inside);
    send(ControlEvent::Moved);
    if (leaves) send(ControlEvent::DragExit);
    if (!inside) send(ControlEvent::DragOutside);
}

void Control::release(bool tapped) {
    // Comes before the events, so their handlers already find the control released.
    setPressed(false);
    send(tapped ? ControlEvent::ReleaseInside : ControlEvent::ReleaseOutside);
    send(ControlEvent::End);
}

/// Whether the finger is still on the control and never dragged it. From a small one it may slip a little.
bool Control::mayTap(const Touch& touch) {
    if (!parent()) return false;
    const Vec2 way = touch.position - touch.start;
    // Stays set for the rest of the touch: with a reach of 10, a finger that went 12 away and came
    // back no longer taps.
    dragged_ |= std::hypot(way.x, way.y) > reach_ || touch.second;
    return !dragged_ && (containsWorld(touch.position) || (!isDrag(way) && isBeside(touch.position)));
}

bool Control::isBeside(Vec2 world) const {
    const Vec2 place = toLocal(world);
    const Size size = contentSize();
    // Measures from the nearest point of the control, in world coordinates, so its own scale
    // doesn't change the allowed slip.
    return !isDrag(world -
                   toWorld({std::clamp(place.x, 0.0F, size.width), std::clamp(place.y, 0.0F, size.height)}));
}

void Control::setPressed(bool pressed) {
    // drag() calls this on every move, but onPressChanged() should run only for real changes.
    if (pressed == pressed_) return;
    pressed_ = pressed;
    onPressChanged();
}

}  // namespace engine
