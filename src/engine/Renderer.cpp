#include "engine/Renderer.h"

#include <vector>

namespace engine {

struct Renderer::Inner {
    std::vector<Transform> transforms{Transform{}};
};

Renderer::Renderer(SDL_Renderer* /*driver*/) : inner_(std::make_unique<Inner>()) {}
Renderer::~Renderer() = default;

void Renderer::beginFrame(Size /*frame*/, float /*pixelScale*/, Color /*background*/) {}
void Renderer::endFrame() {}

void Renderer::pushTransform(const Transform& toParent) {
    inner_->transforms.push_back(inner_->transforms.back() * toParent);
}
void Renderer::popTransform() { inner_->transforms.pop_back(); }
const Transform& Renderer::transform() const { return inner_->transforms.back(); }
void Renderer::pushTint(const Tint& /*tint*/) {}
void Renderer::popTint() {}
void Renderer::pushClip(Rect /*area*/) {}
void Renderer::popClip() {}
bool Renderer::isOutside(Rect /*area*/) const { return false; }

void Renderer::drawRect(Rect /*area*/, Color /*color*/, int /*opacity*/) {}
void Renderer::drawShadedRect(Rect /*area*/, Gradient /*gradient*/, int /*opacity*/) {}
void Renderer::drawPicture(Texture& /*texture*/, const TextureLook& /*look*/, Rect /*area*/, Rect /*part*/,
                           Gradient /*gradient*/) {}
void Renderer::drawTriangles(std::span<const Vertex> /*vertices*/, std::span<const int> /*indices*/,
                             Texture* /*texture*/, const TextureLook& /*look*/) {}
void Renderer::drawText(const TextBlock& /*block*/, const TextBlock::Line& /*line*/,
                        const TextStyle& /*style*/, Vec2 /*topLeft*/) {}
Renderer::Statistics Renderer::statistics() const { return {}; }

}  // namespace engine
