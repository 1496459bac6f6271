/*
 * Paints pictures that consist of words and works out how large such a picture is to be. A table
 * read from ui/captions.csv gives a look and a text for a file name; the look selects a row of
 * kLooks, which holds a height and a painting function. Drawing and measuring both go through
 * captionOf and lookOf, so they agree on the row. The painting functions take their measures from
 * the canvas they get, though verse keeps its letters at a fixed size.
 */
#include "art/CaptionArt.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <sstream>

#include "art/Palette.h"
#include "platform/Files.h"
#include "platform/Utf8.h"

namespace art {

namespace {

using namespace palette;

struct Caption {
    std::string look, text;
};

/// By file name; a picture that isn't listed says its own name.
const Caption& captionOf(const std::string& path) {
    // Filled on the first call and kept until the program ends, so the references handed out stay
    // valid and later changes to the file aren't seen. If the file gives nothing, the table is
    // empty and lookups end at the blank caption.
    static const std::map<std::string, Caption> listed = [] {
        std::map<std::string, Caption> read;
        std::istringstream file(platform::readFile("ui/captions.csv").value_or(""));
        for (std::string line; std::getline(file, line);) {
            // The text is whatever follows the second comma, so it may hold commas itself. On a
            // line without commas first is npos, first + 1 wraps to 0, the second search fails too
            // and the line is skipped. If a name stands twice, the later line wins.
            const auto first = line.find(','), second = line.find(',', first + 1);
            if (second != line.npos)
                read[line.substr(0, first)] = {line.substr(first + 1, second - first - 1),
                                               line.substr(second + 1)};
        }
        return read;
    }();
    static const Caption none;
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path serves as the name.
    const auto found = listed.find(path.substr(path.rfind('/') + 1));
    return found == listed.end() ? none : found->second;
}

/// Large words are in the serif letters of the banners, headings as those of the windows.
void letters(Painter& p, const std::string& text, std::array<Ink, 3> inks, Ink edge) {
    constexpr double kBannerHeight = 100;
    const double h = p.height();
    const Paint paint =
        Paint::linear(0, -h * 0.32, 0, h * 0.32, {{0, inks[0]}, {0.5, inks[1]}, {1, inks[2]}});
    // Height alone decides on the serif: "title" at 64 stays below the limit, "huge" at 120 comes
    // through the same function and passes it. The width given last leaves a tenth of the height
    // on either side.
    p.write(text, p.width() / 2, h / 2, {h * 0.62, paint, edge, h * 0.07, h > kBannerHeight, h * 0.05},
            p.width() - h * 0.2);
}
void title(Painter& p, const std::string& text) {
    letters(p, text, {Ink(0xFFFBE8), Ink(0xFFDC7A), Ink(0xF09A24)}, Ink(0x5A2412));
}
void redTitle(Painter& p, const std::string& text) {
    letters(p, text, {Ink(0xFFE0D8), Ink(0xFF8A74), Ink(0xF04A34)}, Ink(0x4A0E0A));
}
void blueTitle(Painter& p, const std::string& text) {
    letters(p, text, {Ink(0xE8F6FF), Ink(0x86CCFF), Ink(0x3E8EE8)}, Ink(0x0C2450));
}

void stamp(Painter& p, const std::string& text) {
    const double w = p.width(), h = p.height();
    const Ink red(0xD8392B);
    p.save();
    // With the origin in the middle, the turn tilts boxes and text together about the centre;
    // hence the negative corners below.
    p.move(w / 2, h / 2);
    p.turn(-9);
    p.box(-w * 0.44, -h * 0.33, w * 0.88, h * 0.66, 8).fillKeep(Ink(0xFFF3E0, 0.9)).stroke(red, h * 0.06);
    p.box(-w * 0.4, -h * 0.27, w * 0.8, h * 0.54, 5).stroke(red, h * 0.02);
    p.write(text, 0, 0, {h * 0.42, red, kInk, 0, true, h * 0.04}, w * 0.74);
    p.restore();
}

void plate(Painter& p, const std::string& text, Ink top, Ink bottom) {
    const double w = p.width(), h = p.height();
    p.box(1, 1, w - 2, h - 2, h * 0.25).fillKeep(Paint::down(0, h, top, bottom)).stroke(kGold, h * 0.06);
    p.write(text, w / 2, h / 2, {h * 0.6, Ink(0xFFF6E0), bottom.darker(0.5), h * 0.05, true, 0}, w - h * 0.4);
}
void badge(Painter& p, const std::string& text) { plate(p, text, Ink(0xE8563A), Ink(0x9A241C)); }
void greenBadge(Painter& p, const std::string& text) { plate(p, text, Ink(0x5CB84A), Ink(0x28702A)); }
void blueBadge(Painter& p, const std::string& text) { plate(p, text, Ink(0x4E9AE0), Ink(0x1E4E94)); }
void greyBadge(Painter& p, const std::string& text) { plate(p, text, Ink(0x9A948C), Ink(0x56504A)); }

void lost(Painter& p, const std::string& text) {
    const double h = p.height();
    const Paint grey = Paint::down(-h * 0.32, h * 0.32, Ink(0xF0F2F4), Ink(0x8A94A0));
    p.write(text, p.width() / 2, h / 2, {h * 0.62, grey, Ink(0x2A2E36), h * 0.07, true, h * 0.05},
            p.width() - h * 0.2);
}

// Measures by the width alone, so it needs a square picture, which captionSize gives. At 80 wide x
// is 40 and the discs have radii 39, 37.5 and 33, each leaving a rim of the one beneath.
void knob(Painter& p, const std::string& text, Ink ink) {
    const double x = p.width() / 2;
    p.circle(x, x, x - 1).fill(kInk);
    p.circle(x, x, x - 2.5).fill(Paint::down(0, 2 * x, kGold.lighter(0.3), kBronzeDark));
    p.circle(x, x, x - 7)
        .fill(Paint::radial(x, x * 0.6, x * 1.3, {{0, ink.lighter(0.25)}, {1, ink.darker(0.45)}}));
    p.write(text, x, x, {x * 0.58, Ink(0xFFF6E0), kInk, 2.2, false, 0}, x * 1.45);
}
void round(Painter& p, const std::string& text) { knob(p, text, kLacquer); }
void roundDark(Painter& p, const std::string& text) { knob(p, text, kStone.darker(0.35)); }

void newMark(Painter& p, const std::string& text) {
    const double w = p.width(), h = p.height();
    p.star(w / 2, h / 2, h * 0.49, h * 0.38, 12)
        .fillKeep(Paint::down(0, h, Ink(0xFF8A4A), Ink(0xC91E1E)))
        .stroke(Ink(0xFFE9C8), 2);
    p.write(text, w / 2, h / 2, {h * 0.44, Ink(0xFFF6E0), Ink(0x5A1410), 2, true, 0}, w * 0.66);
}

void verse(Painter& p, const std::string& text) {
    // Written from above, the first line on the right.
    const std::u32string letters = platform::decodeUtf8(text);
    constexpr double kSize = 30;
    double x = p.width() - kSize * 0.8, y = kSize * 0.75;
    for (const char32_t letter : letters) {
        // A bar is not written; it starts the next column 45 units to the left.
        if (letter == U'|') {
            x -= kSize * 1.5, y = kSize * 0.75;
            continue;
        }
        p.write(platform::encodeUtf8({&letter, 1}), x, y, {kSize, kInk, kPaper, 2.5, true, 0});
        y += kSize * 1.12;
    }
}

/// A state over a unit's head: one sign on a small seal.
void seal(Painter& p, const std::string& text, Ink centre, Ink rim) {
    const double x = p.width() / 2;
    p.circle(x, x, x - 1).fill(kInk.faded(0.85));
    p.circle(x, x, x - 3).fill(Paint::down(0, 2 * x, Ink(0xFFF0D0), Ink(0xD8A860)));
    p.circle(x, x, x - 5.5).fill(Paint::radial(x, x * 0.7, x * 1.2, {{0, centre}, {1, rim}}));
    p.write(text, x, x, {x * 1.05, Ink(0xFFF6E0), kInk, 2.4, true, 0}, x * 1.6);
}
void talisman(Painter& p, const std::string& text) { seal(p, text, Ink(0x8A3A9A), Ink(0x3A1850)); }
void blessing(Painter& p, const std::string& text) { seal(p, text, Ink(0xE08A2A), Ink(0x8A2A10)); }

struct Look {
    std::string_view name;
    double height;
    void (*paint)(Painter&, const std::string&);
};
// Names are compared whole, so order matters just for the first row, the one lookOf falls back on.
// Height 0 means that the size follows from the text.
constexpr Look kLooks[] = {
    {"title", 64, title},
    {"huge", 120, title},
    {"lost", 120, lost},
    {"stamp", 90, stamp},
    {"title_red", 64, redTitle},
    {"title_blue", 64, blueTitle},
    {"badge_green", 30, greenBadge},
    {"badge_blue", 30, blueBadge},
    {"badge_grey", 30, greyBadge},
    {"badge", 30, badge},
    {"verse", 0, verse},
    {"round", 80, round},
    {"round_dark", 80, roundDark},
    {"new", 56, newMark},
    {"curse", 44, talisman},
    {"blessing", 44, blessing},
};

const Look& lookOf(const Caption& caption) {
    const auto* look = std::ranges::find(kLooks, caption.look, &Look::name);
    return look == std::end(kLooks) ? kLooks[0] : *look;
}

}  // namespace

// False as well for a listed picture whose look is blank, though caption would still paint that
// one as a title.
bool hasCaption(const std::string& path) { return !captionOf(path).look.empty(); }

void caption(Painter& p, const Subject& subject) {
    const Caption& words = captionOf(subject.path);
    lookOf(words).paint(p, words.text);
}

Size captionSize(const std::string& path) {
    const Caption& words = captionOf(path);
    const Look& look = lookOf(words);
    const std::u32string letters = platform::decodeUtf8(words.text);
    // Discs and the star stay square however long the text is. They are recognised by their
    // painting function, so a new look of this kind must be added here too.
    if (look.paint == round || look.paint == roundDark || look.paint == newMark || look.paint == talisman ||
        look.paint == blessing)
        return {static_cast<float>(look.height), static_cast<float>(look.height)};
    if (look.height > 0) {
        double width = 0;
        // Widths are shares of the height, with 0.6 added for the margins. Two Chinese signs at
        // height 64 give 2 * 0.72 + 0.6 = 2.04, so 130.56, rounded up to 131.
        for (const char32_t letter : letters) width += letter < 0x2E80 ? 0.4 : 0.72;
        return {static_cast<float>(std::ceil((width + 0.6) * look.height)), static_cast<float>(look.height)};
    }
    const auto lines = std::ranges::count(letters, U'|') + 1;
    // 45 is the column step of verse and 34 its letter step of 33.6 rounded up, so they must
    // change together. Two lines of seven make 15 signs with the bar; 15 / 2 is 7 in whole
    // numbers, and the picture becomes 90 by 258.
    return {static_cast<float>(lines * 45),
            static_cast<float>(letters.size() / static_cast<std::size_t>(lines) * 34 + 20)};
}

}  // namespace art
