#include "engine/draw/GraphicsMemory.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <unordered_map>
#include <unordered_set>

#include "engine/draw/GlyphShapes.h"
#include "engine/draw/Painting.h"
#include "engine/draw/PictureSource.h"
#include "engine/draw/TexturePage.h"
#include "platform/AllCores.h"
#include "platform/Memory.h"

namespace engine {

namespace {

constexpr std::size_t kMostPages = 24;
constexpr std::size_t kMostPixelsAFrame = 1 << 20;  ///< about a screen, of what was painted beside the game
constexpr double kIdleSeconds = 40;
constexpr std::uint64_t kAhead = 0;  ///< how urgent is what no frame lacks yet
/// Some twenty full screens, painted in much more time than it takes to unpack them.
constexpr std::size_t kPackedBytes = 24 << 20;

using Clock = std::chrono::steady_clock;

/// What is loaded of a picture, or will be.
struct PictureUpload {
    TextureLook look;
    float resolution = 1;
    std::shared_ptr<Painting> painting;  ///< until it is there
    Upload upload;
    TextureHandle own;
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

GraphicsMemory* current = nullptr;

}  // namespace

GraphicsMemory* graphicsMemory() { return current; }

struct GraphicsMemory::Inner {
    SDL_Renderer* driver;
    std::vector<std::unique_ptr<TexturePage>> pages;
    std::unordered_map<GlyphKey, Glyph, GlyphHash> glyphs;
    /// They outlive the glyphs, which come back without being drawn anew.
    GlyphShapes shapes;
    std::unordered_map<const Texture*, std::vector<PictureUpload>> pictures;
    std::unordered_set<const Texture*> kept;
    PackedPictures packed{kPackedBytes};
    Clock::time_point now = Clock::now();
    Clock::time_point lastFrame = now;
    Clock::time_point swept = now;
    bool full = false;
    /// What showed a frame ago has gone: it comes back at once, however long that takes.
    bool isMissed = false;

    // What the present frame lacks
    std::uint64_t frame = kAhead + 1;
    std::vector<std::shared_ptr<Painting>> lacking;
    bool isWaiting = false;
    bool mayLack = false;
    std::optional<Clock::time_point> waitingSince;

    // What is made beside the game
    std::vector<std::shared_ptr<Painting>> paintings;
    std::unique_ptr<SideWork> beside;  ///< null where frames take as long as they need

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

    TexturePage& page(std::size_t number) {
        if (number == pages.size()) pages.push_back(std::make_unique<TexturePage>(driver));
        return *pages[number];
    }

    PictureUpload* find(const PictureWish& wish) {
        return findIf(wish,
                      [&](const PictureUpload& upload) { return !upload.painting && serves(upload, wish); });
    }

    /// A somewhat finer one does as well, so that zooming doesn't load every step.
    static bool serves(const PictureUpload& upload, const PictureWish& wish) {
        const float resolution = resolutionFor(wish.scale);
        return upload.resolution >= resolution && upload.resolution <= resolution * 2;
    }

    template <class Condition>
    PictureUpload* findIf(const PictureWish& wish, Condition isFit) {
        const auto uploads = pictures.find(wish.texture);
        if (uploads == pictures.end()) return nullptr;
        const auto found = std::ranges::find_if(uploads->second, [&](const PictureUpload& upload) {
            return upload.look == wish.look && isFit(upload);
        });
        return found == uploads->second.end() ? nullptr : &*found;
    }

    /// Null where it is being painted already.
    std::shared_ptr<Painting> begin(const PictureWish& wish) {
        const float resolution = resolutionFor(wish.scale);
        if (findIf(wish, [&](const auto& upload) { return upload.resolution == resolution; })) return nullptr;
        auto painting =
            std::make_shared<Painting>(wish, resolution, packed.find(*wish.texture, wish.look, resolution));
        pictures[wish.texture].push_back({wish.look, resolution, painting, {}, {}, now});
        return painting;
    }

    /// All at once, on all cores.
    void load(std::span<const PictureWish> wishes) {
        std::vector<std::shared_ptr<Painting>> begun;
        for (const PictureWish& wish : wishes)
            if (auto painting = begin(wish)) begun.push_back(std::move(painting));
        platform::onAllCores(begun.size(), [&](std::size_t i) { begun[i]->work(); });
        for (const auto& painting : begun) finish(*painting);
    }

    std::shared_ptr<Painting> askFor(const PictureWish& wish, std::uint64_t urgency) {
        if (!findComing(wish)) paintings.push_back(begin(wish));
        const auto painting = findComing(wish);
        beside->ask(painting, urgency);
        return painting;
    }

    std::shared_ptr<Painting> findComing(const PictureWish& wish) {
        const PictureUpload* upload =
            findIf(wish, [&](const PictureUpload& each) { return each.painting && serves(each, wish); });
        return upload ? upload->painting : nullptr;
    }

    /// `isWhole`: the frame has all its pictures, if not as fine as they should be.
    void waitFor(bool isWhole) {
        const auto present = Clock::now();
        if (isWhole)
            waitingSince.reset();
        else if (mayLack)  // what has shown without something doesn't wait for it afterwards
            waitingSince = Clock::time_point();
        else if (!waitingSince)
            waitingSince = present;
        mayLack = false;
        isWaiting = waitingSince && present - *waitingSince < std::chrono::duration<double>(kLongestWait);
    }

    void finishPaintings() {
        std::size_t brought = 0;
        std::erase_if(paintings, [&](const std::shared_ptr<Painting>& painting) {
            if (brought > kMostPixelsAFrame || !painting->isDone()) return false;
            brought += painting->pixels.argb.size();
            finish(*painting);
            return true;
        });
    }

    void finish(Painting& painting) {
        const Texture& texture = *painting.texture;
        auto& uploads = pictures[&texture];
        const auto upload =
            std::ranges::find(uploads, &painting, [](const auto& each) { return each.painting.get(); });
        if (upload == uploads.end()) return;  // a preload has finished it already
        if (!painting.known)
            packed.add(texture, painting.look, painting.resolution, std::move(painting.packed));
        // A file has no finer pixels than these.
        if (upload->resolution > 1 && pictureSource().hasFile(texture.path())) upload->resolution = kFinest;
        bring(painting, *upload);
        upload->painting.reset();
    }

    /// To the driver.
    void bring(Painting& painting, PictureUpload& picture) {
        const Pixels pixels = std::move(painting.pixels);
        if (pixels.isEmpty()) return;
        if (!painting.isSmall || !share(pixels, picture.upload))
            bringAlone(pixels, painting.isSmall, picture);
        picture.upload.isOpaque = painting.isOpaque;
    }

    void bringAlone(const Pixels& pixels, int border, PictureUpload& picture) const {
        const int width = pixels.width - 2 * border, height = pixels.height - 2 * border;
        picture.own = makeTexture(driver, width, height);
        if (!picture.own) return;
        const std::size_t first =
            static_cast<std::size_t>(border) * (static_cast<std::size_t>(pixels.width) + 1);
        SDL_UpdateTexture(picture.own.get(), nullptr, &pixels.argb[first], pixels.width * 4);
        picture.upload = {
            picture.own.get(), {{0, 0}, {1, 1}}, {static_cast<float>(width), static_cast<float>(height)}};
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
        const auto all = static_cast<std::int64_t>(pages.size()) * TexturePage::kSize * TexturePage::kSize;
        if (pages.size() <= kFewPages || used > all / 4) return;
        dropSharedIf([](const SDL_Texture*) { return true; });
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
            if (picture.drawn >= oldest || picture.painting || kept.contains(texture)) return false;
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

    /// The page of which the last frame showed least begins anew, so that the next one has little to bring
    /// back. What had to be added beyond the usual pages goes, too.
    void makeRoom() {
        std::unordered_map<const SDL_Texture*, float> shown;
        const auto count = [&](const Upload& upload, Clock::time_point drawn) {
            if (drawn >= lastFrame) shown[upload.texture] += upload.size.width * upload.size.height;
        };
        for (const auto& [key, glyph] : glyphs) count(glyph.made.upload, glyph.drawn);
        for (const auto& [texture, uploads] : pictures)
            for (const PictureUpload& picture : uploads) count(picture.upload, picture.drawn);

        const auto usual = std::span(pages).first(std::min(pages.size(), kMostPages));
        TexturePage& emptied =
            **std::ranges::min_element(usual, {}, [&](const auto& each) { return shown[each->texture()]; });
        std::unordered_set<const SDL_Texture*> leaving{emptied.texture()};
        for (const auto& extra : std::span(pages).subspan(usual.size())) leaving.insert(extra->texture());
        dropSharedIf([&](const SDL_Texture* page) { return leaving.contains(page); });
        emptied.clear();
        pages.resize(usual.size());
        full = false;
    }

    template <class Condition>
    void dropSharedIf(Condition isLeaving) {
        std::erase_if(glyphs, [&](const auto& entry) { return isLeaving(entry.second.made.upload.texture); });
        dropPictures([&](const Texture*, const PictureUpload& picture) {
            if (picture.own || picture.painting || !isLeaving(picture.upload.texture)) return false;
            isMissed = isMissed || picture.drawn >= lastFrame;
            return true;
        });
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

void GraphicsMemory::paintBeside() {
    if (!inner_->beside) inner_->beside = std::make_unique<SideWork>();
}

const Upload* GraphicsMemory::find(const PictureWish& wish) {
    PictureUpload* found = inner_->find(wish);
    if (!found) return nullptr;
    found->drawn = inner_->now;
    return &found->upload;
}

const Upload* GraphicsMemory::findAnySize(const PictureWish& wish) {
    if (const Upload* found = find(wish)) return found;
    PictureUpload* found = inner_->findIf(wish, [](const PictureUpload& upload) { return !upload.painting; });
    return found ? &found->upload : nullptr;
}

void GraphicsMemory::showLacking() { inner_->mayLack = true; }

void GraphicsMemory::loadForFrame(std::span<const PictureWish> wishes) {
    auto& in = *inner_;
    in.finishPaintings();
    if (!in.beside || std::exchange(in.isMissed, false)) in.load(wishes);
    in.lacking.clear();
    in.shapes.askForLacking(in.beside.get(), in.frame);
    bool isWhole = !in.shapes.isLacking();
    for (const PictureWish& wish : wishes) {
        if (find(wish)) continue;
        in.lacking.push_back(in.askFor(wish, in.frame));
        isWhole = isWhole && findAnySize(wish);
    }
    in.waitFor(isWhole);
}

bool GraphicsMemory::isLacking() const { return !inner_->lacking.empty() || inner_->shapes.isLacking(); }

bool GraphicsMemory::isWaiting() const { return inner_->isWaiting; }

bool GraphicsMemory::isWaitOver() const {
    const auto& in = *inner_;
    return isWaiting() && in.shapes.areDone() && std::ranges::all_of(in.lacking, &Painting::isDone);
}

bool GraphicsMemory::preload(const PictureWish& wish) {
    auto& in = *inner_;
    std::vector<PictureWish> missing;
    for (const TexturePtr& piece : wish.pieces()) missing.push_back({piece.get(), wish.look, wish.scale});
    if (missing.empty()) missing.push_back(wish);
    std::erase_if(missing, [&](const PictureWish& each) {
        const auto coming = in.findComing(each);
        if (coming && coming->isDone()) in.finish(*coming);
        return find(each) != nullptr;
    });
    if (!in.beside) {
        in.load(missing);
        return true;
    }
    for (const PictureWish& each : missing) in.askFor(each, kAhead);
    return missing.empty();
}

const GlyphUpload& GraphicsMemory::glyph(const GlyphKey& key) {
    if (const auto known = inner_->glyphs.find(key); known != inner_->glyphs.end()) {
        known->second.drawn = inner_->now;
        return known->second.made;
    }
    static const GlyphUpload kNothing;
    const Font::Coverage* shape = inner_->shapes.find(key, inner_->beside != nullptr);
    if (!shape) return kNothing;
    const Font::Coverage& coverage = *shape;
    Glyph& glyph = inner_->glyphs[key];
    GlyphUpload& made = glyph.made;
    glyph.drawn = inner_->now;
    if (coverage.alpha.empty()) return made;
    // A clear border keeps the edges smooth where the glyph is drawn between pixels.
    Pixels pixels(coverage.width + 2, coverage.height + 2);
    std::ranges::fill(pixels.argb, 0xFFFFFFu);
    for (int y = 0; y < coverage.height; ++y)
        for (int x = 0; x < coverage.width; ++x)
            pixels.at(x + 1, y + 1) |=
                std::uint32_t{coverage.alpha[static_cast<std::size_t>(y) * coverage.width + x]} << 24;
    inner_->shareGlyph(bordered(pixels), made.upload);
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
    if (inner_->full) inner_->makeRoom();
    inner_->lastFrame = std::exchange(inner_->now, Clock::now());
    ++inner_->frame;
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
