#pragma once
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/Texture.h"
#include "engine/draw/Pixels.h"

namespace engine {

/// Pixels in a tenth to a third of their room, out of which they come much faster than they are painted.
class PackedPixels {
public:
    PackedPixels() = default;
    explicit PackedPixels(const Pixels& pixels);
    Pixels unpack() const;
    std::size_t size() const { return bytes_.size(); }

private:
    int width_ = 0;
    int height_ = 0;
    std::string bytes_;
};

/// What pictures looked like when they were last loaded, for those that come back: as many as there is room
/// for.
class PackedPictures {
public:
    explicit PackedPictures(std::size_t room) : room_(room) {}
    /// Null for one that isn't here.
    std::shared_ptr<const PackedPixels> find(const Texture& texture, const TextureLook& look,
                                             float resolution);
    void add(const Texture& texture, const TextureLook& look, float resolution, PackedPixels pixels);
    std::size_t size() const { return size_; }

private:
    struct Entry {
        TextureLook look;
        float resolution;
        std::shared_ptr<const PackedPixels> pixels;
        std::uint64_t used;
    };
    void dropOlderHalf();

    std::unordered_map<const Texture*, std::vector<Entry>> entries_;
    std::size_t room_, size_ = 0;
    std::uint64_t uses_ = 0;
};

}  // namespace engine
