/*
 * Makes one picture's pixels ready for upload: unpacks an earlier result or paints them, then
 * notes whether they are opaque and small enough to share a texture.
 */
#include "engine/draw/Painting.h"

#include <algorithm>

#include "engine/draw/PictureSource.h"
#include "engine/draw/TexturePage.h"

namespace engine {

void Painting::work() {
    pixels = known ? known->unpack() : paint();
    // Packed without the border, which is added below after unpacking as well.
    if (!known) packed = PackedPixels(pixels);
    isOpaque = std::ranges::all_of(pixels.argb, [](std::uint32_t argb) { return alphaOf(argb) == 255; });
    constexpr int kMostSharedPixels = 320 * 320;  // larger ones get a texture of their own
    isSmall = !pixels.isEmpty() && pixels.width * pixels.height <= kMostSharedPixels;
    if (isSmall) pixels = bordered(pixels);
}

Pixels Painting::paint() const {
    PictureSource& source = pictureSource();
    Pixels painted = source.pixels(path_, area_, resolution);
    if (look.grey) painted = greyed(std::move(painted));
    if (!look.mask.empty())
        painted =
            masked(std::move(painted), source.pixels(look.mask, {{}, source.size(look.mask)}, resolution));
    // Comes after the mask, which may have made more pixels transparent.
    if (!painted.isEmpty()) spreadColors(painted);
    return painted;
}

}  // namespace engine
