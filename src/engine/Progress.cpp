/*
 * Draws as much of a picture as the stored percentage says. The straight kinds lay out the whole
 * picture at full size and let a clip cut it, so a low value doesn't squeeze it; the radial kind
 * builds a fan of triangles. Setting the percentage only stores it for the next drawing.
 */
#include "engine/Progress.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Renderer.h"
#include "engine/Skins.h"

namespace engine {

Progress::Progress(std::string_view picture, Grow grow) : grow_(grow) {
    if (!picture.empty()) setPicture(picture);
}

void Progress::setPicture(std::string_view path) {
    texture_ = TextureCache::instance().get(path);
    // Goes past the override, which would mark the size as fixed and keep later pictures from
    // changing it.
    if (!sizeFixed_) Node::setContentSize(texture_->size());
}

void Progress::setPercent(double percent) { percent_ = std::clamp(percent, 0.0, 100.0); }

// The action holds a bare pointer to this bar, so it mustn't advance once the bar is gone.
ActionPtr Progress::change(double seconds, double from, double to) {
    return tween(seconds, from, to, [this](double percent) { setPercent(percent); });
}

void Progress::setContentSize(Size size) {
    sizeFixed_ = true;
    Node::setContentSize(size);
}

void Progress::draw(Renderer& renderer) {
    if (!texture_ || percent_ <= 0) return;
    const float part = static_cast<float>(percent_ / 100);
    if (grow_ == Grow::Radial) return drawSector(renderer, part);
    const Size size = contentSize();
    Rect shown{{0, 0}, size};
    if (grow_ == Grow::FromBottom)
        shown.size.height *= part;
    else
        shown.size.width *= part;
    // Of a bar 200 wide, 25 percent from the right shows 150 to 200.
    if (grow_ == Grow::FromRight) shown.origin.x = size.width - shown.size.width;
    renderer.pushClip(shown);
    if (const Skin* skin = skinOfPicture(texture_->path()))
        renderer.drawSliced(*texture_, {}, {{0, 0}, size}, skin->edges);
    else
        renderer.drawPicture(*texture_, {}, {{0, 0}, size});
    renderer.popClip();
}

/// Clockwise from the top, as a fan around the centre.
void Progress::drawSector(Renderer& renderer, float part) const {
    constexpr int kSteps = 64;
    const Size size = contentSize();
    const auto vertexAt = [&](float x, float y) {  // -1 to 1 from the centre, y upwards
        return Vertex{
            {(x + 1) / 2 * size.width, (y + 1) / 2 * size.height}, {(x + 1) / 2, (1 - y) / 2}, kWhite};
    };
    std::vector<Vertex> vertices{vertexAt(0, 0)};
    std::vector<int> indices;
    // Rounded up, so that a last, shorter step ends at the part itself: 0.3 takes 20 steps, the
    // last one cut from 20/64 to 0.3.
    const int last = static_cast<int>(std::ceil(part * kSteps));
    for (int step = 0; step <= last; ++step) {
        const float angle = std::min(static_cast<float>(step) / kSteps, part) * 2 * std::numbers::pi_v<float>;
        const float x = std::sin(angle), y = std::cos(angle);
        // Moves the point from the circle out to the square: at 45 degrees 0.71 times 1.41 gives
        // the corner (1, 1).
        const float toEdge = 1 / std::max(std::abs(x), std::abs(y));
        vertices.push_back(vertexAt(x * toEdge, y * toEdge));
        if (step > 0) indices.insert(indices.end(), {0, step, step + 1});
    }
    renderer.drawTriangles(vertices, indices, texture_.get());
}

}  // namespace engine
