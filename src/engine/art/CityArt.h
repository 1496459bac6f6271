#pragma once
#include "engine/art/Subject.h"

// The main city: its buildings and the scenery that they stand in, by the last part of the path.
namespace engine {

bool hasCityArt(std::string_view path);
Size cityArtSize(std::string_view path);
void cityArt(Painter& painter, const Subject& subject);

}  // namespace engine
