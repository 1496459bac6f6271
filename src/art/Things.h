#pragma once
#include <string_view>

#include "art/Palette.h"

// Things that icons show, each on a ground of 100 by 100 around the origin.
namespace art {

using Thing = void (*)(Painter&, Ink);

void coins(Painter& painter, Ink ink);
void jewel(Painter& painter, Ink ink);
void scroll(Painter& painter, Ink ink);
void book(Painter& painter, Ink ink);
void bottle(Painter& painter, Ink ink);
void pouch(Painter& painter, Ink ink);
void seal(Painter& painter, Ink ink);
void blade(Painter& painter, Ink ink);
void armor(Painter& painter, Ink ink);
void helmet(Painter& painter, Ink ink);
void pendant(Painter& painter, Ink ink);
void boots(Painter& painter, Ink ink);
void token(Painter& painter, Ink ink);
void sack(Painter& painter, Ink ink);
void keyThing(Painter& painter, Ink ink);
void closedChest(Painter& painter, Ink ink);
void feather(Painter& painter, Ink ink);
void peach(Painter& painter, Ink ink);
void honour(Painter& painter, Ink ink);

inline constexpr Ink kOutline{0x2A1D1A};
/// Fills the path and draws the line around it.
void contour(Painter& painter, const Paint& fill, double pen = 2.4);
Paint metal(double top, double bottom, Ink ink);
void gem(Painter& painter, double x, double y, double radius, Ink ink);
void roundCoin(Painter& painter, double x, double y, double radius, Ink ink, std::string_view letter);
void chestThing(Painter& painter, Ink ink, bool isOpen);

/// A thing on a round medal with a golden rim, as large as the picture.
void onDisc(Painter& painter, Ink ground, Thing thing, Ink ink);

}  // namespace art
