/*
 * Renders a frame into a surface in memory with SDL's software renderer and returns a copy of its
 * pixels, halved. The constructor makes surface, driver and renderer, each from the one before. If
 * one can't be made, that is logged and draw() returns empty pixels without calling `content`.
 */
#include "engine/draw/Canvas.h"

#include <SDL.h>

#include <cstring>

#include "platform/Log.h"

namespace engine {

namespace {
constexpr int kOversize = 2;
}

// Members go from last to first, so the renderer ends before the driver that it draws with, and
// the driver before its surface.
struct Canvas::Inner {
    Size frame;
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface{nullptr, SDL_FreeSurface};
    std::unique_ptr<SDL_Renderer, decltype(&SDL_DestroyRenderer)> driver{nullptr, SDL_DestroyRenderer};
    std::unique_ptr<Renderer> renderer;
};

Canvas::Canvas(Size frame) : inner_(std::make_unique<Inner>()) {
    auto& in = *inner_;
    in.frame = frame;
    const int width = static_cast<int>(frame.width) * kOversize,
              height = static_cast<int>(frame.height) * kOversize;
    in.surface.reset(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    if (in.surface) in.driver.reset(SDL_CreateSoftwareRenderer(in.surface.get()));
    if (in.driver)
        in.renderer = std::make_unique<Renderer>(in.driver.get());
    else
        platform::logError("No canvas of {} by {}: {}", width, height, SDL_GetError());
}

Canvas::~Canvas() = default;

Pixels Canvas::draw(const std::function<void(Renderer&)>& content, Color background) {
    auto& in = *inner_;
    if (!in.renderer) return {};
    in.renderer->beginFrame(in.frame, kOversize, background);
    content(*in.renderer);
    in.renderer->endFrame();
    // SDL may still hold queued drawing, which has to reach the surface before its pixels are
    // read.
    SDL_RenderFlush(in.driver.get());

    Pixels drawn(in.surface->w, in.surface->h);
    // Row by row, as the surface's rows may be longer in memory than their pixels.
    for (int y = 0; y < drawn.height; ++y)
        std::memcpy(
            &drawn.at(0, y),
            static_cast<char*>(in.surface->pixels) + static_cast<std::ptrdiff_t>(y) * in.surface->pitch,
            static_cast<std::size_t>(drawn.width) * 4);
    for (auto& pixel : drawn.argb) pixel |= 0xFF000000u;
    return halved(drawn);
}

}  // namespace engine
