#include "engine/draw/GraphicsMemory.h"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <optional>
#include <unordered_map>
#include <unordered_set>

#include "engine/draw/Font.h"
#include "engine/draw/PackedPictures.h"
#include "engine/draw/PictureSource.h"
#include "platform/AllCores.h"
#include "platform/Log.h"
#include "platform/Memory.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

namespace engine {

namespace {

/// Some drivers blank a new page, and the frame that needs it waits: a larger one would be felt.
constexpr int kPageSize = 1024;
constexpr std::size_t kMostPages = 24;
constexpr std::size_t kMostPixelsAFrame = 1 << 20;  ///< about a screen, where frames may not take long
constexpr int kMostSharedPixels = 320 * 320;        ///< larger pictures get a texture of their own
constexpr double kIdleSeconds = 40;
/// Some twenty full screens, painted in much more time than it takes to unpack them.
constexpr std::size_t kPackedBytes = 24 << 20;
constexpr std::size_t kMostShapes = 8000;  ///< of glyphs, a kilobyte each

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

/// As fine as the screen shows it. Shrunk pictures go by powers of two, which serve a zoom's every step, and
/// much larger ones would flicker; enlarged ones take too much time and memory for that.
float resolutionFor(float scale) {
    constexpr float kAsGood = 0.98f, kStep = 0.25f;
    // In this order a scale that is no number, as an unreadable file's, counts as small.
    const float needed = std::min(GraphicsMemory::kFinest, std::max(0.25f, scale * kAsGood));
    return needed > 1 ? std::ceil(needed / kStep) * kStep : std::exp2(std::ceil(std::log2(needed)));
}

Pixels pixelsOf(const Texture& texture, const TextureLook& look, float resolution) {
    PictureSource& source = pictureSource();
    Pixels pixels = source.pixels(texture.path(), texture.area(), resolution);
    if (look.grey) pixels = greyed(std::move(pixels));
    if (!look.mask.empty())
        pixels =
            masked(std::move(pixels), source.pixels(look.mask, {{}, source.size(look.mask)}, resolution));
    if (!pixels.isEmpty()) spreadColors(pixels);
    return pixels;
}

GraphicsMemory* current = nullptr;

}  // namespace

GraphicsMemory* graphicsMemory() { return current; }

struct GraphicsMemory::Inner {
    SDL_Renderer* driver;
    std::vector<std::unique_ptr<Page>> pages;
    std::unordered_map<GlyphKey, Glyph, GlyphHash> glyphs;
    /// They outlive the glyphs, which come back without being drawn anew.
    std::unordered_map<GlyphKey, Font::Coverage, GlyphHash> shapes;
    std::unordered_map<const Texture*, std::vector<PictureUpload>> pictures;
    std::unordered_set<const Texture*> kept;
    PackedPictures packed{kPackedBytes};
    Clock::time_point now = Clock::now();
    Clock::time_point lastFrame = now;
    Clock::time_point swept = now;
    bool full = false;
    /// What showed a frame ago has gone: it comes back at once, however long that takes.
    bool isMissed = false;
    double loadingTime = kHoweverLong;
    std::optional<Clock::time_point> lackingSince;

    /// Into a shared page; false when all are full.
    bool share(const Pixels& pixels, Upload& upload) {
        for (std::size_t number = 0; number < kMostPages; ++number)
            if (page(number).add(pixels, upload)) return true;
        full = true;
        return false;
    }

    /// Unlike a picture it has no texture of its own to fall back on, so spare pages end the frame, as many
    /// as it needs.
    void shareGlyph(const Pixels& pixels, Upload& upload) {
        if (share(pixels, upload)) return;
        for (std::size_t number = kMostPages;; ++number) {
            const bool isLast = number >= pages.size();
            if (page(number).add(pixels, upload) || isLast) return;
        }
    }

    Page& page(std::size_t number) {
        if (number == pages.size()) pages.push_back(std::make_unique<Page>(driver));
        return *pages[number];
    }

    const Font::Coverage& shapeOf(const GlyphKey& key) {
        if (const auto known = shapes.find(key); known != shapes.end()) return known->second;
        if (shapes.size() >= kMostShapes) shapes.clear();
        return shapes[key] = Font::get(key.bold).rasterise(
                   key.character, static_cast<float>(key.pixelSize) / 4, static_cast<float>(key.outline) / 64,
                   static_cast<float>(key.shift) / 4);
    }

    PictureUpload* find(const Texture& texture, const TextureLook& look, float resolution) {
        const auto uploads = pictures.find(&texture);
        if (uploads == pictures.end()) return nullptr;
        // A somewhat finer one does as well, so that zooming doesn't load every step.
        const auto found = std::ranges::find_if(uploads->second, [&](const PictureUpload& upload) {
            return upload.look == look && upload.resolution >= resolution &&
                   upload.resolution <= resolution * 2;
        });
        return found == uploads->second.end() ? nullptr : &*found;
    }

    void upload(const Pixels& pixels, PictureUpload& picture) {
        if (pixels.isEmpty()) return;
        const bool isOpaque =
            std::ranges::all_of(pixels.argb, [](std::uint32_t argb) { return alphaOf(argb) == 255; });
        store(pixels, picture);
        picture.upload.isOpaque = isOpaque;
    }

    void store(const Pixels& pixels, PictureUpload& picture) {
        if (pixels.width * pixels.height <= kMostSharedPixels && share(pixels, picture.upload)) return;
        picture.own = makeTexture(driver, pixels.width, pixels.height);
        if (!picture.own) return;
        SDL_UpdateTexture(picture.own.get(), nullptr, pixels.argb.data(), pixels.width * 4);
        picture.upload = {picture.own.get(),
                          {{0, 0}, {1, 1}},
                          {static_cast<float>(pixels.width), static_cast<float>(pixels.height)}};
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
        dropPictures([&](const Texture*, const PictureUpload& picture) {
            if (picture.own) return false;
            isMissed = isMissed || picture.drawn >= lastFrame;
            return true;
        });
        if (pages.size() > kMostPages) pages.resize(kMostPages);
        for (const auto& each : pages) each->clear();
        full = false;
    }
};

GraphicsMemory::GraphicsMemory(SDL_Renderer* driver) : inner_(std::make_unique<Inner>()) {
    inner_->driver = driver;
    if (!current) current = this;
    platform::keepHeapsSmall();
}

GraphicsMemory::~GraphicsMemory() {
    if (current == this) current = nullptr;
}

std::span<const TexturePtr> PictureWish::pieces() const {
    const bool isShownLarge = scale > 0.5F;
    return isShownLarge && look.mask.empty() ? texture->pieces() : std::span<const TexturePtr>();
}

const Upload* GraphicsMemory::find(const PictureWish& wish) {
    PictureUpload* found = inner_->find(*wish.texture, wish.look, resolutionFor(wish.scale));
    if (!found) return nullptr;
    found->drawn = inner_->now;
    return &found->upload;
}

void GraphicsMemory::loadForFrame(std::span<const PictureWish> wishes) {
    const bool isMissed = std::exchange(inner_->isMissed, false);
    const bool isComplete =
        wishes.empty() || load(wishes, isMissed ? kHoweverLong : inner_->loadingTime) == 0;
    if (isComplete)
        inner_->lackingSince.reset();
    else if (!inner_->lackingSince)
        inner_->lackingSince = inner_->now;
}

void GraphicsMemory::setLoadingTime(double seconds) { inner_->loadingTime = seconds; }

bool GraphicsMemory::isLacking() const { return inner_->lackingSince.has_value(); }

bool GraphicsMemory::isWaiting() const {
    return isLacking() && Clock::now() - *inner_->lackingSince < std::chrono::duration<double>(kLongestWait);
}

std::size_t GraphicsMemory::load(std::span<const PictureWish> wishes, double seconds) {
    struct Job {
        const Texture* texture;
        TextureLook look;
        float resolution;
        const PackedPixels* known = nullptr;
        Pixels pixels;
        PackedPixels packed;
        bool isDone = false;
    };
    const auto start = Clock::now();
    std::atomic<std::size_t> made = 0;  // pixels, which are still to be brought to the driver
    const auto isOver = [&] {
        return std::chrono::duration<double>(Clock::now() - start).count() > seconds ||
               (made > kMostPixelsAFrame && seconds < kHoweverLong);
    };
    std::vector<Job> jobs;
    for (const PictureWish& wish : wishes) {
        const float resolution = resolutionFor(wish.scale);
        const auto isSame = [&](const Job& job) {
            return job.texture == wish.texture && job.look == wish.look && job.resolution == resolution;
        };
        if (std::ranges::none_of(jobs, isSame))
            jobs.push_back({wish.texture, wish.look, resolution,
                            inner_->packed.find(*wish.texture, wish.look, resolution)});
    }
    platform::onAllCores(jobs.size(), [&](std::size_t i) {
        if (i > 0 && isOver()) return;  // the first always, so that each frame has more
        Job& job = jobs[i];
        job.isDone = true;
        job.pixels = job.known ? job.known->unpack() : pixelsOf(*job.texture, job.look, job.resolution);
        if (!job.known) job.packed = PackedPixels(job.pixels);
        made += job.pixels.argb.size();
    });
    for (Job& job : jobs) {
        if (!job.isDone) continue;
        if (!job.known) inner_->packed.add(*job.texture, job.look, job.resolution, std::move(job.packed));
        // A file has no finer pixels than these.
        if (job.resolution > 1 && pictureSource().hasFile(job.texture->path())) job.resolution = kFinest;
        auto& uploads = inner_->pictures[job.texture];
        uploads.push_back({job.look, job.resolution, {}, {nullptr, SDL_DestroyTexture}, inner_->now});
        inner_->upload(std::exchange(job.pixels, {}), uploads.back());
    }
    return static_cast<std::size_t>(std::ranges::count(jobs, false, &Job::isDone));
}

void GraphicsMemory::preload(const PictureWish& wish) {
    std::vector<PictureWish> missing;
    for (const TexturePtr& piece : wish.pieces()) missing.push_back({piece.get(), wish.look, wish.scale});
    if (missing.empty()) missing.push_back(wish);
    std::erase_if(missing, [&](const PictureWish& each) { return find(each) != nullptr; });
    load(missing);
}

const GlyphUpload& GraphicsMemory::glyph(const GlyphKey& key) {
    const auto [slot, isNew] = inner_->glyphs.try_emplace(key);
    GlyphUpload& made = slot->second.made;
    slot->second.drawn = inner_->now;
    if (!isNew) return made;
    const Font::Coverage& coverage = inner_->shapeOf(key);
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

void GraphicsMemory::keep(const Texture& texture) {
    inner_->kept.insert(&texture);
    for (const TexturePtr& piece : texture.pieces()) inner_->kept.insert(piece.get());
}

void GraphicsMemory::keepShown() {
    for (const auto& [texture, uploads] : inner_->pictures)
        if (std::ranges::any_of(uploads,
                                [&](const auto& upload) { return upload.drawn >= inner_->lastFrame; }))
            inner_->kept.insert(texture);
}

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
