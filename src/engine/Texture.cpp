#include "engine/Texture.h"

#include <unordered_map>

namespace engine {

namespace {
class Picture : public Texture {
public:
    explicit Picture(std::string path) : path_(std::move(path)) {}
    const std::string& path() const override { return path_; }
    Size size() const override { return {100, 100}; }

private:
    std::string path_;
};
}  // namespace

struct TextureCache::Inner {
    std::unordered_map<std::string, std::weak_ptr<Texture>> textures;
};

TextureCache::TextureCache() : inner_(std::make_unique<Inner>()) {}
TextureCache::~TextureCache() = default;

TextureCache& TextureCache::instance() {
    static TextureCache cache;
    return cache;
}

TexturePtr TextureCache::get(std::string_view path) {
    auto& slot = inner_->textures[std::string(path)];
    auto texture = slot.lock();
    if (!texture) slot = texture = std::make_shared<Picture>(std::string(path));
    return texture;
}

bool TextureCache::hasFile(std::string_view /*path*/) const { return false; }
void TextureCache::preload(std::string_view /*path*/) {}
void TextureCache::dropUnused(double /*idleSeconds*/) {}
std::size_t TextureCache::loadedCount() const { return 0; }

void nameStandIn(std::string_view /*path*/, std::string_view /*name*/) {}

}  // namespace engine
