/*
 * Packs many small pictures into one shared square texture. add() finds room for a picture that
 * bordered() has framed, copies its pixels there and reports the texture coordinates of the
 * picture without its frame. The packer works in nodes_, so the page is ready only after clear(),
 * which the constructor calls. The macro puts the packer's function bodies here, so no second
 * source file may set it.
 */
#define STB_RECT_PACK_IMPLEMENTATION
#include "engine/draw/TexturePage.h"

#include <SDL.h>

#include "platform/Log.h"

namespace engine {

void DestroyTexture::operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }

TextureHandle makeTexture(SDL_Renderer* driver, int width, int height) {
    TextureHandle texture(
        SDL_CreateTexture(driver, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height));
    if (!texture) {
        platform::logError("No texture of {} by {}: {}", width, height, SDL_GetError());
        return texture;
    }
    SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
    return texture;
}

// Clamping the row repeats the outermost pixels: a single row "a b" becomes three rows "a a b b".
// Needs at least one pixel each way.
Pixels bordered(const Pixels& pixels) {
    Pixels larger(pixels.width + 2, pixels.height + 2);
    for (int y = 0; y < larger.height; ++y) {
        const std::uint32_t* from =
            &pixels.argb[static_cast<std::size_t>(std::clamp(y - 1, 0, pixels.height - 1)) *
                         static_cast<std::size_t>(pixels.width)];
        std::uint32_t* to = &larger.at(0, y);
        *to = *from;
        to = std::copy_n(from, pixels.width, to + 1);
        *to = from[pixels.width - 1];
    }
    return larger;
}

TexturePage::TexturePage(SDL_Renderer* driver) : texture_(makeTexture(driver, kSize, kSize)), nodes_(kSize) {
    clear();
}

void TexturePage::clear() {
    // One node for each column lets the packer place widths to the pixel instead of rounding them
    // up.
    stbrp_init_target(&packer_, kSize, kSize, nodes_.data(), kSize);
    usedPixels = 0;
}

bool TexturePage::add(const Pixels& bordered, Upload& upload) {
    const Size size{static_cast<float>(bordered.width - 2), static_cast<float>(bordered.height - 2)};
    stbrp_rect place{0, bordered.width, bordered.height, 0, 0, 0};
    // Without a texture the page counts as full.
    if (!texture_ || !stbrp_pack_rects(&packer_, &place, 1)) return false;
    const SDL_Rect area{place.x, place.y, place.w, place.h};
    SDL_UpdateTexture(texture_.get(), &area, bordered.argb.data(), place.w * 4);
    // A trace to the right, so that no driver that cuts off fractions lands on the pixel before.
    constexpr float kUnit = 1.0f / kSize, kTrace = 0.02f;
    // Leaves out the frame: a picture packed at x = 0 starts at (0 + 1 + 0.02) / 1024.
    upload = {texture_.get(),
              {{(static_cast<float>(place.x + 1) + kTrace) * kUnit,
                (static_cast<float>(place.y + 1) + kTrace) * kUnit},
               size * kUnit},
              size};
    usedPixels += static_cast<int>(size.width * size.height);
    return true;
}

}  // namespace engine
