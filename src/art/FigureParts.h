#pragma once
#include "art/Figure.h"
#include "art/Palette.h"

// What portraits and battle figures share.
namespace art {

/// The contour of everybody.
inline constexpr Ink kFigureLine{0x2A1D1A};

/// Falls over the back, so it comes before the body; nothing where the hair is short. In units of the head's
/// radius, the face's centre at the origin.
void paintLongHair(Painter& painter, const Figure& figure);

}  // namespace art
