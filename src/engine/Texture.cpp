/*
 * Hands out one shared texture per resource path and knows sizes and pieces without holding
 * pixels. The cache makes a Picture at the first request for a path; the Picture asks the picture
 * source for its size and, if large, cuts itself into pieces. Pixels belong to the graphics
 * memory, so dropping them leaves the cache's textures valid.
 */
#include "engine/Texture.h"

#include <unordered_map>

#include "engine/draw/GraphicsMemory.h"
#include "engine/draw/PictureSource.h"

namespace engine {

namespace {

class PicturePiece : public Texture {
public:
    PicturePiece(const std::string& path, Rect area) : path_(path), area_(area) {}
    const std::string& path() const override { return path_; }
    Size size() const override { return area_.size; }
    Rect area() const override { return area_; }

private:
    // Borrowed from the Picture that made the piece, which must therefore outlive it.
    const std::string& path_;
    Rect area_;
};

class Picture : public Texture {
public:
    explicit Picture(std::string path) : path_(std::move(path)), size_(pictureSource().size(path_)) {
        // Only a picture above 409600 square points for which the source has no file is cut: 1024
        // by 512 is, 640 by 640 is not.
        if (size_.width * size_.height > kLarge && !pictureSource().hasFile(path_)) cut();
    }
    const std::string& path() const override { return path_; }
    Size size() const override { return size_; }
    std::span<const TexturePtr> pieces() const override { return pieces_; }

private:
    static constexpr float kLarge = 640 * 640;
    static constexpr float kPiece = 512;  ///< whole pixels at every resolution

    void cut() {
        // Goes row by row, with smaller pieces at the right and lower edges: 1480 by 720 gives
        // three columns 512, 512 and 456 wide and two rows 512 and 208 high.
        for (float y = 0; y < size_.height; y += kPiece)
            for (float x = 0; x < size_.width; x += kPiece)
                pieces_.push_back(std::make_shared<PicturePiece>(
                    path_,
                    Rect{{x, y}, {std::min(kPiece, size_.width - x), std::min(kPiece, size_.height - y)}}));
    }

    // Must stay declared before the size, whose initializer reads it.
    std::string path_;
    Size size_;
    std::vector<TexturePtr> pieces_;
};

}  // namespace

struct TextureCache::Inner {
    std::unordered_map<std::string, TexturePtr> textures;
};

TextureCache::TextureCache() : inner_(std::make_unique<Inner>()) {}
TextureCache::~TextureCache() = default;

TextureCache& TextureCache::instance() {
    static TextureCache cache;
    return cache;
}

TexturePtr TextureCache::get(std::string_view path) {
    // A new path gets an empty entry that the next line fills through the reference. If making the
    // picture throws, the entry stays empty and the next call tries again.
    auto& texture = inner_->textures[resourcePath(path)];
    if (!texture) texture = std::make_shared<Picture>(resourcePath(path));
    return texture;
}

void TextureCache::dropUnused(double idleSeconds) {
    // There may be no graphics memory, and then there is nothing to drop.
    if (auto* memory = graphicsMemory()) memory->dropUnused(idleSeconds);
}

std::size_t TextureCache::loadedCount() const {
    return graphicsMemory() ? graphicsMemory()->pictureCount() : 0;
}

}  // namespace engine
