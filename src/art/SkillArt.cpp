/*
 * Paints skill icons, formation boards and faces. For a skill, the text decides on a drawing:
 * thingOfSkill tries the name with thingNamed and then kSkillKinds, and after that the description
 * with thingDescribed, which ends at cuts, so there is a drawing for any text. The drawings in
 * this file share one signature, so tables can hold them, and they paint around the origin within
 * about 40 units. The skill function lays the ground first and then has onGround put the drawing
 * on it.
 */
#include "art/IconArt.h"
#include "art/IconGround.h"
#include "art/home/FeatureIcons.h"

// Skills, formations and faces.
namespace art {

using namespace palette;

namespace {

void cuts(Painter& p, Ink ink) {
    for (const double turn : {-32.0, 20.0}) {
        // Saved and restored for each cut, as turns add up: otherwise the second would stand at
        // -12 degrees instead of 20.
        p.save();
        p.turn(turn);
        // Out along one curve and back along a flatter one, which leaves a sickle with two pointed
        // ends.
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
    // The bright core is a second path, painted after the flame because it lies inside it.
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
        // Each from starts a new piece of the same path, so the stem and its four twigs are
        // stroked together, first broad in colour and then thin in white.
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
    // Both bars go into one fill; filled one by one, their crossing would be covered twice and
    // come out whiter.
    p.box(-4, -10, 8, 24, 2).box(-12, -2, 24, 8, 2).fill(Ink(1, 1, 1, 0.9));
}
void arrows(Painter& p, Ink ink) {
    for (const double x : {-18.0, 0.0, 18.0}) {
        const double y = x == 0 ? 4 : -4;
        p.from(x + 10, y - 32).line(x - 6, y + 20).stroke(ink.lighter(0.6), 3);
        // The casts are there because braces do not allow narrowing from double to float.
        p.polygon({{static_cast<float>(x - 10), static_cast<float>(y + 32)},
                   {static_cast<float>(x - 12), static_cast<float>(y + 14)},
                   {static_cast<float>(x + 1), static_cast<float>(y + 18)}})
            .fill(Ink(1, 1, 1));
    }
}

void burst(Painter& p, Ink ink) {
    p.star(0, 0, 40, 17, 9)
        .fillKeep(Paint::radial(0, 0, 40, {{0, Ink(1, 1, 1)}, {0.5, ink.lighter(0.5)}, {1, ink}}));
    p.stroke(ink.darker(0.3), 2);
}

struct SkillKind {
    // One of these characters in the name is enough.
    std::string_view letters;
    Thing thing;
};
// Read from the top, so a name with both 火 and 刀 gets the flame.
constexpr SkillKind kSkillKinds[] = {
    {"火焰炎烧焚魔", flame}, {"盾守御护", shield}, {"雷电", bolt},  {"冰霜雪寒", frost},
    {"疗愈治医", heart},     {"箭射弓", arrows},   {"毒", bottle},  {"枪矛", spear},
    {"戟", halberd},         {"斧", axe},          {"剑", blade},   {"刀", sabre},
    {"斩劈砍", cuts},        {"刺", dagger},       {"骑", stirrup}, {"谋策", fan},
};
/// What descriptions tell; of several, the first counts.
struct Effect {
    Thing thing;
    // Exactly one space: a doubled or trailing one would make an empty word, which find reports at
    // place 0, ahead of all others.
    std::string_view words;  ///< with a space between them
};
constexpr Effect kEffects[] = {
    {drum, "嘲讽 威慑 鼓舞"},
    {whirl, "昏迷 眩晕 混乱 魅惑 定身"},
    {frost, "冰冻 冻结"},
    {flame, "灼烧 燃烧 点燃"},
    {bottle, "中毒 剧毒"},
    {seal, "沉默 驱散"},
    {heart, "治疗 恢复 生命提高 生命上限"},
    {shield, "护盾 减伤 格挡 受到的"},
    {armor, "物防提高 物防降低 韧性 免疫 无敌"},
    {pendant, "法防提高 法防降低"},
    {bolt, "怒气 能量"},
    {claws, "暴击"},
    {axe, "破击 穿透 击碎"},
    {boots, "闪避"},
    {bow, "命中"},
    {blade, "物攻"},
    {staff, "法攻"},
    {warBanner, "队友 友军"},
    {spear, "一行 贯穿"},
    {halberd, "一列 一排"},
    {burst, "全体敌人 所有敌人 敌方全体"},
};

// The word that stands earliest in the description wins, whatever its row: if 灼烧 comes before 嘲讽,
// the result is flame although drum is listed first. The order of rows only counts for words that
// start at the same place.
Thing thingDescribed(std::string_view description) {
    Thing first = cuts;
    // npos is the largest value, so any hit is below it, and a word that is not found never is.
    std::size_t place = description.npos;
    for (const Effect& effect : kEffects) {
        for (const auto word : std::views::split(effect.words, ' ')) {
            const std::size_t found = description.find(std::string_view(word.begin(), word.end()));
            if (found < place) place = found, first = effect.thing;
        }
    }
    return first;
}

/// By its name, if that tells a thing, and otherwise by what it does, which stands in the name's second line.
Thing thingOfSkill(const std::string& told) {
    const std::string name = told.substr(0, told.find('\n'));
    if (const Thing named = thingNamed(name)) return named;
    for (const SkillKind& kind : kSkillKinds)
        if (hasAny(name, kind.letters)) return kind.thing;
    // Without a line break the name is the whole text and the rest is empty, which leads to cuts.
    return thingDescribed(std::string_view(told).substr(name.size()));
}

}  // namespace

void skill(Painter& p, const Subject& subject) {
    // Without a tint, one of twelve hues 30 degrees apart.
    const Ink hue = subject.tint.value_or(Ink::hsl(subject.choice(12, 3) * 30, 0.6, 0.5));
    ground(p, hue.darker(0.35));
    onGround(p, thingOfSkill(subject.name), hue);
}

void formation(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height(), cell = std::min(w, h) * 0.25;
    p.box(1, 1, w - 2, h - 2, w * 0.12)
        .fillKeep(Paint::down(0, h, kIndigo.darker(0.25), kIndigoDark.darker(0.35)))
        .stroke(kBronze, w * 0.03);
    // Its name lists the slots that are taken; the first three are the front, at the right.
    const std::string taken = subject.name.empty() ? "24568" : subject.name;
    for (int place = 0; place < 9; ++place) {
        // Slots run down a column, and the columns go from right to left. At 100 by 100 a cell is
        // 25 and the spacing 28, so slot 6 (place 5) lies in the middle column at the bottom, at
        // 50, 78.
        const double x = w / 2 + (1 - place / 3) * cell * 1.12, y = h / 2 + (place % 3 - 1) * cell * 1.12;
        // Slots are the digits 1 to 9; other characters in the name have no effect.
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
    // Each face has eyes and a mouth of its own.
    enum Eyes { Closed, Open, Stars, Angry, Winking, Wide };
    enum Mouth { Laughing, Smiling, Sad, Tongue, Round, Flat, Weeping };
    // Six eyes times seven mouths give 42 faces before they repeat: number 20 has Stars (20 % 6 =
    // 2) and Tongue (20 / 6 = 3). Both enums must keep their order and length to match.
    const int eyes = subject.number % 6, mouth = subject.number / 6 % 7;
    const Ink dark(0x4A2A14);
    for (const double side : {-1.0, 1.0}) {
        const double eye = x + side * r * 0.36;
        // A wink closes the right eye; the left one gets its pupil below.
        if (eyes == Closed || (eyes == Winking && side > 0))
            p.from(eye - r * 0.16, y - r * 0.1)
                .curve(eye - r * 0.1, y - r * 0.32, eye + r * 0.1, y - r * 0.32, eye + r * 0.16, y - r * 0.1)
                .stroke(dark, r * 0.1);
        else if (eyes == Stars)
            p.star(eye, y - r * 0.18, r * 0.22, r * 0.1, 5).fill(Ink(0xE8402A));
        else if (eyes == Wide)
            p.circle(eye, y - r * 0.2, r * 0.22).fillKeep(Ink(0xFFFFFF)).stroke(dark, r * 0.06);
        // After the white of a wide eye, which would otherwise hide the pupil.
        if (eyes == Open || eyes == Angry || eyes == Wide || (eyes == Winking && side < 0))
            p.ellipse(eye, y - r * 0.18, r * 0.1, r * (eyes == Wide ? 0.1 : 0.16)).fill(dark);
        // The inner end of each brow is the lower one, which makes the frown.
        if (eyes == Angry)
            p.from(eye - side * r * 0.2, y - r * 0.34)
                .line(eye + side * r * 0.14, y - r * 0.5)
                .stroke(dark, r * 0.09);
    }
    if (mouth == Round) return p.ellipse(x, y + r * 0.42, r * 0.16, r * 0.2).fill(Ink(0x8A2A1A));
    // Moves the middle of the mouth against its corners, downwards for a smile. At 0.42 the
    // control points lie at 0.72 of the radius and the corners at about 0.28; at -0.3 they lie at
    // 0 and 0.385, so the corners hang.
    const double bend = mouth == Sad || mouth == Weeping ? -0.3 : mouth == Flat ? 0.04 : 0.42;
    p.from(x - r * 0.42, y + r * (0.34 - bend * 0.15))
        .curve(x - r * 0.2, y + r * (0.3 + bend), x + r * 0.2, y + r * (0.3 + bend), x + r * 0.42,
               y + r * (0.34 - bend * 0.15));
    // Closing draws a straight upper lip, which turns the curve into an open mouth.
    if (mouth == Laughing)
        p.close().fill(Ink(0x8A2A1A));
    else
        p.stroke(dark, r * 0.1);
    if (mouth == Tongue) p.ellipse(x + r * 0.1, y + r * 0.64, r * 0.14, r * 0.18).fill(Ink(0xE8604A));
    if (mouth == Weeping) p.ellipse(x + r * 0.62, y + r * 0.1, r * 0.12, r * 0.24).fill(Ink(0x5AB0F0));
}

}  // namespace art
