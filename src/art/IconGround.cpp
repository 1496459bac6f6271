/*
 * Gives small pictures a common middle, background and drawing space, worked out from the
 * painter's size, and cuts or searches names as UTF-8.
 */
#include "art/IconGround.h"

namespace art {

Center centerOf(const Painter& p) {
    return {p.width() / 2, p.height() / 2, std::min(p.width(), p.height()) / 2};
}

std::string shortName(std::string_view name) {
    std::size_t end = 0;
    for (int letters = 0; letters < 2 && end < name.size(); ++letters) {
        // Bytes of the form 10xxxxxx continue a letter, so 吴国 is taken whole with 6 bytes.
        ++end;
        while (end < name.size() && (name[end] & 0xC0) == 0x80) ++end;
    }
    return std::string(name.substr(0, end));
}

bool hasAny(const std::string& name, std::string_view letters) {
    // The list is read in steps of three bytes, so it may hold only characters that take three in
    // UTF-8.
    constexpr std::size_t kBytes = 3;
    for (std::size_t i = 0; i + kBytes <= letters.size(); i += kBytes)
        if (name.find(letters.substr(i, kBytes)) != name.npos) return true;
    return false;
}

void ground(Painter& p, Ink hue) {
    const auto [x, y, radius] = centerOf(p);
    p.box(0, 0, p.width(), p.height(), radius * 0.16)
        .fill(Paint::radial(x, y * 0.75, std::max(x, y) * 1.45,
                            {{0, hue.lighter(0.3)}, {0.55, hue.darker(0.15)}, {1, hue.darker(0.6)}}));
}

void onGround(Painter& p, Thing thing, Ink ink) {
    const auto [x, y, radius] = centerOf(p);
    p.save();
    p.move(x, y);
    // 50 units reach the nearest edge, whatever the size: a radius of 64 gives a scale of 1.28.
    p.scale(radius / 50, radius / 50);
    thing(p, ink);
    p.restore();
}

}  // namespace art
