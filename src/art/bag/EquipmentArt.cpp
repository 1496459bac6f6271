/*
 * Draws the icons of weapons, horses and capes, chosen by the patterns in the table at the end.
 * Each item function first lays a ground tinted with the subject's hue and then puts a shape on it
 * through `onGround`. Horse and cape are drawn here, about the origin; weapons come from the
 * shared things. A horse's coat depends on its name and not on its hue.
 */
#include "art/IconGround.h"
#include "art/Pictures.h"

namespace art {

namespace {

using namespace palette;

/// Its head, with the bridle on.
void horse(Painter& p, Ink coat) {
    // The mane is painted first, so that the head drawn next covers its inner edge.
    p.from(6, -32).curve(40, -30, 48, 8, 42, 42).line(26, 42).curve(30, 10, 22, -8, 2, -16).close();
    contour(p, coat.darker(0.55));
    p.from(2, -40)
        .line(11, -26)
        .curve(27, -14, 33, 12, 31, 42)
        .line(-10, 42)
        .curve(0, 28, 3, 18, -2, 9)
        .curve(-10, 15, -18, 21, -25, 21)
        .curve(-35, 20, -37, 12, -32, 5)
        .curve(-24, -8, -16, -22, -4, -28)
        .close();
    contour(p,
            Paint::linear(-24, -24, 26, 34, {{0, coat.lighter(0.4)}, {0.5, coat}, {1, coat.darker(0.35)}}));
    // The bridle's two straps cross at -21, 7, and the ring that follows hides the crossing.
    p.from(-26, -3).line(-16, 17).stroke(kLacquer, 3.4);
    p.from(-21, 7).line(9, -20).stroke(kLacquer, 3.4);
    p.circle(-21, 7, 3.6);
    contour(p, kGold, 1.6);
    p.circle(-9, -13, 2.8).fill(kOutline);
    p.circle(-30, 11, 1.7).fill(kOutline);
}

// The outline goes down the left edge, along the wavy hem and up again to the neck. Folds and
// clasp lie on top of the filled cloth, so they have to follow it.
void cape(Painter& p, Ink ink) {
    p.from(-13, -30)
        .curve(-20, -6, -28, 14, -32, 32)
        .curve(-20, 25, -14, 40, -2, 33)
        .curve(8, 26, 18, 40, 32, 31)
        .curve(27, 12, 20, -6, 13, -30)
        .curve(5, -24, -5, -24, -13, -30)
        .close();
    contour(p, Paint::linear(-24, -24, 24, 34, {{0, ink.lighter(0.4)}, {0.5, ink}, {1, ink.darker(0.4)}}));
    p.from(-7, -18).curve(-11, 0, -14, 14, -16, 29).stroke(kOutline.faded(0.55), 2);
    p.from(6, -18).curve(9, 0, 13, 14, 15, 29).stroke(kOutline.faded(0.55), 2);
    p.circle(0, -25, 5);
    contour(p, metal(-30, -20, kGold), 1.6);
}

void weaponItem(Painter& p, const Subject& subject) {
    ground(p, subject.hue().mixed(kWood, 0.45));
    // A name without a thing of its own falls back to the plain blade.
    const Thing named = thingNamed(subject.name);
    onGround(p, named ? named : blade, subject.hue());
}

/// Famous horses are named after it.
Ink coatOf(const Subject& subject) {
    constexpr std::array<Ink, 5> kCoats{0xB4552E, 0xE6DFD2, 0x57504F, 0x8A5A34, 0xC9A05C};
    constexpr std::pair<std::string_view, Ink> kNamed[] = {
        {"赤兔", 0xC2301E}, {"燎原火", 0xC2301E}, {"胭脂", 0xC9566A}, {"骅骝", 0xA8402A},
        {"紫骍", 0x8A3A52}, {"照夜", 0xF2EEE6},   {"白", 0xF2EEE6},   {"无痕", 0xF2EEE6},
        {"乌云", 0x38343A}, {"绝影", 0x38343A},   {"黄", 0xD9A440},   {"骢", 0x7A8490}};
    // The first word found wins, so the order of the table matters: 黄骢 contains both 黄 and 骢 and
    // gets the yellow coat, because 黄 stands earlier.
    for (const auto& [word, coat] : kNamed)
        if (subject.name.find(word) != subject.name.npos) return coat;
    // The index relies on `choice` staying below the count it is given.
    return kCoats[static_cast<std::size_t>(subject.choice(std::size(kCoats)))];
}

void horseItem(Painter& p, const Subject& subject) {
    ground(p, subject.hue().mixed(kWood, 0.45));
    onGround(p, horse, coatOf(subject));
}

void capeItem(Painter& p, const Subject& subject) {
    ground(p, subject.hue().mixed(kWood, 0.45));
    onGround(p, cape, kLacquer);
}

// The smith's by quality, and those that belong to a hero.
const Pictures registered = {
    {"image/icon/item/10?01??.png", {100, 100}, weaponItem},
    {"image/icon/item/1031*", {100, 100}, weaponItem},
    {"image/icon/item/10?02??.png", {100, 100}, horseItem},
    {"image/icon/item/1032*", {100, 100}, horseItem},
    {"image/icon/item/10?04??.png", {100, 100}, capeItem},
};

}  // namespace

}  // namespace art
