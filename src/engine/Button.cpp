#include "engine/Button.h"

#include <limits>

#include "engine/ScrollView.h"

namespace engine {
namespace {

constexpr float kPressedScale = 1.06F;
constexpr double kZoomPerSecond = 1.2;

std::function<void(ControlEvent, Control&)>& globalListener() {
    static std::function<void(ControlEvent, Control&)> listener;
    return listener;
}

}  // namespace

// --- Control ----------------------------------------------------------------------------------------------

Control::Control() {
    setTouchHandler([this](const Touch& touch) { return handleTouch(touch); });
}

void Control::on(ControlEvent event, Handler handler) {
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
    reach_ = moveTolerance_.value_or(list ? MOVE_TEST_DELTA : std::numeric_limits<float>::infinity());
    dragged_ = false;
    surroundings_ = parent() ? parent()->weak() : weak();
    setPressed(true);
    send(ControlEvent::Down);
    return true;
}

void Control::drag(const Touch& touch) {
    const bool inside = mayTap(touch);
    const bool leaves = pressed_ && !inside;
    setPressed(inside);
    send(ControlEvent::Moved);
    if (leaves) send(ControlEvent::DragExit);
    if (!inside) send(ControlEvent::DragOutside);
}

void Control::release(bool tapped) {
    setPressed(false);
    send(tapped ? ControlEvent::ReleaseInside : ControlEvent::ReleaseOutside);
    send(ControlEvent::End);
}

/// Whether the finger is still on the control and never dragged it.
bool Control::mayTap(const Touch& touch) {
    if (!parent()) return false;
    const Vec2 way = parent()->toLocal(touch.position) - parent()->toLocal(touch.start);
    dragged_ |= std::hypot(way.x, way.y) > reach_ || touch.second;
    return !dragged_ && containsWorld(touch.position);
}

void Control::setPressed(bool pressed) {
    if (pressed == pressed_) return;
    pressed_ = pressed;
    onPressChanged();
}

// --- Button -----------------------------------------------------------------------------------------------

Button::Button(std::string_view picture, std::string_view title)
    : background_(addNew<Sprite>(*this)), title_(addNew<Label>(*this)) {
    setAnchor({0.5F, 0.5F});
    setPicture(picture);
    setTitle(title);
}

void Button::setPicture(std::string_view path, ButtonState state) {
    look(state).picture = path;
    showState();
}

void Button::setTitle(std::string_view title, ButtonState state) {
    look(state).title = title;
    showState();
}

const std::string& Button::title(ButtonState state) const {
    const std::string& own = look(state).title;
    return own.empty() ? look(ButtonState::Normal).title : own;
}

void Button::setTitleStyle(TextStyle style, ButtonState state) {
    auto& normal = look(ButtonState::Normal).style;
    if (!normal) normal = title_->style();  // to come back to
    look(state).style = style;
    showState();
}

void Button::setContentSize(Size size) {
    sizeFixed_ = true;
    Node::setContentSize(size);
    background_->setContentSize(size);
    arrange();
}

void Button::setSelected(bool selected) {
    selected_ = selected;
    showState();
}

void Button::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    showState();
}

ButtonState Button::state() const {
    if (!isEnabled()) return ButtonState::Disabled;
    if (selected_) return ButtonState::Selected;
    return isPressed() ? ButtonState::Highlighted : ButtonState::Normal;
}

/// Touches only what the change of state changes, so that whatever was set on the label or picture itself
/// stays.
void Button::showState() {
    const Look& normal = look(ButtonState::Normal);
    const Look& own = look(state());
    Look next{own.picture.empty() ? normal.picture : own.picture, title(state()),
              own.style ? own.style : normal.style};
    if (next.picture != shown_.picture) background_->setPicture(next.picture);
    if (next.title != shown_.title) title_->setText(next.title);
    if (next.style && next.style != shown_.style) title_->setStyle(*next.style);
    shown_ = std::move(next);
    arrange();
}

void Button::arrange() {
    if (!sizeFixed_) {
        Node::setContentSize(shown_.picture.empty() ? title_->contentSize() : background_->contentSize());
    }
    const Vec2 middle = Rect{{}, contentSize()}.center();
    background_->setPosition(middle);
    title_->setPosition(middle);
}

void Button::onPressChanged() {
    showState();
    if (zooms_ || drawnScale() != 1) setTicking(true);
}

void Button::update(double seconds) {
    const float goal = zooms_ && isPressed() ? kPressedScale : 1;
    const auto step = static_cast<float>(kZoomPerSecond * seconds);
    setDrawnScale(std::clamp(goal, drawnScale() - step, drawnScale() + step));
    if (drawnScale() == goal) setTicking(false);
}

}  // namespace engine
