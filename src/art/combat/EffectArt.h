#pragma once
#include <string_view>

#include "art/Painter.h"

namespace art {

/// One picture of a stand-in effect ("ring", "slash", "smoke"), in the colour that the effect's name
/// suggests.
void paintEffect(Painter& painter, std::string_view effect, std::string_view shape);
/// The name of its colour. It paints as the effect does, so effects of one colour can share their pictures.
std::string_view effectHue(std::string_view effect);
Size effectSize(std::string_view shape);

}  // namespace art
