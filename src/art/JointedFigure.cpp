/*
 * Paints the limbs of a figure one at a time, each in its own small space. paintLimb and limbSize
 * look a name up in kLimbs, which ties it to a size and a function; an unknown name paints nothing
 * and has a default Size. What the hands hold goes one step further, from the figure's weapon
 * through kGrips to one function for each hand. Later shapes cover the joints of earlier ones, so
 * the order of painting matters throughout.
 */
#include "art/FigureParts.h"

// The jointed figure of battles, some 140 points high.
namespace art {

namespace {

using namespace palette;
using enum Figure::Weapon;

constexpr double kPenWidth = 1.9;
constexpr double kHeadRadius = 27;

// The line is centred on the edge, so half of the pen lies outside the shape: 0.95 of 1.9. The
// stroke clears the path, which lets the next shape start afresh.
void contour(Painter& p, const Paint& fill, double pen = kPenWidth) {
    p.fillKeep(fill).stroke(kFigureLine, pen);
}

// Head and hair share a space of 104 by 146 and the same middle at (44, 84), so they fit when laid
// over each other.
void head(Painter& p, const Figure& f) { paintHead(p, f, 44, 84, kHeadRadius); }

// Long hair is drawn in units of the head's radius. The move and scale stay on the painter, so a
// caller that goes on painting there has to save before and restore after.
void hair(Painter& p, const Figure& f) {
    p.move(44, 84);
    p.scale(kHeadRadius, kHeadRadius);
    paintLongHair(p, f);
}

void torso(Painter& p, const Figure& f) {
    const Paint cloth =
        Paint::linear(12, 0, 50, 0, {{0, f.cloth.lighter(0.2)}, {0.6, f.cloth}, {1, f.cloth.darker(0.25)}});
    // The skirts over the legs, then the chest.
    const double hem = f.wearsRobe ? 78 : 64;
    // The skirt starts at 38, above the sides of the chest that end at 42, so the chest painted
    // later hides its top. A robe moves the hem from 64 to 78, still within the height of 86 in
    // kLimbs.
    p.from(15, 38)
        .curve(10, 50, 8, 56, 5, hem)
        .curve(20, hem + 5, 40, hem + 5, 57, hem)
        .curve(53, 54, 50, 46, 47, 38)
        .close();
    contour(p, cloth);
    p.from(7, hem - 4).curve(20, hem + 1, 40, hem + 1, 55, hem - 4).stroke(f.trim, 2.6);
    if (f.wearsRobe) {
        p.box(25, 42, 10, 30, 2);
        contour(p, f.accent, 1.4);
    } else {
        for (const double x : {14.0, 32.0}) {
            p.from(x, 42).line(x - 2, 57).curve(x + 5, 60, x + 10, 60, x + 16, 57).line(x + 14, 42).close();
            contour(p, Paint::down(42, 60, f.armor.lighter(0.3), f.armor.darker(0.15)), 1.4);
            p.from(x, 49).line(x + 14, 49).stroke(f.trim.faded(0.8), 1);
        }
    }
    p.from(12, 14)
        .curve(13, 5, 24, 4, 31, 4)
        .curve(40, 4, 50, 6, 50, 15)
        .curve(50, 26, 48, 34, 47, 42)
        .curve(36, 45, 24, 45, 15, 42)
        .curve(13, 32, 11, 24, 12, 14)
        .close();
    contour(p, cloth);
    if (!f.wearsRobe) {
        p.circle(28, 24, 8.5);
        contour(p, Paint::radial(25, 20, 11, {{0, f.armor.lighter(0.7)}, {1, f.armor}}), 1.4);
        p.circle(28, 24, 5.5).stroke(f.trim, 1.4);
    }
    // The wide dark stroke under the narrow one leaves an edge of 1.3 on each side. The second
    // band is painted after the first is finished and so lies over it where they cross.
    p.from(38, 5).line(26, 19).strokeKeep(kFigureLine, 5.4).stroke(f.trim, 2.8);
    p.from(20, 5).line(31, 21).strokeKeep(kFigureLine, 5.4).stroke(f.trim, 2.8);
    p.box(13, 36, 36, 7, 2.5);
    contour(p, f.accent.darker(0.1), 1.5);
    p.box(25, 35, 9, 9, 2);
    contour(p, f.trim, 1.4);
}

void arm(Painter& p, const Figure& f) {
    p.from(4, 8).curve(5, 1, 18, 1, 19, 8).line(18, 24).curve(14, 28, 8, 28, 5, 24).close();
    contour(p, Paint::linear(3, 0, 20, 0, {{0, f.cloth.lighter(0.18)}, {1, f.cloth.darker(0.2)}}));
    if (f.wearsRobe) return;
    p.from(2, 12).curve(1, 0, 21, 0, 21, 12).curve(16, 16, 7, 16, 2, 12).close();
    contour(p, Paint::down(0, 16, f.armor.lighter(0.45), f.armor), 1.5);
    p.from(3, 11).curve(8, 14, 16, 14, 20, 11).stroke(f.trim, 1.8);
}

void forearm(Painter& p, const Figure& f) {
    // The hand comes first, so that the sleeve or bracer covers its upper part.
    p.circle(10, 22, 5.2);
    contour(p, f.skin);
    if (f.wearsRobe) {  // a wide sleeve
        p.from(5, 4).curve(8, 1, 13, 1, 16, 4).line(19, 19).curve(13, 22, 7, 22, 1, 19).close();
        contour(p, Paint::down(2, 20, f.cloth, f.cloth.lighter(0.25)));
        p.from(2, 17.5).curve(8, 20, 13, 20, 18, 17.5).stroke(f.trim, 2);
    } else {
        p.from(5, 4).curve(8, 1, 13, 1, 15.5, 4).line(15, 18).curve(12, 20, 8, 20, 5.5, 18).close();
        contour(p, Paint::down(2, 20, f.armor.darker(0.1), f.armor.darker(0.35)));
        p.from(6, 16).line(14.6, 16).stroke(f.trim, 2);
    }
}

void thigh(Painter& p, const Figure& f) {
    p.from(4, 6).curve(5, 1, 19, 1, 20, 6).line(18, 23).curve(14, 26, 9, 26, 6, 23).close();
    contour(p, Paint::linear(3, 0, 20, 0, {{0, f.cloth.darker(0.3)}, {1, f.cloth.darker(0.5)}}));
}

void shin(Painter& p, const Figure& f) {
    const Ink boot = Ink(0x3B2E2C);
    p.from(12, 4)
        .curve(15, 1, 21, 1, 24, 4)
        .line(24, 21)
        .curve(25, 25, 24, 26, 22, 26)
        .line(5, 26)
        .curve(2, 26, 2, 21, 6, 19.5)
        .curve(10, 18, 12, 17, 12, 14)
        .close();
    contour(p, Paint::linear(4, 0, 25, 0, {{0, boot.lighter(0.25)}, {1, boot}}));
    p.from(12.5, 6).line(23.5, 6).stroke(f.trim, 2.2);
}

void cape(Painter& p, const Figure& f) {
    // Without a cape the limb stays blank, though limbSize still gives its size, as sizes depend
    // on the name alone.
    if (!f.hasCape) return;
    p.from(20, 4)
        .curve(32, 0, 44, 2, 50, 6)
        .curve(58, 30, 66, 52, 72, 74)
        .curve(62, 72, 56, 80, 48, 75)
        .curve(40, 80, 32, 74, 24, 77)
        .curve(24, 50, 18, 24, 20, 4)
        .close();
    contour(p, Paint::linear(20, 0, 66, 60, {{0, f.accent}, {1, f.accent.darker(0.4)}}));
    for (const double x : {34.0, 45.0})
        p.from(x, 12).curve(x + 2, 35, x + 6, 55, x + 7, 70).stroke(f.accent.darker(0.5).faded(0.6), 1.3);
}

// Weapons stand upright, held where the shaft crosses (40, 118).
Paint steel() {
    // The shine runs from 28 to 52, centred on the shaft at 40. Parts of a blade further out take
    // the colour of the nearer end.
    return Paint::linear(28, 0, 52, 0, {{0, Ink(0xF4F7FA)}, {0.5, Ink(0xC3CAD3)}, {1, Ink(0x8C96A4)}});
}

void shaft(Painter& p, double top, double bottom, Ink wood = Ink(0x7A4A2C)) {
    p.from(40, top).line(40, bottom).strokeKeep(kFigureLine, 6).stroke(wood, 3);
}
void tassel(Painter& p, const Figure& f, double y) {
    p.from(36, y)
        .curve(30, y + 8, 33, y + 13, 31, y + 18)
        .line(40, y + 13)
        .line(49, y + 18)
        .curve(47, y + 13, 50, y + 8, 44, y)
        .close();
    contour(p, f.accent, 1.5);
}
void spear(Painter& p, const Figure& f) {
    // The blade comes last, since its foot at 34 has to cover the top of the shaft at 30.
    shaft(p, 30, 162);
    tassel(p, f, 34);
    p.from(40, 2).curve(48, 14, 48, 24, 43, 34).line(37, 34).curve(32, 24, 32, 14, 40, 2).close();
    contour(p, steel(), 1.6);
    p.from(40, 8).line(40, 30).stroke(Ink(0x8C96A4), 1);
}
void glaive(Painter& p, const Figure& f) {
    shaft(p, 40, 162, Ink(0x3E6B52));
    tassel(p, f, 48);
    p.from(44, 50)
        .line(36, 50)
        .curve(30, 44, 22, 30, 22, 18)
        .curve(20, 10, 26, 4, 34, 2)
        .curve(32, 12, 44, 20, 46, 30)
        .line(52, 26)
        .curve(52, 36, 48, 42, 44, 50)
        .close();
    contour(p, steel(), 1.6);
    p.from(26, 16).curve(27, 28, 32, 38, 37, 45).stroke(Ink(0xFFFFFF, 0.8), 1.5);
}
void halberd(Painter& p, const Figure& f) {
    shaft(p, 30, 162, Ink(0x8A2B2B));
    tassel(p, f, 56);
    // Mirrors one blade about the shaft: an offset of 13 lands at 27 for side -1 and at 53 for
    // side 1.
    for (const double side : {-1.0, 1.0}) {
        p.from(40 + 4 * side, 34)
            .line(40 + 13 * side, 30)
            .curve(40 + 26 * side, 26, 40 + 24 * side, 56, 40 + 13 * side, 52)
            .line(40 + 4 * side, 48);
        // Goes on with the same path, back along the inside. The blade stays joined to the shaft
        // by two arms, at 34 to 38 and at 44 to 48, with a gap between them.
        p.line(40 + 4 * side, 44)
            .line(40 + 12 * side, 46)
            .curve(40 + 15 * side, 46, 40 + 15 * side, 36, 40 + 12 * side, 36)
            .line(40 + 4 * side, 38)
            .close();
        contour(p, steel(), 1.5);
    }
    p.from(40, 2).line(46, 26).line(43, 38).line(37, 38).line(34, 26).close();
    contour(p, steel(), 1.6);
}
void sword(Painter& p, const Figure& f) {
    p.from(40, 30).line(45, 40).line(44.5, 108).line(35.5, 108).line(35, 40).close();
    contour(p, steel(), 1.6);
    p.from(40, 40).line(40, 104).stroke(Ink(0x8C96A4), 1.2);
    // Guard, grip and pommel each overlap the part before them by a point or two, so no gap shows.
    // The grip, from 111 to 126, lies around the holding point at 118.
    p.box(30, 106, 20, 6, 3);
    contour(p, f.trim, 1.5);
    p.box(37, 111, 6, 15, 2);
    contour(p, f.accent.darker(0.3), 1.5);
    p.circle(40, 128, 3.6);
    contour(p, f.trim, 1.4);
}
void bow(Painter& p, const Figure& f) {
    // The string goes first, so that the stave covers its ends.
    p.from(52, 62).line(52, 174).stroke(Ink(0xF5EBD5), 1.2);
    p.from(52, 60).curve(26, 76, 42, 108, 36, 118).curve(42, 128, 26, 160, 52, 176);
    p.strokeKeep(kFigureLine, 7).stroke(f.cloth.mixed(Ink(0x8A5A2C), 0.6), 4);
    p.from(37, 110).line(37, 126).stroke(f.trim, 5);
}
void fan(Painter& p, const Figure& f) {
    // Seven feathers, 17 degrees apart, spread from -51 to 51 degrees around the foot at (40,
    // 106). Each turn is undone by restore, as the angles would add up otherwise.
    for (int feather = -3; feather <= 3; ++feather) {
        p.save();
        p.move(40, 106);
        p.turn(feather * 17);
        p.from(0, 0).curve(-8, -16, -7, -36, 0, -44).curve(7, -36, 8, -16, 0, 0).close();
        contour(p, Paint::down(-44, 0, Ink(0xFFFFFF), Ink(0xD9DEE6)), 1.3);
        p.from(0, -4).line(0, -36).stroke(Ink(0xA9B2C0), 0.8);
        p.restore();
    }
    p.box(37.5, 100, 5, 28, 2);
    contour(p, f.trim, 1.5);
}
void staff(Painter& p, const Figure& f) {
    shaft(p, 34, 162, Ink(0x6A4A34));
    p.circle(40, 24, 13).strokeKeep(kFigureLine, 7).stroke(f.trim, 3.6);
    p.circle(40, 24, 6);
    contour(p, Paint::radial(38, 22, 8, {{0, Ink(0xFFFFFF)}, {1, f.accent}}), 1.4);
}
void hammer(Painter& p, const Figure& f) {
    shaft(p, 50, 150);
    // The spikes start 15 from the middle and end at 24. The ball of radius 17 painted afterwards
    // hides their feet and leaves 7 showing.
    for (int spike = 0; spike < 8; ++spike) {
        p.save();
        p.move(40, 46);
        p.turn(spike * 45);
        p.polygon({{-4, -15}, {0, -24}, {4, -15}});
        contour(p, f.trim, 1.4);
        p.restore();
    }
    p.circle(40, 46, 17);
    contour(p, Paint::radial(35, 40, 24, {{0, f.armor.lighter(0.6)}, {1, f.armor.darker(0.3)}}));
}

void saber(Painter& p, const Figure& f) {
    p.from(36, 108).curve(34, 90, 28, 70, 34, 48).line(50, 56).curve(44, 74, 45, 92, 44, 108).close();
    contour(p, steel(), 1.6);
    p.box(37, 109, 6, 18, 2);
    contour(p, f.accent.darker(0.3), 1.5);
    p.ellipse(40, 108, 9, 3);
    contour(p, f.trim, 1.5);
}
void arrow(Painter& p, const Figure&) {
    p.from(40, 66).line(40, 124).strokeKeep(kFigureLine, 4).stroke(Ink(0xC99A62), 1.8);
    p.polygon({{40, 54}, {44, 67}, {36, 67}});
    contour(p, steel(), 1.3);
}
void crossbow(Painter& p, const Figure& f) {
    p.from(26, 88).line(44, 112).line(26, 136).stroke(Ink(0xF5EBD5), 1.2);
    p.from(26, 88).curve(8, 100, 8, 124, 26, 136).strokeKeep(kFigureLine, 6.4).stroke(f.trim, 3.4);
    // The stock comes last and covers the point at (44, 112) where the drawn string meets it.
    p.box(5, 108, 52, 8, 3);
    contour(p, Ink(0x8A5A2C), 1.5);
}
void drumstick(Painter& p, const Figure& f) {
    shaft(p, 86, 126);
    p.circle(40, 82, 7.5);
    contour(p, f.accent, 1.5);
}
void gourd(Painter& p, const Figure& f) {
    shaft(p, 44, 162, Ink(0x6A4A34));
    // The lower ball begins at 49.5, above the end of the upper one at 54, so the two join into
    // one body.
    for (const auto& [y, radius] : {std::pair{46.0, 8.0}, {62.0, 12.5}}) {
        p.circle(30, y, radius);
        contour(p, Paint::radial(26, y - 4, radius * 1.6, {{0, Ink(0xFFD98A)}, {1, Ink(0xC0702A)}}), 1.5);
    }
    p.from(24, 52).line(41, 50).stroke(f.accent, 3);
}
// Stands for an empty hand, so that weapon and secondWeapon can call what they find without a test
// for null.
void nothing(Painter&, const Figure&) {}

/// What the near hand and the far one hold. The far one is nearer to the enemy.
struct Grip {
    Figure::Weapon weapon;
    void (*near)(Painter&, const Figure&);
    void (*far)(Painter&, const Figure&) = nothing;
};
// A weapon needs a row here before a figure can carry it, since gripOf takes what it finds without
// a fallback. Twin has a sword in each hand, while Bow has the arrow near and the bow far.
constexpr Grip kGrips[] = {
    {Spear, spear},    {Glaive, glaive},     {Halberd, halberd},
    {Sword, sword},    {Twin, sword, sword}, {Saber, saber},
    {Hammer, hammer},  {Bow, arrow, bow},    {Crossbow, nothing, crossbow},
    {Fan, fan},        {Staff, staff},       {Gourd, gourd},
    {Drum, drumstick},
};
const Grip& gripOf(const Figure& f) { return *std::ranges::find(kGrips, f.weapon, &Grip::weapon); }

void weapon(Painter& p, const Figure& f) { gripOf(f).near(p, f); }
void secondWeapon(Painter& p, const Figure& f) { gripOf(f).far(p, f); }

/// Before the body: a shield or a drum.
void carried(Painter& p, const Figure& f) {
    // The drum wins over a shield: a figure with both is painted with the drum alone.
    if (f.weapon == Drum) {
        p.from(8, 28)
            .curve(1, 40, 1, 52, 8, 62)
            .curve(20, 70, 40, 70, 52, 62)
            .curve(59, 52, 59, 40, 52, 28)
            .close();
        contour(p, Paint::linear(4, 0, 56, 0, {{0, kLacquer.lighter(0.25)}, {1, kLacquerDark}}));
        p.ellipse(30, 28, 22, 8);
        contour(p, kPaper);
        // The studs follow the round front: at height 42 in the middle, x 30, and at 38 by the
        // sides, x 10 and 50.
        for (const double x : {10.0, 20.0, 30.0, 40.0, 50.0})
            p.circle(x, 42 - std::abs(x - 30) * 0.2, 1.8).fill(kGold);
    } else if (f.hasShield) {
        p.ellipse(30, 38, 21, 29);
        contour(p, Paint::radial(24, 28, 38, {{0, f.accent.lighter(0.25)}, {1, f.accent.darker(0.4)}}));
        p.ellipse(30, 38, 17, 25).stroke(f.trim, 2.6);
        p.star(28, 38, 12, 7, 8);
        contour(p, Paint::down(26, 50, f.trim.lighter(0.5), f.trim.darker(0.15)), 1.3);
    }
}

// Ties a limb's name to its room and its function. The paths above are laid out for that size, so
// the two have to change together.
struct Limb {
    std::string_view name;
    Size size;
    void (*paint)(Painter&, const Figure&);
};
constexpr Limb kLimbs[] = {
    {"head", {104, 146}, head},     {"hair", {104, 146}, hair},
    {"torso", {62, 86}, torso},     {"arm", {23, 29}, arm},
    {"forearm", {21, 29}, forearm}, {"thigh", {24, 28}, thigh},
    {"shin", {28, 29}, shin},       {"cape", {74, 82}, cape},
    {"weapon", {80, 188}, weapon},  {"weapon2", {80, 188}, secondWeapon},
    {"shield", {60, 72}, carried},
};

const Limb* findLimb(std::string_view name) {
    const auto* found = std::ranges::find(kLimbs, name, &Limb::name);
    return found == std::end(kLimbs) ? nullptr : found;
}

}  // namespace

void paintLimb(Painter& painter, const Figure& figure, std::string_view name) {
    if (const Limb* limb = findLimb(name)) limb->paint(painter, figure);
}

Size limbSize(std::string_view name) {
    const Limb* limb = findLimb(name);
    return limb ? limb->size : Size{};
}

}  // namespace art
