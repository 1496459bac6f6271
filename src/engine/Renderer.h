#pragma once
#include <memory>
#include <span>

#include "engine/Geometry.h"
#include "engine/Text.h"
#include "engine/Texture.h"

struct SDL_Renderer;

namespace engine {

/// What a node does to the colours drawn within it.
struct Tint {
    int opacity = 255;
    Color color;
    bool grey = false;
    bool isLight = false;  ///< brightens what lies behind instead of covering it
};

struct Vertex {
    Vec2 position;
    Vec2 texture;  ///< 0 to 1, from the picture's upper left corner
    Color color;
    std::uint8_t alpha = 255;
};

/// Gathers what the nodes of a frame draw and hands it to the graphics driver in few calls. Places are given
/// in the space of the innermost transform; the tints and clips around a drawing all apply.
///
/// Drawing a node: pushTransform(node.transformToParent()); children behind it; pushTint(...), draw,
/// popTint(); children before it; popTransform(). A tint that is to reach the children stays on until they
/// are drawn.
class Renderer {
public:
    /// Without a driver frames are built and dropped, for tests and measurements.
    explicit Renderer(SDL_Renderer* driver = nullptr);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    /// Scene units times `pixelScale` are pixels of the target.
    void beginFrame(Size frame, float pixelScale = 1, Color background = kBlack);
    void endFrame();

    void pushTransform(const Transform& toParent);
    void popTransform();
    /// How many pixels a unit of the innermost space covers.
    float scale() const;
    /// Comes on top of the tints around it.
    void pushTint(const Tint& tint);
    void popTint();
    /// Only what lies inside the rectangle, and inside the clips around it, shows until `popClip`.
    void pushClip(Rect area);
    void popClip();
    /// Whether nothing of the area can show.
    bool isOutside(Rect area) const;

    void drawRect(Rect area, Color color = kWhite, int opacity = 255);
    /// `part` is the piece of the picture to show, 0 to 1 from its upper left corner.
    void drawPicture(const Texture& texture, const TextureLook& look, Rect area,
                     Rect part = {{0, 0}, {1, 1}});
    /// Stretches only the middle of the picture; the edges keep their width, or shrink where there is no
    /// room.
    void drawSliced(const Texture& texture, const TextureLook& look, Rect area, Edges edges);
    /// Any triangles, three indices each; without a texture they are plainly coloured.
    void drawTriangles(std::span<const Vertex> vertices, std::span<const int> indices,
                       const Texture* texture = nullptr, const TextureLook& look = {});
    /// One line of a block, from its upper left corner. Its glyphs are made for the size on the screen; while
    /// that size changes from frame to frame, `isSteady` false keeps to those of the plain size.
    void drawText(const TextBlock& block, const TextBlock::Line& line, const TextStyle& style, Vec2 topLeft,
                  bool isSteady = true);

    /// Of the frame drawn last.
    struct Statistics {
        int triangles = 0;
        int batches = 0;
    };
    Statistics statistics() const;

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

}  // namespace engine
