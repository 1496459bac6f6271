#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/Geometry.h"

namespace engine {

/// A picture by its path below the resource root. The pixels are loaded when first drawn and dropped when
/// they weren't drawn for a while, so holding one is cheap and hidden windows free nothing by hand. Where no
/// file stands behind the path, a stand-in is drawn (draw/StandIns.h).
class Texture {
public:
    virtual ~Texture() = default;
    virtual const std::string& path() const = 0;
    /// Known without loading the pixels.
    virtual Size size() const = 0;
    /// What it shows of the picture at its path, in points from the upper left corner there.
    virtual Rect area() const { return {{}, size()}; }
    /// Where a large picture is drawn large, only those of its pieces are loaded that show. None for others.
    virtual std::span<const std::shared_ptr<Texture>> pieces() const { return {}; }
};
using TexturePtr = std::shared_ptr<Texture>;

/// How a sprite changes the picture's pixels.
struct TextureLook {
    bool grey = false;
    std::string mask;  ///< path of a picture whose brightness cuts the shape
    friend bool operator==(const TextureLook&, const TextureLook&) = default;
};

class TextureCache {
public:
    static TextureCache& instance();
    /// The same path gives the same texture; a leading "ui/" is the resource root itself.
    TexturePtr get(std::string_view path);
    /// Drops the pixels of all pictures that weren't drawn for `idleSeconds`, never of those that show at
    /// present.
    void dropUnused(double idleSeconds = 0);
    std::size_t loadedCount() const;

    TextureCache(const TextureCache&) = delete;

private:
    TextureCache();
    ~TextureCache();
    friend class Renderer;
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

}  // namespace engine
