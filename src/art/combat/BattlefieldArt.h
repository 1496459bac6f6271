#pragma once
#include "art/Subject.h"

namespace art {

/// One of seven fields, by the number of its folder: "scene/zhanchang02/…". Its far edge lies above the feet
/// of the hindmost row.
void battlefield(Painter& painter, const Subject& subject);

}  // namespace art
