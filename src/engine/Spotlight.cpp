/*
 * Draws the layer as a mesh of rings around the hole, clipped to the layer's area, or as a plain
 * ColorLayer when there is no radius.
 */
#include "engine/Spotlight.h"

#include <numbers>

#include "engine/Renderer.h"

namespace engine {

namespace {
constexpr int kSpokes = 48;
constexpr float kSoftEdge = 8;
}  // namespace

/// Two rings around the hole: its soft edge, and one that reaches beyond the furthest corner.
void Spotlight::draw(Renderer& renderer) {
    if (radius_ <= 0) return ColorLayer::draw(renderer);
    const Size size = contentSize();
    // No corner can be further from the centre than this: for a layer of 100 by 50 and a centre at
    // 30, 40 it is 200, while the furthest corner is about 81 away.
    const float beyond = std::hypot(centre_.x, centre_.y) + size.width + size.height;
    const std::pair<float, std::uint8_t> circles[] = {
        {radius_, 0}, {radius_ + kSoftEdge, 255}, {radius_ + kSoftEdge + beyond, 255}};

    std::vector<Vertex> vertices;
    for (const auto& [radius, alpha] : circles) {
        for (int spoke = 0; spoke < kSpokes; ++spoke) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(spoke) / kSpokes;
            vertices.push_back(
                {centre_ + Vec2{std::cos(angle), std::sin(angle)} * radius, {}, kWhite, alpha});
        }
    }
    std::vector<int> indices;
    for (int inner = 0; inner < 2 * kSpokes; ++inner) {
        // The last spoke of a ring joins its first: 47 leads to 0, and 95 to 48.
        const int next = inner - inner % kSpokes + (inner + 1) % kSpokes;
        indices.insert(indices.end(), {inner, next, next + kSpokes, inner, next + kSpokes, inner + kSpokes});
    }
    renderer.pushClip({{}, size});
    renderer.drawTriangles(vertices, indices);
    renderer.popClip();
}

}  // namespace engine
