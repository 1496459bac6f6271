/*
 * Keeps a laid-out block beside the text, style and box that it comes from. Setters that can
 * change the measure run `layOut`, which sizes the node and then calls `onLaidOut`; colour and
 * gradient only change the style that `draw` hands to the renderer. Drawing places each line by
 * its own width and the alignment.
 */
#include "engine/Label.h"

#include <cmath>
#include <utility>

#include "engine/NumberText.h"
#include "engine/Renderer.h"

namespace engine {

namespace {

// Below 1e15 a double holds whole numbers exactly, so they are written digit by digit. Others get
// 14 significant digits, which hides rounding: 0.1 + 0.2 gives 0.3.
std::string inFull(double number) {
    return number == std::floor(number) && std::abs(number) < 1e15 ? fmt::format("{:.0f}", number)
                                                                   : fmt::format("{:.14g}", number);
}

// Set before main by whoever knows better.
std::function<std::string(double)>& numberText() {
    // Static within the function, so that it exists even when another file's initialiser sets it
    // first.
    static std::function<std::string(double)> text = inFull;
    return text;
}

}  // namespace

void setNumberText(std::function<std::string(double number)> text) { numberText() = std::move(text); }

// This first layout reaches only Label's own `onLaidOut`, because a derived class isn't
// constructed yet.
Label::Label(std::string_view text, TextStyle style) : text_(text), style_(style) {
    setAnchor({0.5f, 0.5f});
    layOut();
}

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

void Label::setNumber(double number) { setText(numberText()(number)); }

void Label::setStyle(TextStyle style) {
    style_ = style;
    layOut();
}

void Label::setFontSize(float size) {
    style_.size = size;
    layOut();
}

void Label::setColor(Color color) {
    style_.color = color;
    style_.gradient.reset();
}

void Label::setOutline(float width, Color color) {
    style_.outline = width;
    style_.outlineColor = color;
    layOut();
}

void Label::setGradient(Color top, Color bottom) { style_.gradient = {top, bottom}; }

void Label::setBox(Size box, HAlign horizontal, VAlign vertical) {
    box_ = box;
    boxed_ = true;
    horizontal_ = horizontal;
    vertical_ = vertical;
    layOut();
}

void Label::setShrinksToFit(bool shrinks) {
    shrinks_ = shrinks;
    layOut();
}

Size Label::measure(std::string_view text, const TextStyle& style, float wrapWidth) {
    return layOutText(text, style, wrapWidth).size;
}

void Label::layOut() {
    const bool wraps = boxed_ && !shrinks_;
    block_ = layOutText(text_, style_, wraps ? box_.width : 0);
    // Shrunk or not, it takes the same height, so that what stands below keeps its place.
    const float height = block_.size.height;
    if (boxed_ && shrinks_ && block_.size.width > box_.width) {
        TextStyle smaller = style_;
        // A text 200 wide at size 30 in a box of 100 gets size 15. `style_` keeps the 30, so a
        // shorter text later has its full size again.
        smaller.size *= box_.width / block_.size.width;
        block_ = layOutText(text_, smaller);
    }
    // A text that shrinks in a box without a height takes no more width than it needs.
    const bool fillsBox = boxed_ && box_.width > 0 && !(shrinks_ && box_.height == 0);
    // Called by its qualified name, so that no override of `setContentSize` runs.
    Node::setContentSize(
        {fillsBox ? box_.width : block_.size.width, boxed_ && box_.height > 0 ? box_.height : height});
    onLaidOut(block_);
}

Vec2 Label::upperLeftOf(std::size_t line) const {
    // The width left over is the line's own, the height that of the whole block. A block 40 high,
    // centred in a height of 100, leaves 60 and starts at y = 70.
    const Size room{contentSize().width - block_.lines[line].width,
                    contentSize().height - block_.size.height};
    Vec2 corner{0, contentSize().height - static_cast<float>(line) * block_.lineHeight};
    if (horizontal_ == HAlign::Center) corner.x = room.width / 2;
    if (horizontal_ == HAlign::Right) corner.x = room.width;
    if (vertical_ == VAlign::Center) corner.y -= room.height / 2;
    if (vertical_ == VAlign::Bottom) corner.y -= room.height;
    return corner;
}

void Label::draw(Renderer& renderer) {
    const bool isSteady =
        std::exchange(drawnScale_, renderer.scale()) == renderer.scale() || drawnScale_ == 0;
    for (std::size_t line = 0; line < block_.lines.size(); ++line)
        renderer.drawText(block_, block_.lines[line], style_, upperLeftOf(line), isSteady);
}

}  // namespace engine
