/*
 * Keeps the shapes of glyphs and decides who draws a new one. With help, find() draws the first 40
 * that a frame lacks and lists the others. When the frame has asked for everything,
 * askForLacking() hands the list to a task, whose shapes a later find() takes over once it is
 * done.
 */
#include "engine/draw/GlyphShapes.h"

namespace engine {

namespace {

constexpr std::size_t kMostShapes = 8000;  ///< a kilobyte each
/// Which a frame draws by itself, in some two milliseconds.
constexpr int kMostNewShapes = 40;

}  // namespace

/// Draws the shapes that a frame lacks.
class GlyphShapes::Lettering : public SideWork::Task {
public:
    explicit Lettering(std::vector<GlyphKey> lacking) : lacking_(std::move(lacking)) {}
    Shapes shapes;

private:
    void work() override {
        // One lock for all tasks, as they share the fonts of Font::beside.
        static std::mutex writing;
        const std::scoped_lock lock(writing);
        for (const GlyphKey& key : lacking_) shapeOf(key, shapes, Font::beside);
    }
    const std::vector<GlyphKey> lacking_;
};

/// Drawn unless it is there.
const Font::Coverage& GlyphShapes::shapeOf(const GlyphKey& key, Shapes& shapes, Font& (*font)(bool bold)) {
    if (const auto known = shapes.find(key); known != shapes.end()) return known->second;
    if (key.outline > 0) {
        GlyphKey plain = key;
        plain.outline = 0;
        Font::Coverage wide =
            Font::widened(shapeOf(plain, shapes, font), static_cast<float>(key.outline) / 64);
        return shapes[key] = std::move(wide);
    }
    // Clearing ends every reference into `shapes`, so a result of find() must be used before the
    // next call.
    if (shapes.size() >= kMostShapes) shapes.clear();
    return shapes[key] = font(key.bold).rasterise(key.character, static_cast<float>(key.pixelSize) / 4,
                                                  static_cast<float>(key.shift) / 4);
}

const Font::Coverage* GlyphShapes::find(const GlyphKey& key, bool hasHelp) {
    if (lettering_ && lettering_->isDone()) {
        if (shapes_.size() >= kMostShapes) shapes_.clear();
        shapes_.merge(std::exchange(lettering_, nullptr)->shapes);
    }
    if (!hasHelp || shapes_.contains(key) || drawnByFrame_++ < kMostNewShapes)
        return &shapeOf(key, shapes_, Font::get);
    lacking_.push_back(key);
    return nullptr;
}

void GlyphShapes::askForLacking(SideWork* beside, std::uint64_t urgency) {
    drawnByFrame_ = 0;
    isLacking_ = !lacking_.empty();
    if (isLacking_) {
        // While a task is still at work its list stays as it is; what else is lacking gets listed
        // again when a later frame asks for it.
        if (!lettering_) lettering_ = std::make_shared<Lettering>(lacking_);
        beside->ask(lettering_, urgency);
    }
    lacking_.clear();
}

bool GlyphShapes::areDone() const { return !isLacking_ || !lettering_ || lettering_->isDone(); }

}  // namespace engine
