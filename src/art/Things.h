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

// Weapons
void sabre(Painter& painter, Ink ink);
void twinBlades(Painter& painter, Ink ink);
void dagger(Painter& painter, Ink ink);
void spear(Painter& painter, Ink ink);
void halberd(Painter& painter, Ink ink);
void axe(Painter& painter, Ink ink);
void staff(Painter& painter, Ink ink);
void whip(Painter& painter, Ink ink);
void bow(Painter& painter, Ink ink);
void crossbow(Painter& painter, Ink ink);
void shield(Painter& painter, Ink ink);
void claws(Painter& painter, Ink ink);
void ringBlade(Painter& painter, Ink ink);
void fan(Painter& painter, Ink ink);

// Devices and materials
void bell(Painter& painter, Ink ink);
void zither(Painter& painter, Ink ink);
void flute(Painter& painter, Ink ink);
void drum(Painter& painter, Ink ink);
void cart(Painter& painter, Ink ink);
void ship(Painter& painter, Ink ink);
void siegeTower(Painter& painter, Ink ink);
void hurler(Painter& painter, Ink ink);
void cauldron(Painter& painter, Ink ink);
void compass(Painter& painter, Ink ink);
void lantern(Painter& painter, Ink ink);
void ingot(Painter& painter, Ink ink);
void ore(Painter& painter, Ink ink);
void drilledStone(Painter& painter, Ink ink);
void starStone(Painter& painter, Ink ink);
void crystals(Painter& painter, Ink ink);
void hide(Painter& painter, Ink ink);
void beast(Painter& painter, Ink ink);
void bird(Painter& painter, Ink ink);
void brush(Painter& painter, Ink ink);
void ribbon(Painter& painter, Ink ink);
void pearl(Painter& painter, Ink ink);
void needle(Painter& painter, Ink ink);
void stirrup(Painter& painter, Ink ink);
void food(Painter& painter, Ink ink);

/// The thing that a name ends with, as names do: 青龙偃月刀 is a sabre, 青铜钥匙 a key. Null for none that is
/// known.
Thing thingNamed(std::string_view name);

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
