#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

namespace engine {

enum class HAlign { Left, Center, Right };
enum class VAlign { Top, Center, Bottom };

struct Gradient {
    Color top;
    Color bottom;
    friend bool operator==(const Gradient&, const Gradient&) = default;
};

struct TextStyle {
    float size = 24;
    Color color{};
    float outline = 0;  ///< width in points, fractions included
    Color outlineColor{90, 70, 50};
    std::optional<Gradient> gradient{};  ///< in place of the colour
    bool bold = false;
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

/// A text cut into lines and measured, ready to be drawn. Needs no renderer.
struct TextBlock {
    struct Glyph {
        char32_t character = 0;
        float x = 0;                   ///< from the left end of the line
        int place = 0;                 ///< in the whole text, spaces included
        std::optional<Color> color{};  ///< in place of the style's
    };
    struct Line {
        std::vector<Glyph> glyphs;
        float width = 0;
    };
    std::vector<Line> lines;
    float fontSize = 0;
    bool bold = false;
    float lineHeight = 0;
    float ascent = 0;  ///< from the top of a line down to its base line
    Size size;         ///< the widest line by all lines
};

/// Breaks at "\n" and, where `wrapWidth` is above 0, wherever the next word or character would not fit.
TextBlock layOutText(std::string_view utf8, const TextStyle& style, float wrapWidth = 0);

}  // namespace engine
