#pragma once
#include "art/Palette.h"

// What all of the city's scenery is painted with.
namespace art {

inline constexpr Ink kSceneryLine{0x33241F};
/// The light of the late afternoon, which all that is far away fades into.
inline constexpr Ink kHaze{0xF8E7C6};

/// A number from 0 to 1 that looks like chance but never changes.
double chance(int seed);
void blob(Painter& painter, double x, double y, double wide, double high, Ink ink);

}  // namespace art
