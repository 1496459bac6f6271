#pragma once
#include "engine/screenPlace.h"
#include "gamebase/Ui.h"

// Where things stand on the screen, for tests that judge its look.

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
