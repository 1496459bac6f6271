#include "engine/Texture.h"

#include <unordered_map>

#include "engine/draw/GraphicsMemory.h"
#include "engine/draw/PictureSource.h"

namespace engine {

namespace {

class Picture : public Texture {
public:
    explicit Picture(std::string path) : path_(std::move(path)), size_(pictureSource().size(path_)) {}
    const std::string& path() const override { return path_; }
    Size size() const override { return size_; }

private:
    std::string path_;
    Size size_;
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
    auto& texture = inner_->textures[resourcePath(path)];
    if (!texture) texture = std::make_shared<Picture>(resourcePath(path));
    return texture;
}

bool TextureCache::hasFile(std::string_view path) const {
    return pictureSource().hasFile(resourcePath(path));
}

void TextureCache::preload(std::string_view path) {
    if (auto* memory = graphicsMemory()) memory->picture(*get(path), {}, GraphicsMemory::kFinest);
}

void TextureCache::keep(std::string_view path) {
    preload(path);
    if (auto* memory = graphicsMemory()) memory->keep(*get(path));
}

void TextureCache::dropUnused(double idleSeconds) {
    if (auto* memory = graphicsMemory()) memory->dropUnused(idleSeconds);
}

std::size_t TextureCache::loadedCount() const {
    return graphicsMemory() ? graphicsMemory()->pictureCount() : 0;
}

}  // namespace engine
