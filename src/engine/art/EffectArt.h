#pragma once
#include <string_view>

#include "engine/art/Painter.h"

namespace engine {

/// One picture of a stand-in effect ("ring", "slash", "smoke"), in the colour that the effect's name
/// suggests.
void paintEffect(Painter& painter, std::string_view effect, std::string_view shape);
Size effectSize(std::string_view shape);

}  // namespace engine
