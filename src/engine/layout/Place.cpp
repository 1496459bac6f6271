/*
 * Reads texts such as "right-20" or "50%+10" into Measures. A side word is tried first, then a
 * percentage, then plain points. Text that does not fit gives nullopt, and reporting that is left
 * to the caller.
 */
#include "engine/layout/Place.h"

#include "engine/layout/Words.h"

namespace engine::layout {

namespace {

using SideWords = std::array<std::string_view, 3>;
// The order counts: index / 2 is the part of the parent, so 0, 0.5 and 1.
constexpr SideWords kAcross{"left", "center", "right"};
constexpr SideWords kUp{"bottom", "center", "top"};

/// The signed number behind a word or percentage; nothing is 0.
std::optional<float> readShift(std::string_view text) {
    if (text.empty()) return 0.0f;
    // The sign is required: "left+20" passes, "left20" does not.
    if (text[0] != '+' && text[0] != '-') return std::nullopt;
    return readNumber(text);
}

std::optional<Measure> readOnSide(std::string_view text, const SideWords& words) {
    for (std::size_t side = 0; side < words.size(); ++side) {
        if (!text.starts_with(words[side])) continue;
        const auto shift = readShift(text.substr(words[side].size()));
        if (!shift) return std::nullopt;
        const float part = static_cast<float>(side) / 2;
        // "top-8" gives part 1, points -8 and edge 1.
        return Measure{.absolute = false, .part = part, .points = *shift, .edge = part};
    }
    return readLength(text);
}

}  // namespace

std::optional<Measure> readLength(std::string_view text) {
    const auto percent = text.find('%');
    if (percent == text.npos) {
        const auto points = readNumber(text);
        return points ? std::optional(Measure{.points = *points}) : std::nullopt;
    }
    const auto part = readNumber(text.substr(0, percent));
    const auto shift = readShift(text.substr(percent + 1));
    if (!part || !shift) return std::nullopt;
    // "100%-40" gives part 1 and points -40, so 260 in a room of 300.
    return Measure{.absolute = false, .part = *part / 100, .points = *shift};
}

std::optional<Place> readPlace(std::string_view text) {
    const auto words = splitWords(text);
    if (words.size() == 1) {
        if (words[0] == "center") return Place{kMiddle, kMiddle};
        // A single word must name a side, so "120" alone fails. Across is tried first: "center+10"
        // shifts sideways.
        if (const auto x = readOnSide(words[0], kAcross); x && x->edge) return Place{*x, kMiddle};
        if (const auto y = readOnSide(words[0], kUp); y && y->edge) return Place{kMiddle, *y};
    }
    if (words.size() != 2) return std::nullopt;
    const auto x = readOnSide(words[0], kAcross);
    const auto y = readOnSide(words[1], kUp);
    return x && y ? std::optional(Place{*x, *y}) : std::nullopt;
}

}  // namespace engine::layout
