#pragma once
#include "gamebase/Ui.h"

// Where things stand on the screen, for tests that judge its look.

inline engine::Rect common(const engine::Rect& a, const engine::Rect& b) {
    const float left = std::max(a.left(), b.left()), bottom = std::max(a.bottom(), b.bottom());
    return {{left, bottom},
            {std::max(std::min(a.right(), b.right()) - left, 0.0F),
             std::max(std::min(a.top(), b.top()) - bottom, 0.0F)}};
}

inline engine::Rect onScreen(const Node& node, Vec2 lowerLeft, Vec2 upperRight) {
    const Vec2 one = node.toWorld(lowerLeft), other = node.toWorld(upperRight);
    return {{std::min(one.x, other.x), std::min(one.y, other.y)},
            {std::abs(one.x - other.x), std::abs(one.y - other.y)}};
}
inline engine::Rect onScreen(const Node& node) {
    return onScreen(node, {}, {node.contentSize().width, node.contentSize().height});
}

/// Labels keep their lines to themselves.
const engine::TextBlock& linesOf(const Label& label);
template <auto Lines>
struct OpenLabel {
    friend const engine::TextBlock& linesOf(const Label& label) { return label.*Lines; }
};
template struct OpenLabel<&Label::block_>;

/// Where its letters stand, which may be less than its box, or more.
inline engine::Rect lettersOf(const Label& label) {
    struct Open : Label {
        using Label::upperLeftOf;
    };
    const engine::TextBlock& block = linesOf(label);
    Vec2 lowerLeft = (label.*(&Open::upperLeftOf))(0), upperRight = lowerLeft;
    for (std::size_t line = 0; line < block.lines.size(); ++line) {
        if (block.lines[line].glyphs.empty()) continue;
        const Vec2 corner = (label.*(&Open::upperLeftOf))(line);
        lowerLeft = {std::min(lowerLeft.x, corner.x), corner.y - block.lineHeight};
        upperRight.x = std::max(upperRight.x, corner.x + block.lines[line].width);
    }
    return onScreen(label, lowerLeft, upperRight);
}
