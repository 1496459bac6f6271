/*
 * Paints icons, portraits and interface shapes into a Painter, choosing motif and colour from what
 * the Subject tells: its name, stem, path words and number. Tables of words do most of the
 * choosing for coins and things, and their first fitting row wins, so row order is part of the
 * behaviour. An item either shrinks the coin painter's picture onto its own ground or sets a thing
 * on it, while hero pictures get their person from the subject's figure and share one landscape
 * behind it. Nothing is kept between calls; where a painter moves or scales the canvas, it saves
 * and restores it around that.
 */
#include "art/IconArt.h"

#include "art/Figure.h"
#include "art/IconGround.h"
#include "art/home/FeatureIcons.h"

namespace art {

using namespace palette;

// --- things
// -------------------------------------------------------------------------------------------------

namespace {

// `word` is looked for anywhere in the stem, so the longer words stand first: "goldenkey" before
// "gold" and "key", "exploit" before "exp". An empty `glyph` makes coin() paint a gem instead of a
// lettered coin.
struct Currency {
    std::string_view word, glyph;
    std::uint32_t ink;
};
constexpr Currency kCurrencies[] = {
    {"goldenkey", "钥", 0xF0B83A},   {"exploit", "功", 0xD89A3A},    {"purple", "", 0xE8406A},
    {"barmoney", "酒", 0xC9683A},    {"barcard", "招", 0xB0503A},    {"gold", "金", 0xFFC93A},
    {"food", "粮", 0xD8A850},        {"tili", "体", 0x6BBF4A},       {"friendpoint", "谊", 0xF07A9A},
    {"privilege", "权", 0xB98AE8},   {"treasure", "宝", 0xE89A3A},   {"wish", "愿", 0xE070C0},
    {"xingyunbi", "运", 0x58C08A},   {"tigertally", "虎", 0xC08A4A}, {"sweep", "扫", 0x8AA0C0},
    {"skillbook", "技", 0x6A8AD8},   {"gembook", "石", 0x50B8A8},    {"key", "钥", 0xC0A070},
    {"catcher", "爪", 0x9A8AD0},     {"dolls", "偶", 0xE88AA8},      {"soul", "魂", 0x8A7AE8},
    {"exp", "经", 0x7AC85A},         {"legion", "军", 0xC8503A},     {"arena", "武", 0xD0703A},
    {"horn", "角", 0xC8A060},        {"diamond", "", 0x4FC3FF},      {"equip", "铁", 0x8A98A8},
    {"longjingshi", "龙", 0x58A8C8}, {"longwenbi", "纹", 0xC8A03A},  {"bgz", "卦", 0x7A9AA8},
    {"box", "匣", 0xA87048},
};

}  // namespace

void coin(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const auto* money = std::ranges::find_if(kCurrencies, [&](const Currency& known) {
        return subject.stem.find(known.word) != subject.stem.npos;
    });
    // This must come before the row is read, as there is none here. The coin then takes the
    // subject's own hue and its short name, or "宝" where that is empty.
    if (money == std::end(kCurrencies))
        return roundCoin(p, x, y, radius - 1, subject.hue().lighter(0.2),
                         shortName(subject.name).empty() ? "宝" : shortName(subject.name));
    if (money->word == "horn") return onGround(p, warHorn, {});
    // Such a stem has already matched a row through its "key", which supplies the glyph; only the
    // colour is replaced, by that of the quality in the number.
    if (subject.stem.starts_with("money_key0"))
        return roundCoin(p, x, y, radius - 1, qualityInk(subject.number), money->glyph);
    if (money->glyph.empty()) return gem(p, x, y + radius * 0.05, radius * 0.92, money->ink);
    roundCoin(p, x, y, radius - 1, money->ink, money->glyph);
}

namespace {

/// For pictures whose name nobody told: by a word in the path.
struct Kind {
    // Tried in table order, so a path with both "book" and "gem" shows a book.
    std::string_view word;
    Thing thing;
};
constexpr Kind kKinds[] = {
    {"soul", crystals}, {"box", closedChest}, {"baowuxiang", closedChest},
    {"yao", bottle},    {"key", keyThing},    {"ling", token},
    {"honour", honour}, {"food", sack},       {"fruit", peach},
    {"bag", pouch},     {"wuqi", blade},      {"kaijia", armor},
    {"toukui", helmet}, {"xiezi", boots},     {"yupei", pendant},
    {"book", book},     {"scroll", scroll},   {"gem", jewel},
    {"gold", coins},    {"seal", seal},       {"feather", feather},
};
// The last resort of thingOf, picked by index; reordering the entries changes which thing an
// unrecognised subject gets.
constexpr Thing kAnything[] = {scroll, book,    bottle, pouch,   seal,  jewel,
                               token,  pendant, coins,  feather, peach, closedChest};

// Goes from the surest hint to the weakest: the told name, then a word in the path, then a choice
// made by the subject.
Thing thingOf(const Subject& subject) {
    if (const Thing named = thingNamed(subject.name)) return named;
    for (const Kind& kind : kKinds)
        if (subject.has(kind.word)) return kind.thing;
    return kAnything[subject.choice(std::size(kAnything))];
}

/// The colour that a name tells ("蓝宝石"), or one by chance.
Ink colorOf(const Subject& subject) {
    // The order of the list decides, not the order within the name: a name with both "金" and "红"
    // turns out red, because "红" is listed first.
    struct Word {
        std::string_view letter;
        std::uint32_t ink;
    };
    static constexpr Word kWords[] = {{"红", 0xE0483A}, {"赤", 0xE0483A}, {"蓝", 0x3F86E0}, {"青", 0x3AA890},
                                      {"绿", 0x4CB84A}, {"紫", 0xA85AE0}, {"黄", 0xF0C03A}, {"金", 0xF0B83A},
                                      {"白", 0xE4E8EE}, {"银", 0xC4CCD6}, {"黑", 0x5A5A66}, {"橙", 0xF0903A}};
    for (const Word& word : kWords)
        if (subject.name.find(word.letter) != subject.name.npos) return word.ink;
    // Twelve choices times 30 degrees spread the hues evenly round the colour circle, at one
    // saturation and lightness.
    return Ink::hsl(subject.choice(12, 7) * 30, 0.55, 0.5);
}

}  // namespace

void item(Painter& p, const Subject& subject) {
    const Ink hue = subject.hue();
    ground(p, hue.mixed(kWood, 0.45));
    // Stems starting with "item_" are shown as coins, as are those equal to a whole currency word:
    // "food" is a coin, "food_big" a thing. "item_gold." is excepted with its dot, so
    // "item_gold_2" stays a coin.
    const bool isCurrency = (subject.stem.starts_with("item_") && !subject.has("item_gold.")) ||
                            std::ranges::count(kCurrencies, subject.stem, &Currency::word) > 0;
    if (!isCurrency) return onGround(p, thingOf(subject), colorOf(subject));
    constexpr double kCoinSize = 0.64;
    p.save();
    // The move comes before the scaling, so it counts in full-size units: at a width of 100 it
    // leaves 18 on either side of a 64-wide coin. The 3 lifts it slightly above the middle.
    p.move(p.width() * (1 - kCoinSize) / 2, p.height() * (1 - kCoinSize) / 2 - 3);
    p.scale(kCoinSize, kCoinSize);
    coin(p, subject);
    p.restore();
}

void treasureChest(Painter& p, const Subject& subject) {
    // The number holds two things: the last digit is the state, the tens choose the wood. 23 is an
    // opened chest in the third wood; beyond five woods the choice starts over, so 50 has the
    // first one again.
    const int state = subject.number % 10;  // 1 closed, 2 ready, 3 opened
    const auto [x, y, radius] = centerOf(p);
    constexpr std::array<Ink, 5> kWoods{0x9A5A34, 0x5A7A9A, 0x7A4A9A, 0xB03A2E, 0xC88A2A};
    const Ink wood = kWoods[static_cast<std::size_t>(subject.number / 10) % kWoods.size()];
    // Painted before the chest so that the glow lies behind it. Apart from the glow, a ready chest
    // looks like a closed one.
    if (state == 2)
        p.circle(x, y, radius)
            .fill(Paint::radial(x, y, radius,
                                {{0, Ink(0xFFF0A0, 0.9)}, {0.5, Ink(0xFFD04A, 0.5)}, {1, Ink(0xFFC030, 0)}}));
    p.save();
    p.move(x, y + radius * 0.08);
    p.scale(radius / 44, radius / 44);
    chestThing(p, wood, state == 3);
    p.restore();
}

// --- people
// -------------------------------------------------------------------------------------------------

namespace {
// Layers from back to front: the ground, a soft light at the upper right, then two ranges of
// hills.
void portraitGround(Painter& p, Ink hue) {
    ground(p, hue);
    const double w = p.width(), h = p.height();
    p.circle(w * 0.68, h * 0.3, w * 0.3)
        .fill(Paint::radial(w * 0.68, h * 0.3, w * 0.3,
                            {{0, Ink(0xFFF0D0, 0.5)}, {0.85, Ink(0xFFE0B0, 0.3)}, {1, Ink(0xFFE0B0, 0)}}));
    // Each range is closed down to the bottom edge and half transparent, so the lower part,
    // covered twice, comes out darker. At a height of 100 they start at 62 and 76 on the left.
    for (const double y : {0.62, 0.76})
        p.from(0, h * y)
            .curve(w * 0.25, h * (y - 0.1), w * 0.4, h * (y + 0.04), w * 0.6, h * (y - 0.04))
            .curve(w * 0.8, h * (y - 0.12), w * 0.9, h * y, w, h * (y - 0.05))
            .line(w, h)
            .line(0, h)
            .close()
            .fill(hue.darker(0.55).faded(0.35));
}
}  // namespace

void heroHead(Painter& p, const Subject& subject) {
    const Figure figure = subject.figure();
    portraitGround(p, figure.cloth.mixed(kPaperDark, 0.3));
    const double size = std::min(p.width(), p.height());
    // The radius is half the head's width, so the head takes 60 percent of the shorter side,
    // whatever the picture's proportions.
    paintBust(p, figure, p.width() * 0.48, p.height() * 0.52, size * 0.3);
}

void heroCard(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Figure figure = subject.figure();
    const bool hasFrame = !subject.has("herohandbook");  // a quality's is laid over the handbook's
    // Not undone in this function, so all that follows, the frame included, is cut to the rounded
    // corners.
    if (hasFrame) p.box(0, 0, w, h, w * 0.05).clip();
    portraitGround(p, figure.cloth.mixed(kPaperDark, 0.25));
    paintBust(p, figure, w * 0.5, h * 0.5, w * 0.31);
    // Darkens the lowest 30 percent, from clear to nearly opaque, in handbook pictures as well.
    p.box(0, h * 0.7, w, h * 0.3).fill(Paint::down(h * 0.7, h, kInk.faded(0), kInk.faded(0.85)));
    if (!hasFrame) return;
    // The wide dark stroke keeps the path for the narrower gold one on top, which leaves a dark
    // edge on both sides: at a width of 200, 7 of dark under 3.6 of gold shows 1.7 each side.
    p.box(w * 0.01, w * 0.01, w * 0.98, h - w * 0.02, w * 0.045)
        .strokeKeep(kInk, w * 0.035)
        .stroke(Paint::down(0, h, kGold, kBronze), w * 0.018);
}

// --- shapes
// -------------------------------------------------------------------------------------------------

void roundMask(Painter& p, const Subject&) {
    // The corners are filled with black, not left clear, so the shape lies in the brightness; a
    // margin of 1 keeps the white off the border.
    p.box(0, 0, p.width(), p.height()).fill(Ink(0, 0, 0));
    p.ellipse(p.width() / 2, p.height() / 2, p.width() / 2 - 1, p.height() / 2 - 1).fill(Ink(1, 1, 1));
}
void squareMask(Painter& p, const Subject&) {
    p.box(0, 0, p.width(), p.height()).fill(Ink(0, 0, 0));
    p.box(1, 1, p.width() - 2, p.height() - 2, p.width() * 0.1).fill(Ink(1, 1, 1));
}
void shadow(Painter& p, const Subject&) {
    p.save();
    p.move(p.width() / 2, p.height() / 2);
    // Stretches the unit circle together with its gradient, so a 200 by 80 picture gets an ellipse
    // that fades out evenly towards its rim in both directions.
    p.scale(p.width() / 2, p.height() / 2);
    p.circle(0, 0, 1).fill(
        Paint::radial(0, 0, 1, {{0, kInk.faded(0.6)}, {0.6, kInk.faded(0.4)}, {1, kInk.faded(0)}}));
    p.restore();
}
void nothing(Painter&, const Subject&) {}

void barFill(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height(), radius = std::min(w, h) / 2;
    // The order settles names with several words: "boss_hp" is red, not green, because "boss" is
    // asked before "hp".
    const Ink ink = subject.has("blue") || subject.has("mp")                            ? Ink(0x4A9AE0)
                    : subject.has("red") || subject.has("enemy") || subject.has("boss") ? Ink(0xE0503A)
                    : subject.has("hp")                                                 ? Ink(0x62C048)
                                                                                        : Ink(0xF0B83A);
    // The shading runs across the bar's short side, so it looks rounded whether it lies or stands;
    // a square one is shaded from left to right.
    p.box(0, 0, w, h, radius)
        .fill(w > h ? Paint::linear(0, 0, 0, h, {{0, ink.lighter(0.45)}, {0.5, ink}, {1, ink.darker(0.35)}})
                    : Paint::linear(0, 0, w, 0, {{0, ink.lighter(0.45)}, {0.5, ink}, {1, ink.darker(0.35)}}));
}
void radialFill(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const Ink ink = subject.number == 2 ? kInk.lighter(0.15) : Ink(0xF0B83A);
    p.ring(x, y, radius - 1, radius * 0.74).fill(metal(0, p.height(), ink));
}

// Paints one strip of twenty equal cells, where a character's cell is its code minus that of "+":
// "0" is 48 - 43 = 5. Up to ":" the signs are themselves; "%", "万", "?" and "亿" occupy the places
// of ";", "<", "=" and ">". Inserting a sign in the middle would shift all that follow.
void digits(Painter& p, const Subject& subject) {
    // The characters from "+" on, in the order of their codes; the last ones stand for other signs.
    constexpr std::array<const char*, 20> kDigits{"+", ",", "-", ".", "/", "0", "1", "2",  "3", "4",
                                                  "5", "6", "7", "8", "9", ":", "%", "万", "?", "亿"};
    const bool isYellow = subject.has("yellow"), isGreen = subject.has("green"), isRed = subject.has("red");
    const Ink top = isYellow  ? Ink(0xFFF8D0)
                    : isGreen ? Ink(0xE8FFD0)
                    : isRed   ? Ink(0xFFE0C8)
                              : Ink(0xFFFFFF);
    const Ink bottom = isYellow  ? Ink(0xFFB82A)
                       : isGreen ? Ink(0x5AD83A)
                       : isRed   ? Ink(0xFF5A2A)
                                 : Ink(0xD5DCE4);
    const double cell = p.width() / kDigits.size(), h = p.height();
    for (std::size_t i = 0; i < kDigits.size(); ++i) {
        const double left = cell * static_cast<double>(i);
        p.save();
        // Keeps a wide sign or its outline from spilling into the neighbouring cell. With a width
        // of 400, "0" is held between 100 and 120.
        p.box(left, 0, cell, h).clip();
        p.write(kDigits[i], left + cell / 2, h / 2 - 1,
                {h * 0.86, Paint::down(-h * 0.36, h * 0.36, top, bottom), Ink(0x3A1410), 4.6, false, 0},
                cell);
        p.restore();
    }
}

void spinner(Painter& p, const Subject&) {
    const auto [x, y, r] = centerOf(p);
    for (int spoke = 0; spoke < 12; ++spoke) {
        p.save();
        p.move(x, y);
        // Twelve steps of 30 degrees close the circle, turning about the centre because the move
        // came first. The opacity climbs from 0.15 to 0.92, which gives the ring its fading tail.
        p.turn(spoke * 30);
        p.from(0, -r * 0.5).line(0, -r * 0.85).stroke(kGold.faded(0.15 + 0.07 * spoke), r * 0.13);
        p.restore();
    }
}

}  // namespace art
