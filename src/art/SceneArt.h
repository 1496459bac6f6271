#pragma once
#include "art/Subject.h"

// Large pictures: landscapes, maps and what stands on them.
namespace art {

/// Hills in the mist, painted with ink on coloured paper; the hour of the day goes by the path.
void landscape(Painter& painter, const Subject& subject);
/// An old map with rivers and hills.
void worldMap(Painter& painter, const Subject& subject);
void building(Painter& painter, const Subject& subject);
/// A plate for rows and cells that bring a picture of their own.
void plate(Painter& painter, const Subject& subject);

}  // namespace art
