#include "engine/draw/GraphicsMemory.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <unordered_set>

#include "engine/draw/Font.h"
#include "engine/draw/PictureSource.h"
#include "platform/Log.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

namespace engine {

namespace {

/// Some drivers blank a new page, and the frame that needs it waits: a larger one would be felt.
constexpr int kPageSize = 1024;
constexpr std::size_t kMostPages = 24;
constexpr int kMostSharedPixels = 320 * 320;  ///< larger pictures get a texture of their own
constexpr double kIdleSeconds = 40;

using Clock = std::chrono::steady_clock;
using TextureHandle = std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)>;

TextureHandle makeTexture(SDL_Renderer* driver, int width, int height) {
    TextureHandle texture(
        SDL_CreateTexture(driver, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height),
        SDL_DestroyTexture);
    if (!texture) {
        platform::logError("No texture of {} by {}: {}", width, height, SDL_GetError());
        return texture;
    }
    SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
    return texture;
}

/// A texture that many small pictures share. It is never blanked, which would hold up a frame: nothing is
/// drawn from it beyond the borders of what was added.
class Page {
public:
    explicit Page(SDL_Renderer* driver)
        : texture_(makeTexture(driver, kPageSize, kPageSize)), nodes_(kPageSize) {
        clear();
    }

    void clear() {
        stbrp_init_target(&packer_, kPageSize, kPageSize, nodes_.data(), kPageSize);
        usedPixels = 0;
    }

    /// Puts pixels with a border of their own edge around them, so that neighbours never shine in.
    bool add(const Pixels& pixels, Upload& upload) {
        stbrp_rect place{0, pixels.width + 2, pixels.height + 2, 0, 0, 0};
        if (!texture_ || !stbrp_pack_rects(&packer_, &place, 1)) return false;
        Pixels bordered(place.w, place.h);
        for (int y = 0; y < place.h; ++y)
            for (int x = 0; x < place.w; ++x)
                bordered.at(x, y) = pixels.at(std::clamp(x - 1, 0, pixels.width - 1),
                                              std::clamp(y - 1, 0, pixels.height - 1));
        const SDL_Rect area{place.x, place.y, place.w, place.h};
        SDL_UpdateTexture(texture_.get(), &area, bordered.argb.data(), place.w * 4);
        // A trace to the right, so that no driver that cuts off fractions lands on the pixel before.
        constexpr float kUnit = 1.0f / kPageSize, kTrace = 0.02f;
        upload = {texture_.get(),
                  {{(static_cast<float>(place.x + 1) + kTrace) * kUnit,
                    (static_cast<float>(place.y + 1) + kTrace) * kUnit},
                   {static_cast<float>(pixels.width) * kUnit, static_cast<float>(pixels.height) * kUnit}},
                  {static_cast<float>(pixels.width), static_cast<float>(pixels.height)}};
        usedPixels += pixels.width * pixels.height;
        return true;
    }

    const SDL_Texture* texture() const { return texture_.get(); }
    int usedPixels = 0;

private:
    TextureHandle texture_;
    std::vector<stbrp_node> nodes_;
    stbrp_context packer_{};
};

struct GlyphHash {
    std::size_t operator()(const GlyphKey& key) const {
        std::uint64_t mixed = static_cast<std::uint64_t>(key.character) << 40 ^
                              std::uint64_t{key.pixelSize} << 20 ^ std::uint64_t{key.outline} << 4 ^
                              std::uint64_t{key.shift} << 1 ^ std::uint64_t{key.bold};
        mixed *= 0x9E3779B97F4A7C15u;
        return mixed ^ mixed >> 32;
    }
};

/// One look of a picture at one resolution.
struct PictureUpload {
    TextureLook look;
    float resolution = 1;
    Upload upload;
    TextureHandle own{nullptr, SDL_DestroyTexture};
    Clock::time_point drawn;
};

struct Glyph {
    GlyphUpload made;
    Clock::time_point drawn;
};

/// The next power of two that shows all detail: larger pictures would flicker when shrunk. Large ones that are
/// somewhat enlarged go in smaller steps, for each takes its time and memory.
float resolutionFor(float scale, Size size) {
    constexpr float kAsGood = 0.98f, kStep = 0.25f;
    float resolution = GraphicsMemory::kFinest;
    while (resolution > 0.25f && resolution * 0.5f >= scale * kAsGood) resolution *= 0.5f;
    if (resolution <= 1 || size.width * size.height <= kMostSharedPixels) return resolution;
    return std::min(std::ceil(scale * kAsGood / kStep) * kStep, GraphicsMemory::kFinest);
}

GraphicsMemory* current = nullptr;

}  // namespace

GraphicsMemory* graphicsMemory() { return current; }

struct GraphicsMemory::Inner {
    SDL_Renderer* driver;
    std::vector<std::unique_ptr<Page>> pages;
    std::unordered_map<GlyphKey, Glyph, GlyphHash> glyphs;
    std::unordered_map<const Texture*, std::vector<PictureUpload>> pictures;
    std::unordered_set<const Texture*> kept;
    Clock::time_point now = Clock::now();
    Clock::time_point lastFrame = now;
    Clock::time_point swept = now;
    bool full = false;

    /// Into a shared page; false when all are full.
    bool share(const Pixels& pixels, Upload& upload) {
        for (std::size_t number = 0; number < kMostPages; ++number)
            if (page(number).add(pixels, upload)) return true;
        full = true;
        return false;
    }

    /// Unlike a picture it has no texture of its own to fall back on, so a spare page ends the frame.
    void shareGlyph(const Pixels& pixels, Upload& upload) {
        if (!share(pixels, upload)) page(kMostPages).add(pixels, upload);
    }

    Page& page(std::size_t number) {
        if (number == pages.size()) pages.push_back(std::make_unique<Page>(driver));
        return *pages[number];
    }

    PictureUpload load(const Texture& texture, const TextureLook& look, float resolution) {
        PictureUpload loaded{look, resolution, {}, {nullptr, SDL_DestroyTexture}, now};
        Pixels pixels = pictureSource().pixels(texture.path(), resolution);
        if (pixels.isEmpty()) return loaded;
        if (look.grey) pixels = greyed(std::move(pixels));
        if (!look.mask.empty())
            pixels = masked(std::move(pixels), pictureSource().pixels(look.mask, resolution));
        spreadColors(pixels);
        if (pixels.width * pixels.height <= kMostSharedPixels && share(pixels, loaded.upload)) return loaded;
        loaded.own = makeTexture(driver, pixels.width, pixels.height);
        if (!loaded.own) return loaded;
        SDL_UpdateTexture(loaded.own.get(), nullptr, pixels.argb.data(), pixels.width * 4);
        loaded.upload = {loaded.own.get(),
                         {{0, 0}, {1, 1}},
                         {static_cast<float>(pixels.width), static_cast<float>(pixels.height)}};
        return loaded;
    }

    void release(const Upload& upload) {
        const int freed = static_cast<int>(upload.size.width * upload.size.height);
        std::erase_if(pages, [&](const auto& each) {
            return each->texture() == upload.texture && (each->usedPixels -= freed) == 0;
        });
    }

    /// A few stragglers keep whole pages. Where they do so everywhere, all begin anew on fewer pages.
    void closeGaps() {
        constexpr std::size_t kFewPages = 4;
        std::int64_t used = 0;
        for (const auto& each : pages) used += each->usedPixels;
        const auto all = static_cast<std::int64_t>(pages.size()) * kPageSize * kPageSize;
        if (pages.size() <= kFewPages || used > all / 4) return;
        dropEverythingShared();
        pages.clear();
    }

    template <class Condition>
    void dropPictures(Condition isOver) {
        for (auto entry = pictures.begin(); entry != pictures.end();) {
            std::erase_if(entry->second,
                          [&](const PictureUpload& picture) { return isOver(entry->first, picture); });
            entry = entry->second.empty() ? pictures.erase(entry) : std::next(entry);
        }
    }

    void dropUnused(double idleSeconds) {
        const auto idle =
            std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(idleSeconds));
        const auto oldest = std::min(now - idle, lastFrame);  // what shows at present stays
        dropPictures([&](const Texture* texture, const PictureUpload& picture) {
            if (picture.drawn >= oldest || kept.contains(texture)) return false;
            if (!picture.own) release(picture.upload);
            return true;
        });
        std::erase_if(glyphs, [&](const auto& entry) {
            const Glyph& glyph = entry.second;
            if (glyph.drawn >= oldest) return false;
            release(glyph.made.upload);
            return true;
        });
    }

    void dropEverythingShared() {
        glyphs.clear();
        dropPictures([](const Texture*, const PictureUpload& picture) { return !picture.own; });
        for (const auto& each : pages) each->clear();
        full = false;
    }
};

GraphicsMemory::GraphicsMemory(SDL_Renderer* driver) : inner_(std::make_unique<Inner>()) {
    inner_->driver = driver;
    if (!current) current = this;
}

GraphicsMemory::~GraphicsMemory() {
    if (current == this) current = nullptr;
}

const Upload* GraphicsMemory::picture(const Texture& texture, const TextureLook& look, float scale) {
    auto& uploads = inner_->pictures[&texture];
    const float resolution = resolutionFor(scale, texture.size());
    // A somewhat finer one does as well, so that zooming doesn't load every step.
    auto found = std::ranges::find_if(uploads, [&](const PictureUpload& upload) {
        return upload.look == look && upload.resolution >= resolution && upload.resolution <= resolution * 2;
    });
    if (found == uploads.end()) found = uploads.insert(found, inner_->load(texture, look, resolution));
    found->drawn = inner_->now;
    return found->upload.texture ? &found->upload : nullptr;
}

const GlyphUpload& GraphicsMemory::glyph(const GlyphKey& key) {
    const auto [slot, isNew] = inner_->glyphs.try_emplace(key);
    GlyphUpload& made = slot->second.made;
    slot->second.drawn = inner_->now;
    if (!isNew) return made;
    const auto coverage = Font::get(key.bold).rasterise(key.character, static_cast<float>(key.pixelSize) / 4,
                                                        static_cast<float>(key.outline) / 64,
                                                        static_cast<float>(key.shift) / 4);
    if (coverage.alpha.empty()) return made;
    // A clear border keeps the edges smooth where the glyph is drawn between pixels.
    Pixels pixels(coverage.width + 2, coverage.height + 2);
    std::ranges::fill(pixels.argb, 0xFFFFFFu);
    for (int y = 0; y < coverage.height; ++y)
        for (int x = 0; x < coverage.width; ++x)
            pixels.at(x + 1, y + 1) |=
                std::uint32_t{coverage.alpha[static_cast<std::size_t>(y) * coverage.width + x]} << 24;
    inner_->shareGlyph(pixels, made.upload);
    made.left = coverage.left - 1;
    made.top = coverage.top + 1;
    return made;
}

void GraphicsMemory::keep(const Texture& texture) { inner_->kept.insert(&texture); }

void GraphicsMemory::endFrame() {
    if (inner_->full) inner_->dropEverythingShared();
    inner_->lastFrame = std::exchange(inner_->now, Clock::now());
    if (inner_->now - inner_->swept < std::chrono::seconds(5)) return;
    inner_->swept = inner_->now;
    inner_->dropUnused(kIdleSeconds);
}

void GraphicsMemory::dropUnused(double idleSeconds) {
    inner_->dropUnused(idleSeconds);
    inner_->closeGaps();
}

std::size_t GraphicsMemory::pictureCount() const { return inner_->pictures.size(); }

}  // namespace engine
