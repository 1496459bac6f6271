#pragma once
#include <stb/stb_rect_pack.h>

#include <memory>
#include <vector>

#include "engine/draw/GraphicsMemory.h"

namespace engine {

struct DestroyTexture {
    void operator()(SDL_Texture* texture) const;
};
using TextureHandle = std::unique_ptr<SDL_Texture, DestroyTexture>;

/// Without any the driver has no room for it, which is logged.
TextureHandle makeTexture(SDL_Renderer* driver, int width, int height);

/// With a border of their own edge around them, so that neighbours on a page never shine in.
Pixels bordered(const Pixels& pixels);

/// A texture that many small pictures share. It is never blanked, which would hold up a frame: nothing is
/// drawn from it beyond the borders of what was added.
class TexturePage {
public:
    /// Some drivers blank a new page, and the frame that needs it waits: a larger one would be felt.
    static constexpr int kSize = 1024;

    explicit TexturePage(SDL_Renderer* driver);
    void clear();
    /// Puts pixels there with the border that they bring. False when there is no room left.
    bool add(const Pixels& bordered, Upload& upload);

    const SDL_Texture* texture() const { return texture_.get(); }
    int usedPixels = 0;

private:
    TextureHandle texture_;
    std::vector<stbrp_node> nodes_;
    stbrp_context packer_{};
};

}  // namespace engine
