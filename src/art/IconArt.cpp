#include "art/IconArt.h"

#include <algorithm>
#include <array>

#include "art/Figure.h"
#include "art/Palette.h"
#include "art/Things.h"

namespace art {

namespace {

using namespace palette;

/// White, green, blue, purple, gold, red, orange and pink, as names of these qualities are written.
constexpr Ink kQualities[] = {0xDADDE0, 0x61E23E, 0x5DD7FF, 0xD050F0, 0xFFD84A, 0xFF4C3A, 0xFF9024, 0xFF8FD4};

struct Center {
    double x, y, radius;
};
Center centerOf(const Painter& p) {
    return {p.width() / 2, p.height() / 2, std::min(p.width(), p.height()) / 2};
}

/// As much of a text as can be read in a small picture: its first two letters.
std::string shortName(std::string_view name) {
    std::size_t end = 0;
    for (int letters = 0; letters < 2 && end < name.size(); ++letters) {
        ++end;
        while (end < name.size() && (name[end] & 0xC0) == 0x80) ++end;
    }
    return std::string(name.substr(0, end));
}

Lettering lettering(double size, Ink ink = Ink(0xFFF6E0), Ink edge = kOutline) {
    return {size, ink, edge, size * 0.09, true, 0};
}

/// The ground behind a thing that gets a frame or mask: lit from above.
void ground(Painter& p, Ink hue) {
    const auto [x, y, radius] = centerOf(p);
    p.box(0, 0, p.width(), p.height())
        .fill(Paint::radial(x, y * 0.75, std::max(x, y) * 1.45,
                            {{0, hue.lighter(0.3)}, {0.55, hue.darker(0.15)}, {1, hue.darker(0.6)}}));
}

}  // namespace

Ink qualityInk(int quality) { return kQualities[std::clamp(quality, 1, 8) - 1].mixed(kInk, 0.08); }

// --- frames and marks -------------------------------------------------------------------------------------

void qualityFrame(Painter& p, const Subject& subject) {
    const Ink ink = qualityInk(subject.number);
    const double w = p.width(), h = p.height(), thick = 7;
    const auto border = [&](double inset, const Paint& paint, double width) {
        p.box(inset, inset, w - 2 * inset, h - 2 * inset, 12 - inset * 0.6).stroke(paint, width);
    };
    border(thick / 2 + 1, kOutline, thick + 2);
    border(
        thick / 2 + 1,
        Paint::linear(0, 0, w, h,
                      {{0, ink.lighter(0.6)}, {0.3, ink}, {0.6, ink.darker(0.35)}, {1, ink.lighter(0.25)}}),
        thick);
    border(2.4, ink.lighter(0.7).faded(0.7), 1);
    for (const double x : {thick + 1.5, w - thick - 1.5})
        for (const double y : {thick + 1.5, h - thick - 1.5}) {
            const double sx = x < w / 2 ? 1 : -1, sy = y < h / 2 ? 1 : -1;
            p.from(x - 2 * sx, y - 2 * sy)
                .line(x + 13 * sx, y - 2 * sy)
                .line(x - 2 * sx, y + 13 * sy)
                .close();
            p.fillKeep(metal(y - 12, y + 12, ink)).stroke(kOutline, 1);
        }
}

void fragmentMark(Painter& p, const Subject& subject) {
    const Ink ink = subject.has("fashion") ? Ink(0xE07AB8) : kJade.lighter(0.1);
    p.from(0, 0).line(p.width(), 0).line(0, p.height()).close();
    p.fill(Paint::linear(0, 0, p.width(), p.height(), {{0, ink.lighter(0.15)}, {0.6, ink.darker(0.25)}}));
    p.write(subject.has("fashion") ? "装" : "碎", p.width() * 0.3, p.height() * 0.3,
            lettering(p.width() * 0.42));
}

void headBorder(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const Ink ink = subject.number == 0 ? kBronze : Ink::hsl(subject.choice(24) * 15, 0.65, 0.55);
    p.ring(x, y, radius - 1, radius * 0.84).fillKeep(metal(0, p.height(), ink)).stroke(kOutline, 1.5);
    p.circle(x, y, radius * 0.91).stroke(ink.lighter(0.6).faded(0.8), 1.2);
    for (int jewel = 0; subject.number > 0 && jewel < 4; ++jewel) {
        p.save();
        p.move(x, y);
        p.turn(jewel * 90);
        p.star(0, -radius * 0.91, radius * 0.13, radius * 0.08, 4).fillKeep(kGold).stroke(kOutline, 1.2);
        p.restore();
    }
}

void rarityLetter(Painter& p, const Subject& subject) {
    constexpr std::array<const char*, 6> kLetters{"C", "B", "A", "S", "S+", "SS"};
    constexpr std::array<Ink, 6> kInks{0xA9B4BE, 0x6FB7E8, 0xC77BEF, 0xFFB52E, 0xFF6A3A, 0xFF4A6A};
    const auto rank = static_cast<std::size_t>(std::clamp(subject.number, 0, 5));
    const Ink ink = kInks[rank];
    Lettering letter{p.height() * 0.92,
                     Paint::down(-p.height() * 0.4, p.height() * 0.4, ink.lighter(0.7), ink.darker(0.1)),
                     kOutline,
                     p.height() * 0.09,
                     true,
                     0};
    p.write(kLetters[rank], p.width() / 2, p.height() / 2, letter, p.width() - 6);
}

void typeDisc(Painter& p, const Subject& subject) {
    struct Type {
        std::string_view word, glyph;
        std::uint32_t ink;
    };
    static constexpr Type kTypes[] = {
        {"type_wuli", "武", 0xC8563A}, {"type_wei", "魏", 0x3F6FB0}, {"type_wu", "吴", 0xC23F36},
        {"type_shu", "蜀", 0x3E8E5A},  {"type_qun", "群", 0x8A5BB0}, {"type_fa", "法", 0x4B6FC0},
        {"type_li", "力", 0xC8563A},   {"type_zhi", "智", 0x4B86C0}, {"type_ti", "体", 0x5A9A4A},
        {"type_min", "敏", 0xB88A2E},
    };
    const auto* type =
        std::ranges::find_if(kTypes, [&](const Type& known) { return subject.has(known.word); });
    const bool isKnown = type != std::end(kTypes);
    const Ink ink = isKnown ? Ink(type->ink) : subject.hue();
    const auto [x, y, radius] = centerOf(p);
    p.circle(x, y, radius - 1).fill(kOutline);
    p.circle(x, y, radius - 2).fill(metal(0, p.height(), kGold));
    p.circle(x, y, radius * 0.8)
        .fill(Paint::radial(x, y * 0.7, radius * 1.2, {{0, ink.lighter(0.2)}, {1, ink.darker(0.4)}}));
    p.write(isKnown ? type->glyph : shortName(subject.name), x, y, lettering(radius * 1.05), radius * 1.5);
}

void officeShield(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Ink ink = qualityInk(subject.number);
    const auto shape = [&](double in) -> Painter& {
        return p.from(w / 2, in)
            .curve(w * 0.65, h * 0.1 + in, w * 0.8, h * 0.12 + in, w - in, h * 0.12 + in)
            .curve(w - in, h * 0.6, w * 0.8, h * 0.82, w / 2, h - in)
            .curve(w * 0.2, h * 0.82, in, h * 0.6, in, h * 0.12 + in)
            .curve(w * 0.2, h * 0.12 + in, w * 0.35, h * 0.1 + in, w / 2, in)
            .close();
    };
    shape(1).fill(kOutline);
    shape(2.5).fill(metal(0, h, kGold));
    shape(w * 0.1).fill(Paint::down(0, h, ink.lighter(0.1), ink.darker(0.55)));
}

void medal(Painter& p, const Subject& subject) {
    const bool isFirst = subject.has("1st") || subject.has("mvp");
    const Ink ink = isFirst ? Ink(0xFFC93A) : subject.has("2nd") ? Ink(0xC9D3DD) : Ink(0xD98F55);
    const auto [x, y, radius] = centerOf(p);
    for (const double side : {-1.0, 1.0}) {  // the ribbon
        p.from(x, y)
            .line(x + side * radius * 0.75, p.height() - 2)
            .line(x + side * radius * 0.3, p.height() - radius * 0.28)
            .line(x + side * radius * 0.1, p.height() - 3)
            .close();
        p.fillKeep(side < 0 ? kLacquer : kLacquerDark.lighter(0.1)).stroke(kOutline, 1.4);
    }
    const double top = y - radius * 0.12;
    p.star(x, top, radius * 0.88, radius * 0.76, 14)
        .fillKeep(metal(0, p.height(), ink))
        .stroke(kOutline, 1.6);
    p.circle(x, top, radius * 0.58)
        .fillKeep(
            Paint::radial(x, top - radius * 0.2, radius, {{0, ink.lighter(0.55)}, {1, ink.darker(0.25)}}))
        .stroke(ink.darker(0.45), 1.4);
    const char* place = subject.has("mvp") ? "魁" : isFirst ? "1" : subject.has("2nd") ? "2" : "3";
    p.write(place, x, top, {radius * 0.85, Ink(0xFFFBEA), ink.darker(0.65), radius * 0.08, true, 0});
}

namespace {
void arrow(Painter& p, double up, Ink ink) {
    const auto [x, y, radius] = centerOf(p);
    p.from(x, y - radius * 0.8 * up)
        .line(x + radius * 0.72, y)
        .line(x + radius * 0.3, y)
        .line(x + radius * 0.3, y + radius * 0.75 * up);
    p.line(x - radius * 0.3, y + radius * 0.75 * up)
        .line(x - radius * 0.3, y)
        .line(x - radius * 0.72, y)
        .close();
    p.fillKeep(Paint::down(0, p.height(), ink.lighter(0.4), ink.darker(0.2))).stroke(kOutline, radius * 0.11);
}
}  // namespace
void upArrow(Painter& p, const Subject&) { arrow(p, 1, Ink(0x5CCB45)); }
void downArrow(Painter& p, const Subject&) { arrow(p, -1, Ink(0xE8492F)); }

void star(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const bool isDark = subject.has("dummy") || subject.has("grey") || subject.stem.ends_with('0');
    const Ink ink = isDark ? Ink(0x6A625A) : subject.has("awake") ? Ink(0xFF5A48) : Ink(0xFFC52E);
    p.star(x, y + radius * 0.05, radius * 0.95, radius * 0.46, 5)
        .fillKeep(Paint::down(0, p.height(), ink.lighter(0.6), ink.darker(0.12)))
        .stroke(isDark ? kOutline : Ink(0x7A3E0A), radius * 0.11);
}

void dot(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const Ink ink = subject.number == 1 ? kGold : kStone.darker(0.35);
    p.circle(x, y, radius - 1)
        .fillKeep(Paint::radial(x, y * 0.7, radius, {{0, ink.lighter(0.5)}, {1, ink.darker(0.15)}}))
        .stroke(kOutline, 1.5);
}

void redDot(Painter& p, const Subject&) {
    const auto [x, y, radius] = centerOf(p);
    p.circle(x, y, radius - 2)
        .fillKeep(Paint::radial(x, y * 0.6, radius * 1.4, {{0, Ink(0xFF8A70)}, {0.7, Ink(0xE02418)}}))
        .stroke(Ink(0xFFE9D0), 2);
}

void banner(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Ink ink = subject.has("Blue") || subject.has("blue") ? kIndigo
                    : subject.has("Red") || subject.has("red") ? kLacquer
                                                               : subject.hue();
    p.from(w * 0.16, h * 0.03)
        .line(w * 0.16, h * 0.97)
        .strokeKeep(kOutline, w * 0.09)
        .stroke(Ink(0x8A5A34), w * 0.05);
    p.from(w * 0.18, h * 0.1)
        .curve(w * 0.45, h * 0.0, w * 0.6, h * 0.2, w * 0.94, h * 0.1)
        .line(w * 0.84, h * 0.38)
        .line(w * 0.94, h * 0.66)
        .curve(w * 0.6, h * 0.74, w * 0.45, h * 0.56, w * 0.18, h * 0.66)
        .close();
    p.fillKeep(
         Paint::linear(0, 0, w, h * 0.5,
                       {{0, ink.lighter(0.25)}, {0.45, ink}, {0.7, ink.lighter(0.12)}, {1, ink.darker(0.3)}}))
        .stroke(kOutline, w * 0.035);
    p.circle(w * 0.5, h * 0.37, w * 0.2).fillKeep(kPaper).stroke(kGold, w * 0.03);
    constexpr std::array<const char*, 12> kGlyphs{"龙", "虎", "鹰", "狼", "凤", "麟",
                                                  "义", "勇", "威", "烈", "风", "云"};
    p.write(kGlyphs[static_cast<std::size_t>(subject.number) % kGlyphs.size()], w * 0.5, h * 0.37,
            {w * 0.27, ink.darker(0.4), kInk, 0, true, 0});
}

void padlock(Painter& p, const Subject&) {
    const auto [x, y, r] = centerOf(p);
    p.from(x - r * 0.36, y)
        .line(x - r * 0.36, y - r * 0.3)
        .curve(x - r * 0.36, y - r * 0.92, x + r * 0.36, y - r * 0.92, x + r * 0.36, y - r * 0.3)
        .line(x + r * 0.36, y);
    p.strokeKeep(kOutline, r * 0.32).stroke(kSilver, r * 0.17);
    p.box(x - r * 0.6, y - r * 0.08, r * 1.2, r * 0.88, r * 0.14)
        .fillKeep(metal(y, y + r * 0.8, kBronze))
        .stroke(kOutline, r * 0.08);
    p.circle(x, y + r * 0.28, r * 0.13).fill(kOutline);
    p.box(x - r * 0.05, y + r * 0.3, r * 0.1, r * 0.28).fill(kOutline);
}

void plusSign(Painter& p, const Subject&) {
    const auto [x, y, r] = centerOf(p);
    p.from(x - r * 0.45, y).line(x + r * 0.45, y).from(x, y - r * 0.45).line(x, y + r * 0.45);
    p.strokeKeep(kInk.faded(0.6), r * 0.3).stroke(kGold.faded(0.9), r * 0.17);
}

// --- things -----------------------------------------------------------------------------------------------

namespace {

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
    if (money == std::end(kCurrencies))
        return roundCoin(p, x, y, radius - 1, subject.hue().lighter(0.2),
                         shortName(subject.name).empty() ? "宝" : shortName(subject.name));
    if (subject.stem.starts_with("money_key0"))
        return roundCoin(p, x, y, radius - 1, qualityInk(subject.number), money->glyph);
    if (money->glyph.empty()) return gem(p, x, y + radius * 0.05, radius * 0.92, money->ink);
    roundCoin(p, x, y, radius - 1, money->ink, money->glyph);
}

namespace {

/// Whether a name has any of some Chinese letters.
bool hasAny(const std::string& name, std::string_view letters) {
    constexpr std::size_t kBytes = 3;
    for (std::size_t i = 0; i + kBytes <= letters.size(); i += kBytes)
        if (name.find(letters.substr(i, kBytes)) != name.npos) return true;
    return false;
}

struct Kind {
    std::string_view letters;  ///< any of these in the name, or
    std::string_view word;     ///< this in the path
    Thing thing;
};
constexpr Kind kKinds[] = {
    {"箱匣盒", "box", closedChest},
    {"", "baowuxiang", closedChest},
    {"丹丸药酒水露瓶", "yao", bottle},
    {"钥", "key", keyThing},
    {"令符牌印", "ling", token},
    {"粮米饭肉", "food", sack},
    {"桃果", "fruit", peach},
    {"包袋囊礼", "bag", pouch},
    {"剑刀枪戟弓斧矛锤扇杖弩", "wuqi", blade},
    {"甲袍铠衣", "kaijia", armor},
    {"盔冠帽", "toukui", helmet},
    {"靴鞋履马", "xiezi", boots},
    {"佩玉环坠链", "yupei", pendant},
    {"书卷经籍谱", "book", book},
    {"图纸帖诏契券", "scroll", scroll},
    {"石晶珠钻宝", "gem", jewel},
    {"币钱金银铜", "gold", coins},
    {"玺", "seal", seal},
    {"羽毛", "feather", feather},
};
constexpr Thing kAnything[] = {scroll, book,    bottle, pouch,   seal,  jewel,
                               token,  pendant, coins,  feather, peach, closedChest};

Thing thingOf(const Subject& subject) {
    for (const Kind& kind : kKinds)
        if (subject.has(kind.word) || hasAny(subject.name, kind.letters)) return kind.thing;
    return kAnything[subject.choice(std::size(kAnything))];
}

/// The colour that a name tells ("蓝宝石"), or one by chance.
Ink colorOf(const Subject& subject) {
    struct Word {
        std::string_view letter;
        std::uint32_t ink;
    };
    static constexpr Word kWords[] = {{"红", 0xE0483A}, {"赤", 0xE0483A}, {"蓝", 0x3F86E0}, {"青", 0x3AA890},
                                      {"绿", 0x4CB84A}, {"紫", 0xA85AE0}, {"黄", 0xF0C03A}, {"金", 0xF0B83A},
                                      {"白", 0xE4E8EE}, {"银", 0xC4CCD6}, {"黑", 0x5A5A66}, {"橙", 0xF0903A}};
    for (const Word& word : kWords)
        if (subject.name.find(word.letter) != subject.name.npos) return word.ink;
    return Ink::hsl(subject.choice(12, 7) * 30, 0.55, 0.5);
}

void onGround(Painter& p, Thing thing, Ink ink) {
    const auto [x, y, radius] = centerOf(p);
    p.save();
    p.move(x, y);
    p.scale(radius / 50, radius / 50);
    thing(p, ink);
    p.restore();
}

}  // namespace

void item(Painter& p, const Subject& subject) {
    const Ink hue = subject.hue();
    ground(p, hue.mixed(kWood, 0.45));
    const bool isCurrency = (subject.stem.starts_with("item_") && !subject.has("item_gold.")) ||
                            std::ranges::count(kCurrencies, subject.stem, &Currency::word) > 0;
    if (!isCurrency) return onGround(p, thingOf(subject), colorOf(subject));
    constexpr double kCoinSize = 0.64;
    p.save();
    p.move(p.width() * (1 - kCoinSize) / 2, p.height() * (1 - kCoinSize) / 2 - 3);
    p.scale(kCoinSize, kCoinSize);
    coin(p, subject);
    p.restore();
}

void treasureChest(Painter& p, const Subject& subject) {
    const int state = subject.number % 10;  // 1 closed, 2 ready, 3 opened
    const auto [x, y, radius] = centerOf(p);
    constexpr std::array<Ink, 5> kWoods{0x9A5A34, 0x5A7A9A, 0x7A4A9A, 0xB03A2E, 0xC88A2A};
    const Ink wood = kWoods[static_cast<std::size_t>(subject.number / 10) % kWoods.size()];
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

// --- skills -----------------------------------------------------------------------------------------------

namespace {

void cuts(Painter& p, Ink ink) {
    for (const double turn : {-32.0, 20.0}) {
        p.save();
        p.turn(turn);
        p.from(-36, 12)
            .curve(-12, -22, 18, -24, 38, -8)
            .curve(14, -12, -10, -6, -36, 12)
            .close()
            .fill(Paint::linear(-36, 0, 38, 0,
                                {{0, ink.faded(0.2)}, {0.6, ink.lighter(0.5)}, {1, Ink(1, 1, 1)}}));
        p.restore();
    }
}
void flame(Painter& p, Ink ink) {
    p.from(0, 32)
        .curve(-30, 28, -30, 0, -14, -10)
        .curve(-14, 2, -6, 2, -6, -4)
        .curve(-10, -20, 0, -28, 6, -36)
        .curve(6, -18, 28, -10, 26, 10)
        .curve(25, 26, 14, 32, 0, 32)
        .close();
    p.fill(Paint::down(-36, 32, ink.lighter(0.65), ink));
    p.from(0, 30)
        .curve(-14, 28, -14, 14, -4, 4)
        .curve(-2, 14, 6, 10, 6, 2)
        .curve(16, 14, 14, 28, 0, 30)
        .close()
        .fill(Ink(0xFFF6C8));
}
void shield(Painter& p, Ink ink) {
    p.from(0, -33)
        .curve(10, -26, 20, -25, 28, -25)
        .curve(28, 6, 20, 22, 0, 34)
        .curve(-20, 22, -28, 6, -28, -25)
        .curve(-20, -25, -10, -26, 0, -33)
        .close();
    p.fillKeep(Paint::linear(-26, -20, 26, 26, {{0, ink.lighter(0.6)}, {0.5, ink}, {1, ink.darker(0.35)}}))
        .stroke(Ink(0xFFF3D0), 3);
    p.star(0, -2, 14, 6, 5).fill(Ink(0xFFF3D0));
}
void bolt(Painter& p, Ink ink) {
    p.polygon({{6, -38}, {-20, 6}, {-3, 6}, {-10, 38}, {22, -8}, {4, -8}, {16, -38}});
    p.fillKeep(Paint::down(-38, 38, Ink(1, 1, 1), ink.lighter(0.25))).stroke(ink.darker(0.3), 2);
}
void whirl(Painter& p, Ink ink) {
    for (int arm = 0; arm < 3; ++arm) {
        p.save();
        p.turn(arm * 120);
        p.from(0, 0)
            .curve(2, -18, 20, -30, 36, -18)
            .curve(22, -22, 12, -10, 0, 0)
            .close()
            .fill(ink.lighter(0.55));
        p.from(4, -4).curve(12, -18, 24, -22, 34, -14).stroke(Ink(1, 1, 1, 0.8), 2);
        p.restore();
    }
    p.circle(0, 0, 6).fill(Ink(1, 1, 1));
}
void frost(Painter& p, Ink ink) {
    for (int arm = 0; arm < 6; ++arm) {
        p.save();
        p.turn(arm * 60);
        p.from(0, 0)
            .line(0, -34)
            .from(0, -22)
            .line(-8, -30)
            .from(0, -22)
            .line(8, -30)
            .from(0, -12)
            .line(-6, -18)
            .from(0, -12)
            .line(6, -18)
            .strokeKeep(ink.lighter(0.2), 6)
            .stroke(Ink(1, 1, 1), 2.6);
        p.restore();
    }
}
void heart(Painter& p, Ink ink) {
    p.from(0, 30)
        .curve(-44, 0, -28, -34, -2, -16)
        .line(0, -12)
        .line(2, -16)
        .curve(28, -34, 44, 0, 0, 30)
        .close();
    p.fill(
        Paint::radial(-8, -8, 42, {{0, ink.lighter(0.75)}, {0.6, ink.lighter(0.1)}, {1, ink.darker(0.3)}}));
    p.box(-4, -10, 8, 24, 2).box(-12, -2, 24, 8, 2).fill(Ink(1, 1, 1, 0.9));
}
void arrows(Painter& p, Ink ink) {
    for (const double x : {-18.0, 0.0, 18.0}) {
        const double y = x == 0 ? 4 : -4;
        p.from(x + 10, y - 32).line(x - 6, y + 20).stroke(ink.lighter(0.6), 3);
        p.polygon({{static_cast<float>(x - 10), static_cast<float>(y + 32)},
                   {static_cast<float>(x - 12), static_cast<float>(y + 14)},
                   {static_cast<float>(x + 1), static_cast<float>(y + 18)}})
            .fill(Ink(1, 1, 1));
    }
}

struct SkillKind {
    std::string_view letters;
    Thing thing;
};
constexpr SkillKind kSkillKinds[] = {
    {"火焰炎烧焚", flame}, {"盾守御护甲", shield}, {"雷电", bolt},     {"风旋舞乱", whirl},
    {"冰霜雪寒水", frost}, {"疗愈治命春", heart},  {"箭射弓", arrows}, {"斩刀剑杀破击", cuts},
};
constexpr Thing kAnySkill[] = {cuts, flame, shield, bolt, whirl, frost, heart, arrows};

}  // namespace

void skill(Painter& p, const Subject& subject) {
    const auto* kind = std::ranges::find_if(
        kSkillKinds, [&](const SkillKind& known) { return hasAny(subject.name, known.letters); });
    const Thing thing =
        kind == std::end(kSkillKinds) ? kAnySkill[subject.choice(std::size(kAnySkill))] : kind->thing;
    const Ink hue = subject.tint.value_or(Ink::hsl(subject.choice(12, 3) * 30, 0.6, 0.5));
    ground(p, hue.darker(0.35));
    onGround(p, thing, hue);
}

void formation(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height(), cell = std::min(w, h) * 0.25;
    p.box(1, 1, w - 2, h - 2, w * 0.12)
        .fillKeep(Paint::down(0, h, kIndigo.darker(0.25), kIndigoDark.darker(0.35)))
        .stroke(kBronze, w * 0.03);
    // Its name lists the slots that are taken; the first three are the front, at the right.
    const std::string taken = subject.name.empty() ? "24568" : subject.name;
    for (int place = 0; place < 9; ++place) {
        const double x = w / 2 + (1 - place / 3) * cell * 1.12, y = h / 2 + (place % 3 - 1) * cell * 1.12;
        const bool isTaken = taken.find(static_cast<char>('1' + place)) != taken.npos;
        p.box(x - cell * 0.45, y - cell * 0.45, cell * 0.9, cell * 0.9, cell * 0.2);
        p.fill(isTaken ? metal(y - cell / 2, y + cell / 2, kGold) : Paint(kInk.faded(0.55)));
    }
}

void smiley(Painter& p, const Subject& subject) {
    const auto [x, y, r] = centerOf(p);
    p.circle(x, y, r - 1)
        .fillKeep(Paint::radial(x - r * 0.2, y - r * 0.3, r * 1.4,
                                {{0, Ink(0xFFF0A0)}, {0.6, Ink(0xFFCB3A)}, {1, Ink(0xE8902A)}}))
        .stroke(Ink(0x8A4A14), r * 0.07);
    const int mood = subject.choice(6);
    for (const double side : {-1.0, 1.0}) {
        const double eye = x + side * r * 0.36;
        if (mood == 1)
            p.from(eye - r * 0.16, y - r * 0.1)
                .curve(eye - r * 0.1, y - r * 0.32, eye + r * 0.1, y - r * 0.32, eye + r * 0.16, y - r * 0.1)
                .stroke(Ink(0x4A2A14), r * 0.1);
        else if (mood == 2)
            p.star(eye, y - r * 0.18, r * 0.2, r * 0.1, 5).fill(Ink(0xE8402A));
        else
            p.ellipse(eye, y - r * 0.18, r * 0.1, r * 0.16).fill(Ink(0x4A2A14));
        if (mood == 3)
            p.from(eye - side * r * 0.2, y - r * 0.34)
                .line(eye + side * r * 0.14, y - r * 0.5)
                .stroke(Ink(0x4A2A14), r * 0.09);
    }
    const double bend = mood == 4 ? -0.3 : 0.42;
    p.from(x - r * 0.42, y + r * (0.34 - bend * 0.15))
        .curve(x - r * 0.2, y + r * (0.3 + bend), x + r * 0.2, y + r * (0.3 + bend), x + r * 0.42,
               y + r * (0.34 - bend * 0.15));
    if (mood == 0 || mood == 2)
        p.close().fill(Ink(0x8A2A1A));
    else
        p.stroke(Ink(0x4A2A14), r * 0.1);
    if (mood == 5) p.ellipse(x + r * 0.62, y + r * 0.1, r * 0.12, r * 0.2).fill(Ink(0x7AC8F0));
}

// --- people -----------------------------------------------------------------------------------------------

namespace {
void portraitGround(Painter& p, Ink hue) {
    ground(p, hue);
    const double w = p.width(), h = p.height();
    p.circle(w * 0.68, h * 0.3, w * 0.3)
        .fill(Paint::radial(w * 0.68, h * 0.3, w * 0.3,
                            {{0, Ink(0xFFF0D0, 0.5)}, {0.85, Ink(0xFFE0B0, 0.3)}, {1, Ink(0xFFE0B0, 0)}}));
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
    paintBust(p, figure, p.width() * 0.48, p.height() * 0.52, size * 0.3);
}

void heroCard(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Figure figure = subject.figure();
    portraitGround(p, figure.cloth.mixed(kPaperDark, 0.25));
    paintBust(p, figure, w * 0.5, h * 0.5, w * 0.31);
    p.box(0, h * 0.7, w, h * 0.3).fill(Paint::down(h * 0.7, h, kInk.faded(0), kInk.faded(0.85)));
    if (!subject.name.empty() && !subject.has("herohandbook"))  // its card writes the name
        p.write(subject.name, w / 2, h * 0.9,
                {w * 0.17, Paint::down(-w * 0.08, w * 0.08, Ink(0xFFF8D5), Ink(0xFFC94A)), kOutline,
                 w * 0.012, true, w * 0.01},
                w * 0.9);
}

// --- shapes -----------------------------------------------------------------------------------------------

void roundMask(Painter& p, const Subject&) {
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
    p.scale(p.width() / 2, p.height() / 2);
    p.circle(0, 0, 1).fill(
        Paint::radial(0, 0, 1, {{0, kInk.faded(0.6)}, {0.6, kInk.faded(0.4)}, {1, kInk.faded(0)}}));
    p.restore();
}
void nothing(Painter&, const Subject&) {}

void barFill(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height(), radius = std::min(w, h) / 2;
    const Ink ink = subject.has("blue") || subject.has("mp")                            ? Ink(0x4A9AE0)
                    : subject.has("red") || subject.has("enemy") || subject.has("boss") ? Ink(0xE0503A)
                    : subject.has("hp")                                                 ? Ink(0x62C048)
                                                                                        : Ink(0xF0B83A);
    p.box(0, 0, w, h, radius)
        .fill(w > h ? Paint::linear(0, 0, 0, h, {{0, ink.lighter(0.45)}, {0.5, ink}, {1, ink.darker(0.35)}})
                    : Paint::linear(0, 0, w, 0, {{0, ink.lighter(0.45)}, {0.5, ink}, {1, ink.darker(0.35)}}));
}
void radialFill(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const Ink ink = subject.number == 2 ? kInk.lighter(0.15) : Ink(0xF0B83A);
    p.ring(x, y, radius - 1, radius * 0.74).fill(metal(0, p.height(), ink));
}

void digits(Painter& p, const Subject& subject) {
    // The characters from "+" on, in the order of their codes; the last ones stand for other signs.
    constexpr std::array<const char*, 19> kDigits{"+", ",", "-", ".", "/", "0", "1", "2",  "3", "4",
                                                  "5", "6", "7", "8", "9", ":", "%", "万", "?"};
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
    for (std::size_t i = 0; i < kDigits.size(); ++i)
        p.write(kDigits[i], cell * (static_cast<double>(i) + 0.5), h / 2 - 1,
                {h * 0.86, Paint::down(-h * 0.36, h * 0.36, top, bottom), Ink(0x4A2A18), 2.6, false, 0},
                cell + 3);
}

void spinner(Painter& p, const Subject&) {
    const auto [x, y, r] = centerOf(p);
    for (int spoke = 0; spoke < 12; ++spoke) {
        p.save();
        p.move(x, y);
        p.turn(spoke * 30);
        p.from(0, -r * 0.5).line(0, -r * 0.85).stroke(kGold.faded(0.15 + 0.07 * spoke), r * 0.13);
        p.restore();
    }
}

}  // namespace art
