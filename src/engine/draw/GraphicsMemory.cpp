#include "engine/draw/GraphicsMemory.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <mutex>
#include <optional>
#include <unordered_map>
#include <unordered_set>

#include "engine/draw/Font.h"
#include "engine/draw/PackedPictures.h"
#include "engine/draw/PictureSource.h"
#include "engine/draw/SideWork.h"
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
constexpr std::size_t kMostPixelsAFrame = 1 << 20;  ///< about a screen, of what was painted beside the game
constexpr int kMostSharedPixels = 320 * 320;        ///< larger pictures get a texture of their own
constexpr double kIdleSeconds = 40;
constexpr std::uint64_t kAhead = 0;  ///< how urgent is what no frame lacks yet
/// Some twenty full screens, painted in much more time than it takes to unpack them.
constexpr std::size_t kPackedBytes = 24 << 20;
constexpr std::size_t kMostShapes = 8000;  ///< of glyphs, a kilobyte each
/// Which a frame draws by itself, in some two milliseconds. If it lacks more, they are drawn beside the game.
constexpr int kMostNewShapes = 40;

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

/// With a border of their own edge around them, so that neighbours on a page never shine in.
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

Size sizeWithin(const Pixels& bordered) {
    return {static_cast<float>(bordered.width - 2), static_cast<float>(bordered.height - 2)};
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

    /// Puts pixels there with the border that they bring.
    bool add(const Pixels& bordered, Upload& upload) {
        const Size size = sizeWithin(bordered);
        stbrp_rect place{0, bordered.width, bordered.height, 0, 0, 0};
        if (!texture_ || !stbrp_pack_rects(&packer_, &place, 1)) return false;
        const SDL_Rect area{place.x, place.y, place.w, place.h};
        SDL_UpdateTexture(texture_.get(), &area, bordered.argb.data(), place.w * 4);
        // A trace to the right, so that no driver that cuts off fractions lands on the pixel before.
        constexpr float kUnit = 1.0f / kPageSize, kTrace = 0.02f;
        upload = {texture_.get(),
                  {{(static_cast<float>(place.x + 1) + kTrace) * kUnit,
                    (static_cast<float>(place.y + 1) + kTrace) * kUnit},
                   size * kUnit},
                  size};
        usedPixels += static_cast<int>(size.width * size.height);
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

using Shapes = std::unordered_map<GlyphKey, Font::Coverage, GlyphHash>;

/// Drawn unless they are there.
const Font::Coverage& shapeOf(const GlyphKey& key, Shapes& shapes, Font& (*font)(bool bold)) {
    if (const auto known = shapes.find(key); known != shapes.end()) return known->second;
    if (key.outline > 0) {
        GlyphKey plain = key;
        plain.outline = 0;
        Font::Coverage wide =
            Font::widened(shapeOf(plain, shapes, font), static_cast<float>(key.outline) / 64);
        return shapes[key] = std::move(wide);
    }
    if (shapes.size() >= kMostShapes) shapes.clear();
    return shapes[key] = font(key.bold).rasterise(key.character, static_cast<float>(key.pixelSize) / 4,
                                                  static_cast<float>(key.shift) / 4);
}

/// The shapes that a frame lacks.
class Lettering : public SideWork::Task {
public:
    explicit Lettering(std::vector<GlyphKey> lacking) : lacking_(std::move(lacking)) {}
    Shapes shapes;

private:
    void work() override {
        static std::mutex writing;
        const std::scoped_lock lock(writing);
        for (const GlyphKey& key : lacking_) shapeOf(key, shapes, Font::beside);
    }
    const std::vector<GlyphKey> lacking_;
};

/// One look of a picture at one resolution, as any thread can paint it.
class Painting : public SideWork::Task {
public:
    Painting(const PictureWish& wish, float finest, std::shared_ptr<const PackedPixels> packedBefore)
        : texture(wish.texture),
          look(wish.look),
          resolution(finest),
          known(std::move(packedBefore)),
          path_(texture->path()),
          area_(texture->area()) {}

    void work() override {
        pixels = known ? known->unpack() : paint();
        if (!known) packed = PackedPixels(pixels);
        isOpaque = std::ranges::all_of(pixels.argb, [](std::uint32_t argb) { return alphaOf(argb) == 255; });
        isSmall = !pixels.isEmpty() && pixels.width * pixels.height <= kMostSharedPixels;
        if (isSmall) pixels = bordered(pixels);
    }

    const Texture* const texture;  ///< for the game's own thread
    const TextureLook look;
    const float resolution;
    const std::shared_ptr<const PackedPixels> known;  ///< what it looked like before

    Pixels pixels;  ///< with a border if it is small
    PackedPixels packed;
    bool isOpaque = false;
    bool isSmall = false;

private:
    Pixels paint() const {
        PictureSource& source = pictureSource();
        Pixels painted = source.pixels(path_, area_, resolution);
        if (look.grey) painted = greyed(std::move(painted));
        if (!look.mask.empty())
            painted = masked(std::move(painted),
                             source.pixels(look.mask, {{}, source.size(look.mask)}, resolution));
        if (!painted.isEmpty()) spreadColors(painted);
        return painted;
    }

    const std::string path_;
    const Rect area_;
};

/// What is loaded of a picture, or will be.
struct PictureUpload {
    TextureLook look;
    float resolution = 1;
    std::shared_ptr<Painting> painting;  ///< until it is there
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

GraphicsMemory* current = nullptr;

}  // namespace

GraphicsMemory* graphicsMemory() { return current; }

struct GraphicsMemory::Inner {
    SDL_Renderer* driver;
    std::vector<std::unique_ptr<Page>> pages;
    std::unordered_map<GlyphKey, Glyph, GlyphHash> glyphs;
    /// They outlive the glyphs, which come back without being drawn anew.
    Shapes shapes;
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
    std::vector<GlyphKey> lackingShapes;
    bool lacksLetters = false;
    int newShapes = 0;
    bool isWaiting = false;
    bool mayLack = false;
    std::optional<Clock::time_point> waitingSince;

    // What is made beside the game
    std::vector<std::shared_ptr<Painting>> paintings;
    std::shared_ptr<Lettering> lettering;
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

    Page& page(std::size_t number) {
        if (number == pages.size()) pages.push_back(std::make_unique<Page>(driver));
        return *pages[number];
    }

    /// Null while it is to be drawn beside the game.
    const Font::Coverage* findShape(const GlyphKey& key) {
        if (lettering && lettering->isDone()) {
            if (shapes.size() >= kMostShapes) shapes.clear();
            shapes.merge(std::exchange(lettering, nullptr)->shapes);
        }
        if (!beside || shapes.contains(key) || newShapes++ < kMostNewShapes)
            return &shapeOf(key, shapes, Font::get);
        lackingShapes.push_back(key);
        return nullptr;
    }

    void seeToLetters() {
        newShapes = 0;
        lacksLetters = !lackingShapes.empty();
        if (lacksLetters) {
            if (!lettering) lettering = std::make_shared<Lettering>(lackingShapes);
            beside->ask(lettering, frame);
        }
        lackingShapes.clear();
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
        pictures[wish.texture].push_back(
            {wish.look, resolution, painting, {}, {nullptr, SDL_DestroyTexture}, now});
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
        const auto all = static_cast<std::int64_t>(pages.size()) * kPageSize * kPageSize;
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
        Page& emptied =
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
    in.seeToLetters();
    bool isWhole = !in.lacksLetters;
    for (const PictureWish& wish : wishes) {
        if (find(wish)) continue;
        in.lacking.push_back(in.askFor(wish, in.frame));
        isWhole = isWhole && findAnySize(wish);
    }
    in.waitFor(isWhole);
}

bool GraphicsMemory::isLacking() const { return !inner_->lacking.empty() || inner_->lacksLetters; }

bool GraphicsMemory::isWaiting() const { return inner_->isWaiting; }

bool GraphicsMemory::isWaitOver() const {
    const auto& in = *inner_;
    const bool areLettersDone = !in.lacksLetters || !in.lettering || in.lettering->isDone();
    return isWaiting() && areLettersDone && std::ranges::all_of(in.lacking, &Painting::isDone);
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
    const Font::Coverage* shape = inner_->findShape(key);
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
