#pragma once
#include "art/Things.h"
#include "platform/Registered.h"

namespace art {

/// What stands for a feature of the game on its button: "image/main/feature/hero.png" is a general's helmet.
struct FeatureIcon {
    std::string_view name;
    Thing paint;
    Ink ink;
};
/// At the end of the file that paints them.
using FeatureIcons = platform::Registered<FeatureIcon>;

inline constexpr Ink kRed{0xE0483A}, kBlue{0x3F86D8}, kGreen{0x5CB84E}, kPurple{0x9A62D8}, kYellow{0xFFC93A},
    kOrange{0xF08A3A}, kCream{0xFFF4DC}, kSteel{0xC9D2DC}, kBrown{0x9A5E38};

void at(Painter& painter, double x, double y, double size, double turn, Thing thing, Ink ink);
void glow(Painter& painter, double radius, Ink ink);

// What several of them show.
void person(Painter& painter, double x, double y, double size, Ink robe, Ink hair);
void warBanner(Painter& painter, Ink ink);
void warHorn(Painter& painter, Ink ink);
void giftBox(Painter& painter, Ink ink);
void crown(Painter& painter, Ink ink);
void goldenCup(Painter& painter);

}  // namespace art
