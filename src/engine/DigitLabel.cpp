/*
 * Draws a text as equally wide parts of one picture, chosen by character code. setText() and
 * draw() both pass the text through signsOf(), so the size and the drawn digits agree.
 */
#include "engine/DigitLabel.h"

#include "engine/Renderer.h"

namespace engine {
namespace {

constexpr Size kDigit{26, 42};
/// The picture holds the characters from here on, in the order of their codes.
constexpr char kFirstDigit = '+';
constexpr std::pair<std::string_view, char> kWords[] = {{"万", '<'}, {"亿", '>'}};

const char* pictureOf(DigitLabel::Font font) {
    return font == DigitLabel::Font::White ? "font/rank_num_white.png" : "font/rank_num_yellow.png";
}

/// One character a digit: that of the picture.
std::string signsOf(std::string text) {
    // Each word takes several bytes but one digit, so it shrinks to one character: "12万" becomes
    // "12<", three digits or 78 points wide.
    for (const auto& [word, sign] : kWords)
        for (std::size_t at = 0; (at = text.find(word, at)) != std::string::npos;)
            text.replace(at, word.size(), 1, sign);
    return text;
}

}  // namespace

DigitLabel::DigitLabel(std::string_view text, Font font) {
    setAnchor({0.5f, 0.5f});
    setFont(font);
    setText(text);
}

void DigitLabel::setText(std::string_view text) {
    text_ = text;
    setContentSize({kDigit.width * static_cast<float>(signsOf(text_).size()), kDigit.height});
}

void DigitLabel::setFont(Font font) { digits_ = TextureCache::instance().get(pictureOf(font)); }

void DigitLabel::draw(Renderer& renderer) {
    const float part = kDigit.width / digits_->size().width;
    float left = 0;
    for (const char character : signsOf(text_)) {
        // Given as fractions of the picture's width: '3' comes eight codes after '+', so its part
        // begins at 8 * part.
        const Rect cell{{static_cast<float>(character - kFirstDigit) * part, 0}, {part, 1}};
        // Characters outside the picture are not drawn but still take up a digit's width. Half a
        // part of slack absorbs rounding at the last one.
        if (cell.left() >= 0 && cell.right() < 1 + part / 2)
            renderer.drawPicture(*digits_, {}, {{left, 0}, kDigit}, cell);
        left += kDigit.width;
    }
}

}  // namespace engine
