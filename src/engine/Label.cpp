#include "engine/Label.h"

#include <cmath>

#include "engine/Renderer.h"

namespace engine {

Label::Label(std::string_view text, TextStyle style) : text_(text), style_(style) {
    setAnchor({0.5f, 0.5f});
    layOut();
}

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

void Label::setNumber(double number) {
    setText(number == std::floor(number) && std::abs(number) < 1e15 ? fmt::format("{:.0f}", number)
                                                                    : fmt::format("{:.14g}", number));
}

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

void Label::clearGradient() { style_.gradient.reset(); }

void Label::setBox(Size box, HAlign horizontal, VAlign vertical) {
    box_ = box;
    boxed_ = true;
    horizontal_ = horizontal;
    vertical_ = vertical;
    layOut();
}

void Label::setAlignment(HAlign horizontal, VAlign vertical) {
    horizontal_ = horizontal, vertical_ = vertical;
}

void Label::setShrinksToFit(bool shrinks) {
    shrinks_ = shrinks;
    layOut();
}

Size Label::measure(std::string_view text, const TextStyle& style, float wrapWidth) {
    return layOutText(text, style, wrapWidth).size;
}

void Label::layOut() {
    Size size = measure(text_, style_, boxed_ ? box_.width : 0);
    if (boxed_ && box_.width > 0) size.width = box_.width;
    if (boxed_ && box_.height > 0) size.height = box_.height;
    Node::setContentSize(size);
}

void Label::draw(Renderer&) {}

DigitLabel::DigitLabel(std::string_view text, Font font) : font_(font) {
    setAnchor({0.5f, 0.5f});
    setText(text);
}

void DigitLabel::setText(std::string_view text) {
    text_ = text;
    setContentSize({26 * static_cast<float>(text_.size()), 42});
}

void DigitLabel::setFont(Font font) { font_ = font; }

void DigitLabel::draw(Renderer&) {}

}  // namespace engine
