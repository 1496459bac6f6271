#pragma once
#include <unordered_map>
#include <vector>

#include "engine/draw/Font.h"
#include "engine/draw/GraphicsMemory.h"
#include "engine/draw/SideWork.h"

namespace engine {

struct GlyphHash {
    std::size_t operator()(const GlyphKey& key) const {
        std::uint64_t mixed = static_cast<std::uint64_t>(key.character) << 40 ^
                              std::uint64_t{key.pixelSize} << 20 ^ std::uint64_t{key.outline} << 4 ^
                              std::uint64_t{key.shift} << 1 ^ std::uint64_t{key.bold};
        mixed *= 0x9E3779B97F4A7C15u;
        return mixed ^ mixed >> 32;
    }
};

/// What glyphs look like. A frame draws a few by itself; where it lacks more, they are drawn beside the game.
class GlyphShapes {
public:
    /// Null while it is to be drawn there. Without anybody beside the game each is drawn at once.
    const Font::Coverage* find(const GlyphKey& key, bool hasHelp);
    /// The frame has looked for all that it shows.
    void askForLacking(SideWork* beside, std::uint64_t urgency);
    bool isLacking() const { return isLacking_; }
    /// What was lacking has been drawn.
    bool areDone() const;

private:
    using Shapes = std::unordered_map<GlyphKey, Font::Coverage, GlyphHash>;
    class Lettering;
    static const Font::Coverage& shapeOf(const GlyphKey& key, Shapes& shapes, Font& (*font)(bool bold));

    Shapes shapes_;
    std::vector<GlyphKey> lacking_;
    bool isLacking_ = false;
    int drawnByFrame_ = 0;
    std::shared_ptr<Lettering> lettering_;
};

}  // namespace engine
