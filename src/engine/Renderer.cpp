/*
 * Turns a frame's drawing calls into batches of coloured triangles and hands them to SDL when the
 * frame ends. Transforms, tints and clips lie on three stacks; a drawing call applies the
 * innermost entries at once, so popping them later changes nothing already drawn. Calls that share
 * texture, clip and blending go into one batch, and any change of these starts the next. At the
 * end of the frame the pictures found lacking are loaded together before the batches are drawn in
 * order. Calls belong between beginFrame and endFrame, with each push matched by a pop. Without a
 * driver all is gathered and counted, but nothing is drawn.
 */
#include "engine/Renderer.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <vector>

#include "engine/draw/GraphicsMemory.h"

namespace engine {

namespace {

// The product of the tints around what is drawn, as factors where 1 changes nothing. Two tints of
// opacity 128 give 0.502 * 0.502, about 0.252, so a full 255 comes out as 64. Grey and light stay
// on for everything inside, once a tint has set them.
struct Shade {
    float alpha = 1, red = 1, green = 1, blue = 1;
    bool grey = false;
    bool isLight = false;

    Shade operator*(const Tint& tint) const {
        return {alpha * static_cast<float>(tint.opacity) / 255,
                red * static_cast<float>(tint.color.r) / 255,
                green * static_cast<float>(tint.color.g) / 255,
                blue * static_cast<float>(tint.color.b) / 255,
                grey || tint.grey,
                isLight || tint.isLight};
    }
    // Tints first and greys afterwards, so the tint still counts towards the brightness. The
    // products have to stay within 0 to 255, since the cast to a byte doesn't clamp.
    SDL_Color apply(Color color, int opacity) const {
        const auto part = [](float factor, int value) {
            return static_cast<std::uint8_t>(std::lround(factor * static_cast<float>(value)));
        };
        SDL_Color shaded{part(red, color.r), part(green, color.g), part(blue, color.b), part(alpha, opacity)};
        if (grey)
            shaded.r = shaded.g = shaded.b =
                static_cast<std::uint8_t>(brightnessOf(shaded.r, shaded.g, shaded.b));
        return shaded;
    }
};

/// Whole pixels, y downwards. Empty when the right or bottom edge isn't beyond the left or top one.
struct PixelRect {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool isEmpty() const { return right <= left || bottom <= top; }
    // Areas that don't meet come out with crossed edges, which isEmpty recognises: 0 to 10 within
    // 20 to 30 gives left 20 and right 10.
    PixelRect within(const PixelRect& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    /// But for a part of a pixel.
    bool fills(const PixelRect& other) const {
        // On a screen 1080 wide, edges at 0.6 and 1079.4 still fill it; at 1 and 1079 they no
        // longer do.
        return left < other.left + 1 && top < other.top + 1 && right > other.right - 1 &&
               bottom > other.bottom - 1;
    }
    friend bool operator==(const PixelRect&, const PixelRect&) = default;
};

// Neither turned nor skewed. Mirroring only changes the signs of a and d, so it passes here, and
// whoever minds it checks those signs as well.
bool isUpright(const Transform& t) { return t.b == 0 && t.c == 0; }

/// How many pixels a unit of the space covers.
float scaleOf(const Transform& t) { return std::sqrt(std::abs(t.a * t.d - t.b * t.c)); }

// Two triangles that share the diagonal from corner 0 to corner 2, the corners being numbered
// around the edge.
constexpr std::array<int, 6> kQuad{0, 1, 2, 0, 2, 3};

// A share of 0 gives `from`, 1 gives `to`. Values outside that range could leave the range of a
// byte, so the caller clamps.
Color mix(Color from, Color to, float share) {
    const auto part = [share](int a, int b) {
        return static_cast<std::uint8_t>(
            std::lround(static_cast<float>(a) + static_cast<float>(b - a) * share));
    };
    return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b)};
}

/// Where a stretched picture is cut in one direction: places on the screen and parts of the picture.
struct Stops {
    std::array<float, 4> place;
    std::array<float, 4> part;
};

/// `edgeScale`: how much of their width the edges keep.
Stops stopsOf(float length, float first, float last, float pictureLength, float edgeScale) {
    // A picture 100 long with edges of 20 and 30, drawn 200 long at full edge scale, is cut at
    // places 0, 20, 170, 200 and at parts 0, 0.2, 0.7, 1: only the middle stretches, from 50 to
    // 150.
    return {{0, first * edgeScale, length - last * edgeScale, length},
            {0, first / pictureLength, 1 - last / pictureLength, 1}};
}

/// How the glyphs of a text come onto the pixels of the screen.
struct TextPen {
    // Refers to an entry of the transform stack, so nothing may be pushed or popped while the pen
    // is in use.
    const Transform& toPixels;
    float fontSize;
    float ascent;
    bool bold;
    float pixelSize;       ///< at which the glyphs are made
    float pixelsPerPoint;  ///< of those glyphs
    bool isSharp;          ///< glyph pixels are screen pixels
    float outline = 0;

    TextPen(const Transform& t, float scale, const TextBlock& block)
        : toPixels(t), fontSize(block.fontSize), ascent(block.ascent), bold(block.bold) {
        // Rounded to quarters of a pixel, so nearly equal sizes share their glyphs: size 24 at
        // scale 1.3 would be 31.2 and becomes 31.25. The upper limit also keeps four times the
        // size, 2400 at most, within the 16 bits of the key.
        pixelSize = std::clamp(std::round(fontSize * scale * 4) / 4, 2.0f, 600.0f);
        pixelsPerPoint = pixelSize / fontSize;
        // Copying glyph pixels one to one needs an upright, unmirrored text whose scale lies
        // within 2 percent of that of the glyphs. In a text that is scaled while its glyphs are
        // made for another size, this fails and the glyphs are stretched instead.
        isSharp = isUpright(t) && t.a > 0 && t.d < 0 && std::abs(t.a - pixelsPerPoint) < 0.02f * t.a &&
                  std::abs(t.d + pixelsPerPoint) < 0.02f * t.a;
    }
    // The key holds whole numbers only: the size in quarters of a pixel and the outline in 64ths,
    // so that equal looks find the same glyph.
    GlyphKey keyOf(char32_t character, int shift) const {
        return {character, bold, static_cast<std::uint8_t>(shift), static_cast<std::uint16_t>(pixelSize * 4),
                static_cast<std::uint16_t>(outline * pixelsPerPoint * 64)};
    }
};

/// What one call of the driver draws.
struct Batch {
    SDL_Texture* texture = nullptr;
    /// The picture that is still to be loaded for it; until then the vertices name places within the picture.
    std::optional<PictureWish> lacks;
    PixelRect clip;
    bool isLight = false;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;

    // Turns places within the picture into places within the texture that holds it. With a part
    // that starts at 0.5 and is 0.25 wide, 0.5 becomes 0.625. The vertices are overwritten, so
    // this may happen only once for a gathered batch.
    void fill(const Upload& upload) {
        texture = upload.texture;
        for (SDL_Vertex& vertex : vertices) {
            SDL_FPoint& place = vertex.tex_coord;
            place = {upload.part.origin.x + place.x * upload.part.size.width,
                     upload.part.origin.y + place.y * upload.part.size.height};
        }
    }
    void draw(SDL_Renderer* driver) const {
        const SDL_Rect area{static_cast<int>(clip.left), static_cast<int>(clip.top),
                            static_cast<int>(clip.right - clip.left),
                            static_cast<int>(clip.bottom - clip.top)};
        SDL_RenderSetClipRect(driver, &area);
        // Set for every batch, because the blending belongs to the texture, and another batch may
        // have used the same one with the other blending. Without a texture, SDL takes the
        // blending of the driver's draw colour.
        const SDL_BlendMode blending = isLight ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
        if (texture)
            SDL_SetTextureBlendMode(texture, blending);
        else
            SDL_SetRenderDrawBlendMode(driver, blending);
        SDL_RenderGeometry(driver, texture, vertices.data(), static_cast<int>(vertices.size()),
                           indices.data(), static_cast<int>(indices.size()));
    }
};

}  // namespace

// The state behind the renderer: three stacks, the batch being gathered and the finished ones. The
// first entry of each stack belongs to the frame and must never be popped, since the drawing calls
// read the last entry without asking whether there is one.
struct Renderer::Inner {
    SDL_Renderer* driver = nullptr;
    std::unique_ptr<GraphicsMemory> memory;

    std::vector<Transform> transforms{Transform{}};  ///< the first turns scene units into pixels
    std::vector<Shade> shades{Shade{}};
    std::vector<PixelRect> clips{PixelRect{}};

    Batch batch;  ///< is being gathered
    /// Those of the frame, which are drawn at its end: all pictures that it lacks load at once, and what lies
    /// beneath a screen costs nothing. Their memory is used again.
    std::vector<Batch> batches;
    // How many of the batches belong to this frame. Those beyond are leftovers kept for their
    // memory.
    std::size_t gathered = 0;
    /// Of the picture that is being drawn: it is loaded, and nothing shines through.
    bool isSolid = false;
    // The running count and that of the last finished frame, so that asking in the middle of a
    // frame doesn't give half a number.
    Statistics counted, last;

    // Has to come before vertices are added, as it decides which batch they go to. Colours and
    // opacity aren't compared: they are in the vertices, so differently tinted pictures can share
    // a batch.
    void use(SDL_Texture* texture, std::optional<PictureWish> lacks = {}) {
        if (texture == batch.texture && clips.back() == batch.clip &&
            shades.back().isLight == batch.isLight && lacks == batch.lacks)
            return;
        flush();
        batch.texture = texture;
        batch.lacks = std::move(lacks);
        batch.clip = clips.back();
        batch.isLight = shades.back().isLight;
    }

    void flush() {
        // An empty batch is never stored, so changes of state with nothing drawn between them cost
        // no driver call.
        if (batch.indices.empty()) return;
        if (gathered == batches.size()) batches.emplace_back();
        Batch& done = batches[gathered++];
        // Swapping gives the new batch the vectors of an old one, with the memory they have grown
        // to.
        std::swap(done, batch);
        // The state is carried over, because `use` compares with it and returns early when nothing
        // changes; what is added next would otherwise have the state of some older batch.
        batch.texture = done.texture, batch.lacks = done.lacks, batch.clip = done.clip;
        batch.isLight = done.isLight;
        batch.vertices.clear();
        batch.indices.clear();
    }

    void drawBatches() {
        // Takes the whole frame and sets the count back to 0 in one go; the batches themselves
        // stay in the list.
        const std::span<Batch> frame(batches.data(), std::exchange(gathered, 0));
        std::vector<PictureWish> lacking;
        for (const Batch& each : frame)
            if (each.lacks) lacking.push_back(*each.lacks);
        if (memory) memory->loadForFrame(lacking);
        // Nothing at all is drawn while the memory waits, and the counts of this frame stay at 0.
        if (memory && memory->isWaiting()) return;
        for (Batch& each : frame) {
            ++counted.batches;
            counted.triangles += static_cast<int>(each.indices.size() / 3);
            // Only usePicture records a lacking picture, and only where there is a memory, so the
            // pointer is good here. Any size of the picture will do by now. If there is none, the
            // batch is counted but not drawn.
            const Upload* loaded = each.lacks ? memory->findAnySize(*each.lacks) : nullptr;
            if (loaded) each.fill(*loaded);
            if (driver && (loaded || !each.lacks)) each.draw(driver);
        }
    }

    /// Draws a picture by `draw`. One that leaves nothing to see of what was drawn before takes its place.
    template <class Draw>
    void cover(Rect area, const Draw& draw) {
        // Everything drawn earlier can be dropped when the picture is upright, fully opaque by its
        // tint, not added as light, and fills the whole frame even after clipping. Whether its own
        // pixels are opaque shows only while it is drawn: usePicture clears isSolid for any
        // picture that isn't loaded or lets something through.
        const Shade& shade = shades.back();
        const bool mayCover = isUpright(transforms.back()) && shade.alpha >= 1 && !shade.isLight &&
                              boundsOf(area).within(clips.back()).fills(clips.front());
        if (!mayCover) return draw();
        // What was gathered before must be a batch of its own, or it would be kept together with
        // the picture.
        flush();
        const auto beneath = static_cast<std::ptrdiff_t>(gathered);
        isSolid = memory != nullptr;
        draw();
        if (!isSolid) return;
        // Taken after drawing, since the list may have grown and moved. With 5 batches beneath and
        // 2 stored since, the 2 are turned to the front and the count becomes 2; the other 5 stay
        // behind it for reuse.
        const auto first = batches.begin(), end = first + static_cast<std::ptrdiff_t>(gathered);
        std::rotate(first, first + beneath, end);
        gathered -= static_cast<std::size_t>(beneath);
    }

    /// The box around an area in pixels.
    PixelRect boundsOf(Rect area) const {
        // All four corners count, because in a turned area any of them may be the outermost. The
        // edges aren't rounded here; pushClip does that for itself.
        const Transform& t = transforms.back();
        const Vec2 corners[] = {t.apply({area.left(), area.bottom()}), t.apply({area.right(), area.bottom()}),
                                t.apply({area.right(), area.top()}), t.apply({area.left(), area.top()})};
        PixelRect bounds{corners[0].x, corners[0].y, corners[0].x, corners[0].y};
        for (const Vec2 corner : corners) {
            bounds.left = std::min(bounds.left, corner.x), bounds.right = std::max(bounds.right, corner.x);
            bounds.top = std::min(bounds.top, corner.y), bounds.bottom = std::max(bounds.bottom, corner.y);
        }
        return bounds;
    }

    bool isVisible(Rect area) const {
        return shades.back().alpha > 0 && !boundsOf(area).within(clips.back()).isEmpty();
    }

    // The corners go from upper left clockwise as the picture is seen: upper left, upper right,
    // lower right, lower left. Texture places run downwards, so the origin of `part` is its upper
    // edge and `top()` its lower one. The indices count from the vertices already in the batch.
    void addQuad(std::span<const Vec2, 4> pixels, Rect part, SDL_Color top, SDL_Color bottom) {
        auto& vertices = batch.vertices;
        const int first = static_cast<int>(vertices.size());
        // The driver refuses whatever lies beyond a texture, be it by a rounding.
        const float u0 = part.origin.x, u1 = std::min(part.right(), 1.0F), v0 = part.origin.y,
                    v1 = std::min(part.top(), 1.0F);
        vertices.push_back({{pixels[0].x, pixels[0].y}, top, {u0, v0}});
        vertices.push_back({{pixels[1].x, pixels[1].y}, top, {u1, v0}});
        vertices.push_back({{pixels[2].x, pixels[2].y}, bottom, {u1, v1}});
        vertices.push_back({{pixels[3].x, pixels[3].y}, bottom, {u0, v1}});
        for (const int corner : kQuad) batch.indices.push_back(first + corner);
    }

    // The scale says how many pixels a point of the picture covers, by the direction that is
    // stretched more. A picture of 100 by 50 shown at 300 by 100, in a space of 2 pixels a unit,
    // needs max(3, 2) * 2 = 6. Sizes below 1 count as 1, which avoids dividing by zero.
    PictureWish wishFor(const Texture& picture, const TextureLook& look, Size wholeSize) const {
        const Size size = picture.size();
        const float scale =
            scaleOf(transforms.back()) * std::max(wholeSize.width / std::max(size.width, 1.0f),
                                                  wholeSize.height / std::max(size.height, 1.0f));
        return {&picture, {look.grey || shades.back().grey, look.mask}, scale};
    }

    /// Makes a picture the texture drawn with and answers where it lies in there. `wholeSize` is the size at
    /// which all of it would show.
    Rect usePicture(const Texture& picture, const TextureLook& look, Size wholeSize) {
        constexpr Rect kWhole{{0, 0}, {1, 1}};
        if (!memory) {
            use(nullptr);
            return kWhole;
        }
        PictureWish wish = wishFor(picture, look, wholeSize);
        const Upload* upload = memory->find(wish);
        // Once false it stays false, so of several pieces a single one that isn't loaded or opaque
        // keeps what lies beneath.
        isSolid = isSolid && upload && upload->isOpaque;
        if (!upload) {
            // The vertices that follow keep places within the whole picture, and Batch::fill moves
            // them when the picture has been loaded at the end of the frame.
            use(nullptr, std::move(wish));
            return kWhole;
        }
        use(upload->texture);
        return upload->texture ? upload->part : kWhole;
    }

    // Both rectangles are shares from 0 to 1. Of a picture at 0.5 that is 0.25 wide, the right
    // half starts at 0.625 and is 0.125 wide.
    static Rect partOf(Rect picture, Rect part) {
        return {{picture.origin.x + part.origin.x * picture.size.width,
                 picture.origin.y + part.origin.y * picture.size.height},
                {part.size.width * picture.size.width, part.size.height * picture.size.height}};
    }

    void addGlyphs(const TextBlock::Line& line, const TextPen& pen, Vec2 topLeft, Gradient gradient) {
        const Transform& t = pen.toPixels;
        for (const auto& glyph : line.glyphs) {
            // The pen stands on the base line, which lies the ascent below the top of the line.
            const Vec2 start{topLeft.x + glyph.x, topLeft.y - pen.ascent};
            Vec2 pixel = t.apply(start);
            int shift = 0;
            if (pen.isSharp) {
                // Sharp glyphs start on whole pixels, and the rest in quarters picks a glyph made
                // with that shift. 10.6 rounds to 42 quarters: pixel 10 and shift 2. 10.9 rounds
                // to 44: pixel 11 and shift 0.
                const float quarters = std::round(pixel.x * 4);
                pixel = {std::floor(quarters / 4), std::round(pixel.y)};
                shift = static_cast<int>(quarters - pixel.x * 4);
            }
            if (!memory) {
                // A square for each glyph keeps the triangle count going where no glyphs can be
                // made.
                addRect({start, {pen.fontSize, pen.fontSize}}, {}, {}, {});
                continue;
            }
            const GlyphUpload& made = memory->glyph(pen.keyOf(glyph.character, shift));
            if (!made.upload.texture) continue;
            use(made.upload.texture);
            const auto left = static_cast<float>(made.left), top = static_cast<float>(made.top);
            const Size size = made.upload.size;
            const auto colorAt = [&](float aboveBase) {
                // The gradient is fixed to the line and not to each glyph, so high and low letters
                // match. At 50 pixels, 43 above the base gives share 0, 18 gives 0.5, and 7 below
                // the base gives 1.
                const float share = std::clamp(0.86f - aboveBase / pen.pixelSize, 0.0f, 1.0f);
                return shades.back().apply(mix(gradient.top, gradient.bottom, share), 255);
            };
            // A glyph's own colour wins over the gradient, but not while the outline is drawn,
            // which keeps a single colour.
            const bool hasOwnColor = glyph.color && pen.outline == 0;
            const SDL_Color own = shades.back().apply(glyph.color.value_or(kWhite), 255);
            const SDL_Color upper = hasOwnColor ? own : colorAt(top);
            const SDL_Color lower = hasOwnColor ? own : colorAt(top - size.height);
            if (pen.isSharp) {
                // `top` counts upwards from the base line while pixels count downwards, hence the
                // minus.
                const float x = pixel.x + left, y = pixel.y - top;
                const Vec2 corners[] = {
                    {x, y}, {x + size.width, y}, {x + size.width, y + size.height}, {x, y + size.height}};
                addQuad(corners, made.upload.part, upper, lower);
            } else {
                // Brings glyph pixels back to units of the text's space, so that the transform can
                // turn and stretch them.
                const float unit = 1 / pen.pixelsPerPoint;
                addRect({{start.x + left * unit, start.y + (top - size.height) * unit}, size * unit},
                        made.upload.part, upper, lower);
            }
        }
    }

    /// A rectangle of the innermost space.
    /// A software rasteriser copies upright pictures, but fills turned and mirrored ones as triangles, and
    /// reads beside the texture when those are large. So they go in halves.
    void addRect(Rect area, Rect part, SDL_Color top, SDL_Color bottom) {
        constexpr float kMostPixels = 300 * 300;
        const Transform& t = transforms.back();
        // A mirrored part in a mirrored space cancels out and is still a copy, so the product of
        // both signs is tested.
        const bool isCopy = isUpright(t) && t.a * part.size.width > 0 && t.d < 0;
        const float covered = std::abs((t.a * t.d - t.b * t.c) * area.size.width * area.size.height);
        // Plain colours are never split. A mirrored picture of 800 by 600 covers 480000 pixels and
        // is halved three times, into 8 strips of 60000. The least width of a part ends the
        // halving for very large areas. Only the width is cut, so the colours of top and bottom
        // stay right.
        if ((batch.texture || batch.lacks) && !isCopy && covered > kMostPixels &&
            std::abs(part.size.width) > 1e-4F) {
            area.size.width /= 2, part.size.width /= 2;
            addRect(area, part, top, bottom);
            area.origin.x += area.size.width, part.origin.x += part.size.width;
            return addRect(area, part, top, bottom);
        }
        const Vec2 pixels[] = {t.apply({area.left(), area.top()}), t.apply({area.right(), area.top()}),
                               t.apply({area.right(), area.bottom()}), t.apply({area.left(), area.bottom()})};
        addQuad(pixels, part, top, bottom);
    }

    /// `snaps`: the edges lie on those of pixels, so that neighbours neither overlap nor leave a gap.
    void addPicture(const Texture& picture, const TextureLook& look, Rect area, Rect part,
                    bool snaps = false) {
        if (!isVisible(area)) return;
        // usePicture comes before any vertex is added, as it may start a new batch.
        const Rect shown = partOf(usePicture(picture, look, wholeOf(area, part)), part);
        const SDL_Color shaded = shades.back().apply(kWhite, 255);
        const Transform& t = transforms.back();
        if (!snaps || !isUpright(t) || t.a < 0 || t.d > 0) return addRect(area, shown, shaded, shaded);
        const auto pixelAt = [&](float x, float y) {
            // Neighbours work out their common edge from the same place, so rounding brings both
            // to the same pixel.
            const Vec2 pixel = t.apply({x, y});
            return Vec2{std::round(pixel.x), std::round(pixel.y)};
        };
        const Vec2 pixels[] = {pixelAt(area.left(), area.top()), pixelAt(area.right(), area.top()),
                               pixelAt(area.right(), area.bottom()), pixelAt(area.left(), area.bottom())};
        addQuad(pixels, shown, shaded, shaded);
    }

    // Draws a picture that is kept in several pieces, each cut to the part that is asked for. Take
    // a piece that is the right half, 0.5 to 1, and a part of 0.25 to 0.75 in an area 100 wide:
    // the whole would be 200 wide, so the piece starts 50 from the left, is 50 wide and shows the
    // first half of itself.
    void addPieces(std::span<const TexturePtr> pieces, Size picture, const TextureLook& look, Rect area,
                   Rect part) {
        const Size whole = wholeOf(area, part);
        for (const TexturePtr& piece : pieces) {
            const Rect own = partOf({{}, {1 / picture.width, 1 / picture.height}}, piece->area());
            const float left = std::max(own.left(), part.left()), right = std::min(own.right(), part.right()),
                        upper = std::max(own.origin.y, part.origin.y),
                        lower = std::min(own.top(), part.top());
            if (left >= right || upper >= lower) continue;
            addPicture(*piece, look,
                       {{area.left() + (left - part.left()) * whole.width,
                         area.top() - (lower - part.origin.y) * whole.height},
                        {(right - left) * whole.width, (lower - upper) * whole.height}},
                       {{(left - own.left()) / own.size.width, (upper - own.origin.y) / own.size.height},
                        {(right - left) / own.size.width, (lower - upper) / own.size.height}},
                       true);
        }
    }

    // A quarter of the width shown 100 wide makes the whole 400 wide. The part must have a size,
    // as it is divided by.
    static Size wholeOf(Rect area, Rect part) {
        return {area.size.width / part.size.width, area.size.height / part.size.height};
    }
};

Renderer::Renderer(SDL_Renderer* driver) : inner_(std::make_unique<Inner>()) {
    inner_->driver = driver;
    if (driver) inner_->memory = std::make_unique<GraphicsMemory>(driver);
}

Renderer::~Renderer() = default;

void Renderer::beginFrame(Size frame, float pixelScale, Color background) {
    auto& in = *inner_;
    // Scene units count upwards, pixels downwards. For a frame 600 high at 2 pixels a unit, y 0
    // lands on pixel 1200 and y 600 on pixel 0.
    in.transforms = {{pixelScale, 0, 0, -pixelScale, 0, frame.height * pixelScale}};
    in.shades = {Shade{}};
    in.clips = {{0, 0, std::ceil(frame.width * pixelScale), std::ceil(frame.height * pixelScale)}};
    in.batch.clip = in.clips.back();
    in.batch.texture = nullptr;
    in.batch.lacks.reset();
    in.gathered = 0;
    in.counted = {};
    if (!in.driver) return;
    SDL_RenderSetClipRect(in.driver, nullptr);
    SDL_SetRenderDrawColor(in.driver, background.r, background.g, background.b, 255);
    SDL_RenderClear(in.driver);
}

void Renderer::endFrame() {
    // Without this the last batch would be missing, as it is stored only when another one begins.
    // The counts are complete only after drawBatches, so they are copied after it.
    inner_->flush();
    inner_->drawBatches();
    inner_->last = inner_->counted;
    if (inner_->memory) inner_->memory->endFrame();
}

// Each entry already holds the product of all around it, so a drawing call applies just the last
// one.
void Renderer::pushTransform(const Transform& toParent) {
    inner_->transforms.push_back(inner_->transforms.back() * toParent);
}
void Renderer::popTransform() { inner_->transforms.pop_back(); }

float Renderer::scale() const { return scaleOf(inner_->transforms.back()); }

void Renderer::pushTint(const Tint& tint) { inner_->shades.push_back(inner_->shades.back() * tint); }
void Renderer::popTint() { inner_->shades.pop_back(); }

// A clip is always an upright box: a turned area clips to the box around it. Cutting it with the
// clip outside means that an inner clip can't show more than the outer one.
void Renderer::pushClip(Rect area) {
    PixelRect bounds = inner_->boundsOf(area);
    bounds = {std::round(bounds.left), std::round(bounds.top), std::round(bounds.right),
              std::round(bounds.bottom)};
    inner_->clips.push_back(bounds.within(inner_->clips.back()));
}
void Renderer::popClip() { inner_->clips.pop_back(); }

// Also true when the tints leave no opacity, wherever the area lies.
bool Renderer::isOutside(Rect area) const { return !inner_->isVisible(area); }

void Renderer::drawRect(Rect area, Color color, int opacity) {
    auto& in = *inner_;
    if (!in.isVisible(area)) return;
    in.use(nullptr);
    const SDL_Color shaded = in.shades.back().apply(color, opacity);
    in.addRect(area, {}, shaded, shaded);
}

void Renderer::drawPicture(const Texture& texture, const TextureLook& look, Rect area, Rect part) {
    auto& in = *inner_;
    if (!in.isVisible(area)) return;
    in.cover(area, [&] {
        // The wish is made here only to learn whether the picture comes in pieces; each piece
        // makes its own when it is drawn.
        const auto pieces = in.wishFor(texture, look, in.wholeOf(area, part)).pieces();
        if (pieces.empty()) return in.addPicture(texture, look, area, part);
        in.addPieces(pieces, texture.size(), look, area, part);
    });
}

// Draws nine fields: the corners keep their size, the sides stretch one way and the middle both
// ways.
void Renderer::drawSliced(const Texture& texture, const TextureLook& look, Rect area, Edges edges) {
    auto& in = *inner_;
    if (!in.isVisible(area)) return;
    const Size size = texture.size();
    // Asked for at its natural size, since the edges aren't stretched, however large the area is.
    const Rect picture = in.usePicture(texture, look, size);
    const Transform& t = in.transforms.back();
    // Edges that don't fit shrink by one factor in both directions: 30 and 30 in a width of 45
    // give 0.75, so each takes 22.5 and nothing is left for the middle. Edges that fit are never
    // enlarged.
    const float edgeScale = std::min({1.0f, area.size.width / std::max(edges.left + edges.right, 1.0f),
                                      area.size.height / std::max(edges.top + edges.bottom, 1.0f)});
    const Stops across = stopsOf(area.size.width, edges.left, edges.right, size.width, edgeScale);
    const Stops down = stopsOf(area.size.height, edges.top, edges.bottom, size.height, edgeScale);
    const auto pixelAt = [&](int column, int row) {
        const Vec2 pixel = t.apply({area.left() + across.place[column], area.top() - down.place[row]});
        return isUpright(t) ? Vec2{std::round(pixel.x), std::round(pixel.y)} : pixel;  // sharp lines
    };
    const SDL_Color shaded = in.shades.back().apply(kWhite, 255);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Vec2 corners[] = {pixelAt(column, row), pixelAt(column + 1, row),
                                    pixelAt(column + 1, row + 1), pixelAt(column, row + 1)};
            if (corners[0].x == corners[2].x || corners[0].y == corners[2].y) continue;
            const Rect part{
                {across.part[column], down.part[row]},
                {across.part[column + 1] - across.part[column], down.part[row + 1] - down.part[row]}};
            in.addQuad(corners, in.partOf(picture, part), shaded, shaded);
        }
    }
}

void Renderer::drawTriangles(std::span<const Vertex> vertices, std::span<const int> indices,
                             const Texture* texture, const TextureLook& look) {
    auto& in = *inner_;
    if (in.shades.back().alpha <= 0 || in.clips.back().isEmpty()) return;
    Rect picture{{0, 0}, {1, 1}};
    if (texture)
        picture = in.usePicture(*texture, look, texture->size());
    else
        in.use(nullptr);
    // Read after `use`, which may have begun an empty batch. With 8 vertices there already, index
    // 2 of the caller becomes 10.
    const int first = static_cast<int>(in.batch.vertices.size());
    for (const Vertex& vertex : vertices) {
        const Vec2 pixel = in.transforms.back().apply(vertex.position);
        in.batch.vertices.push_back({{pixel.x, pixel.y},
                                     in.shades.back().apply(vertex.color, vertex.alpha),
                                     {picture.origin.x + vertex.texture.x * picture.size.width,
                                      picture.origin.y + vertex.texture.y * picture.size.height}});
    }
    for (const int index : indices) in.batch.indices.push_back(first + index);
}

void Renderer::drawText(const TextBlock& block, const TextBlock::Line& line, const TextStyle& style,
                        Vec2 topLeft, bool isSteady) {
    auto& in = *inner_;
    // Glyphs may reach beyond their line, so the test allows for the outline and a fifth of the
    // font size all around.
    const float margin = style.outline + block.fontSize * 0.2f;
    if (!in.isVisible({{topLeft.x - margin, topLeft.y - block.lineHeight - margin},
                       {line.width + 2 * margin, block.lineHeight + 2 * margin}}))
        return;
    // Steady text gets glyphs for the scale it has now, other text those for the frame's own
    // scale, so that growing or shrinking doesn't ask for new glyphs at every size. Size 20 in a
    // node scaled 1.5, at 2 pixels a unit, means glyphs of 60 or of 40 pixels.
    TextPen pen(in.transforms.back(), isSteady ? scaleOf(in.transforms.back()) : in.transforms.front().a,
                block);
    // The outline goes first, so that the letters lie on top of it, those of neighbours included.
    if (style.outline > 0) {
        pen.outline = style.outline;
        in.addGlyphs(line, pen, topLeft, {style.outlineColor, style.outlineColor});
    }
    pen.outline = 0;
    in.addGlyphs(line, pen, topLeft, style.gradient.value_or(Gradient{style.color, style.color}));
}

Renderer::Statistics Renderer::statistics() const { return inner_->last; }

}  // namespace engine
