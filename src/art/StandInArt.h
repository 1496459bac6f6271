#pragma once
#include <string>

#include "engine/draw/Pixels.h"

namespace art {

// Pictures drawn for paths behind which no file stands, by the family of the path. The same path always gives
// the same picture.

/// Whether the path tells what to draw; any other shows a parcel.
bool hasStandIn(const std::string& path);
engine::Size standInSize(const std::string& path);
engine::Pixels paintStandIn(const std::string& path, engine::Rect area, float resolution);

/// How the owner of a figure or of a skill's effect strikes: `Figure::stance`.
std::string_view standInStance(const std::string& skeletonName);

}  // namespace art
