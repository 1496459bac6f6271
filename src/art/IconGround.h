#pragma once
#include "art/Things.h"

// What the small pictures are made of.
namespace art {

struct Center {
    double x, y, radius;
};
Center centerOf(const Painter& painter);
/// As much of a text as can be read in a small picture: its first two letters.
std::string shortName(std::string_view name);
/// Whether one of those letters stands in a name.
bool hasAny(const std::string& name, std::string_view letters);

/// The ground behind a thing that gets a frame or mask: lit from above.
void ground(Painter& painter, Ink hue);
void onGround(Painter& painter, Thing thing, Ink ink);

}  // namespace art
