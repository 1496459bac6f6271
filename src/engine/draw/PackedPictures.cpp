/*
 * Packs pixels with LZ4 and stores them by texture, look and resolution, so that a Painting can
 * unpack them in place of painting anew. Each entry carries the count of its last use. The packed
 * bytes are summed as entries come in, and once they exceed the room, those used longest ago are
 * thrown out.
 */
#include "engine/draw/PackedPictures.h"

#include <lz4.h>

#include <algorithm>

namespace engine {

PackedPixels::PackedPixels(const Pixels& pixels) : width_(pixels.width), height_(pixels.height) {
    if (pixels.isEmpty()) return;
    const auto length = static_cast<int>(pixels.argb.size() * sizeof(std::uint32_t));
    std::string packed(static_cast<std::size_t>(LZ4_compressBound(length)), '\0');
    const int used = LZ4_compress_default(reinterpret_cast<const char*>(pixels.argb.data()), packed.data(),
                                          length, static_cast<int>(packed.size()));
    // The bound allows for the worst case; just the bytes really used are kept.
    bytes_.assign(packed, 0, static_cast<std::size_t>(used));
}

Pixels PackedPixels::unpack() const {
    Pixels pixels(width_, height_);
    if (!bytes_.empty())
        LZ4_decompress_safe(bytes_.data(), reinterpret_cast<char*>(pixels.argb.data()),
                            static_cast<int>(bytes_.size()),
                            static_cast<int>(pixels.argb.size() * sizeof(std::uint32_t)));
    return pixels;
}

std::shared_ptr<const PackedPixels> PackedPictures::find(const Texture& texture, const TextureLook& look,
                                                         float resolution) {
    const auto looks = entries_.find(&texture);
    if (looks == entries_.end()) return nullptr;
    const auto found = std::ranges::find_if(looks->second, [&](const Entry& entry) {
        return entry.look == look && entry.resolution == resolution;
    });
    if (found == looks->second.end()) return nullptr;
    found->used = ++uses_;
    // Shared, so a painting can still unpack it after the entry has been dropped.
    return found->pixels;
}

void PackedPictures::add(const Texture& texture, const TextureLook& look, float resolution,
                         PackedPixels pixels) {
    size_ += pixels.size();
    entries_[&texture].push_back(
        {look, resolution, std::make_shared<const PackedPixels>(std::move(pixels)), ++uses_});
    if (size_ > room_) dropOlderHalf();
}

void PackedPictures::dropOlderHalf() {
    std::vector<std::uint64_t> uses;
    for (const auto& [texture, looks] : entries_)
        for (const Entry& entry : looks) uses.push_back(entry.used);
    // No two entries have the same count, so this splits them in two: of 3, 5, 8 and 9 the middle
    // is 8, and 3 and 5 go. A single entry is its own middle and stays, even when it is larger
    // than the room.
    const auto middle = uses.begin() + static_cast<std::ptrdiff_t>(uses.size() / 2);
    std::ranges::nth_element(uses, middle);
    for (auto& [texture, looks] : entries_)
        std::erase_if(looks, [&](const Entry& entry) {
            if (entry.used >= *middle) return false;
            size_ -= entry.pixels->size();
            return true;
        });
    std::erase_if(entries_, [](const auto& looks) { return looks.second.empty(); });
}

}  // namespace engine
