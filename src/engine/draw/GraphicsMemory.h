#pragma once
#include <chrono>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Texture.h"
#include "engine/draw/Pixels.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

/// Pixels that lie on the graphics driver, ready to be drawn.
struct Upload {
    SDL_Texture* texture = nullptr;
    Rect part;  ///< within the texture, 0 to 1 from its upper left corner
    Size size;  ///< in pixels
    bool isOpaque = false;
};

/// A picture as it is to be drawn.
struct PictureWish {
    const Texture* texture = nullptr;
    TextureLook look;
    float scale = 1;  ///< how many pixels of the screen a point of the picture covers
    friend bool operator==(const PictureWish&, const PictureWish&) = default;

    /// Those that show are better wished for one by one; none when the picture goes as a whole.
    std::span<const TexturePtr> pieces() const;
};

struct GlyphKey {
    char32_t character = 0;
    bool bold = false;
    std::uint8_t shift = 0;       ///< quarters of a pixel
    std::uint16_t pixelSize = 0;  ///< quarters of a pixel
    std::uint16_t outline = 0;    ///< 64ths of a pixel
    friend bool operator==(const GlyphKey&, const GlyphKey&) = default;
};

struct GlyphUpload {
    Upload upload;
    int left = 0;  ///< from the pen to the left edge, in pixels
    int top = 0;   ///< from the base line up to the upper edge
};

/// What the graphics driver holds. Glyphs and small pictures share pages, so that drawing one after the other
/// needs no change of texture. What isn't drawn for a while is dropped and comes back when it is wanted
/// again.
class GraphicsMemory {
public:
    /// Pixels to a point.
    static constexpr float kFinest = 2;
    static constexpr double kLongestWait = 0.25;

    explicit GraphicsMemory(SDL_Renderer* driver);
    ~GraphicsMemory();
    GraphicsMemory(const GraphicsMemory&) = delete;

    /// From now on threads paint beside the game, which never waits for them: a frame that lacks something
    /// isn't drawn, so that windows come up whole; after `kLongestWait` it is, without that. Unless this is
    /// called, each frame takes as long as it needs and lacks nothing.
    void paintBeside();

    /// Null while it isn't loaded. An unreadable picture has no texture.
    const Upload* find(const PictureWish& wish);
    /// The same, or what there is of the picture in other sizes.
    const Upload* findAnySize(const PictureWish& wish);
    /// Sees to the pictures that a frame lacks.
    void loadForFrame(std::span<const PictureWish> wishes);
    /// The next frame is drawn, whatever it lacks.
    void showLacking();
    bool isLacking() const;
    bool isWaiting() const;
    /// What the frame waited for has been painted: drawn again, it shows.
    bool isWaitOver() const;
    /// With all its pieces. Answers whether it is there already.
    bool preload(const PictureWish& wish);
    /// Without a texture where there is nothing to draw, and in a frame that lacks many.
    const GlyphUpload& glyph(const GlyphKey& key);

    /// However long the picture isn't drawn, it stays, and its pieces.
    void keep(const Texture& texture);
    /// The same for all that the last frame showed.
    void keepShown();

    void endFrame();
    /// For moments when the next frame may take longer.
    void dropUnused(double idleSeconds);
    std::size_t pictureCount() const;

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

/// The memory of the first renderer that still lives, the window's; null without one.
GraphicsMemory* graphicsMemory();

}  // namespace engine
