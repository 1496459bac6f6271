/*
 * Builds a tick box from a sprite and a label, and flips it at each tap before telling the
 * handler.
 */
#include "engine/TickBox.h"

namespace engine {

namespace {
constexpr float kGap = 10;
}

TickBox::TickBox(std::string_view text, TextStyle style)
    : box_(addNew<Sprite>(*this)), label_(addNew<Label>(*this, "", style)) {
    box_->setAnchor({0, 0});
    label_->setAnchor({0, 0.5f});
    // Comes before the text, because setText places the label by the size of the box.
    setTicked(false);
    setText(text);
    onTap([this] {
        setTicked(!ticked_);
        // Calls a copy, so the handler may replace itself through onChange while it runs. Setting
        // the tick from code doesn't call it.
        if (const auto handler = changed_) handler();
    });
}

void TickBox::setTicked(bool ticked) {
    ticked_ = ticked;
    box_->setPicture(ticked ? "skin/checkbox_selected.png" : "skin/checkbox.png");
}

void TickBox::setText(std::string_view text) {
    label_->setText(text);
    const Size box = box_->contentSize();
    label_->setPosition(box.width + kGap, box.height / 2);
    // A box 40 wide with a label of 100 makes 150; an empty text adds no gap.
    setContentSize({box.width + (text.empty() ? 0 : kGap + label_->contentSize().width), box.height});
}

}  // namespace engine
