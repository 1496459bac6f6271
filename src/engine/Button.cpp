/*
 * Shows a control as one sprite and one label that are re-dressed when its state changes. The
 * setters store a look for a state and call showState(), which fills gaps from the normal look,
 * hands the children only the differences and lets arrange() size and centre them. A press enters
 * through onPressChanged(), which also starts the ticking with which update() moves the drawn
 * scale.
 */
#include "engine/Button.h"

namespace engine {
namespace {

constexpr float kPressedScale = 1.06F;
constexpr double kZoomPerSecond = 1.2;
/// Beside a title.
constexpr float kBorder = 4;

}  // namespace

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
    title_->setShrinksToFit(true);
    // A button narrower than both borders leaves a width of 0 rather than a negative one; 100 wide
    // leaves 92.
    title_->setBox({std::max(size.width - 2 * kBorder, 0.0F), 0});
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

// Disabled wins over selected and selected over pressed, so a selected button doesn't look
// highlighted while held.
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
        // Calls the base version, since the button's own would mark the size as fixed. It reads
        // shown_, so showState() must store the new look first.
        Node::setContentSize(shown_.picture.empty() ? title_->contentSize() : background_->contentSize());
    }
    const Vec2 middle = Rect{{}, contentSize()}.center();
    background_->setPosition(middle);
    title_->setPosition(middle);
}

void Button::onPressChanged() {
    showState();
    // With zooming switched off, a scale that is still away from 1 needs ticks to get back.
    if (zooms_ || drawnScale() != 1) setTicking(true);
}

void Button::update(double seconds) {
    const float goal = zooms_ && isPressed() ? kPressedScale : 1;
    const auto step = static_cast<float>(kZoomPerSecond * seconds);
    // A frame of 1/60 s moves the scale by 0.02, so a press takes about three frames. The clamp
    // returns the goal itself once it is within a step, which makes the exact comparison below
    // work.
    setDrawnScale(std::clamp(goal, drawnScale() - step, drawnScale() + step));
    if (drawnScale() == goal) setTicking(false);
}

}  // namespace engine
