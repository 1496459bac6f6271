#pragma once
#include <string_view>

#include "art/Painter.h"
#include "engine/Skins.h"

namespace art {

enum class SkinState { Normal, Pressed, Disabled, Selected };

/// Draws a panel, button, row or bar over the whole painter.
void paintSkin(Painter& painter, const Skin& skin, SkinState state);

}  // namespace art
