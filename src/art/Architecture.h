#pragma once
#include <string_view>

#include "art/Palette.h"

// The parts that buildings are put together from. Each stands on its foot: y of the ground it stands on.
namespace art {

/// The colours of a building.
struct HouseLook {
    Ink tiles{0x3F6F80};
    Ink wall{0xEAD3A4};
    Ink wood{0xA83A2C};
    Ink trim = palette::kGold;
    Ink line{0x33241F};  ///< lighter for what is far away
};

/// A swung roof with ribs of tiles, as wide as twice `half` at its eaves and twice `ridge` on top.
void tiledRoof(Painter& painter, double x, double eave, double half, double rise, double ridge,
               const HouseLook& look);
/// A wall between pillars. `bays` furnishes it from the left: w window, d door, o open hall, c curtain,
/// others plain.
void storey(Painter& painter, double x, double foot, double half, double high, std::string_view bays,
            const HouseLook& look);
/// A terrace of stone; with `stairs` above 0 steps that wide lead up to it.
void stoneBase(Painter& painter, double x, double foot, double half, double high, double stairs = 0);
/// A storey with the roof over it. Answers where the next one stands.
double floorWithRoof(Painter& painter, double x, double foot, double half, double high, std::string_view bays,
                     const HouseLook& look, double rise);
/// The knob or spire on the tip of a roof.
void finial(Painter& painter, double x, double foot, double size, Ink metal = palette::kGold);

void lantern(Painter& painter, double x, double top, double size);
void bannerPole(Painter& painter, double x, double foot, double high, Ink cloth,
                std::string_view letter = "");
void groundShadow(Painter& painter, double x, double y, double half, double depth = 0.12);
/// A hanging flag that narrows to a point.
void pennant(Painter& painter, double x, double top, double width, double high, Ink cloth);

}  // namespace art
