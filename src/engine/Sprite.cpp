#include "engine/Sprite.h"

#include <algorithm>

#include "engine/Skins.h"

namespace engine {

Sprite::Sprite() { setAnchor({0.5f, 0.5f}); }

Sprite::Sprite(std::string_view path) : Sprite() { setPicture(path); }

const std::string& Sprite::path() const {
    static const std::string none;
    return texture_ ? texture_->path() : none;
}

void Sprite::setPicture(std::string_view path) {
    if (path.empty()) return clearPicture();
    texture_ = TextureCache::instance().get(path);
    if (!sizeFixed_) Node::setContentSize(texture_->size());
    if (const Skin* skin = skinOfPicture(path)) edges_ = skin->edges;
}

void Sprite::clearPicture() { texture_.reset(); }

void Sprite::setContentSize(Size size) {
    sizeFixed_ = true;
    Node::setContentSize(size);
}

void Sprite::setNineSlice(float left, float right, float top, float bottom) {
    edges_ = Edges{left, right, top, bottom};
}

void Sprite::setMask(std::string_view path) { look_.mask = path; }

void Sprite::setGradient(Color top, Color bottom) { shade_ = {top, bottom}; }

void Sprite::setVisiblePart(float fromLeft, float toRight) {
    partFrom_ = std::clamp(fromLeft, 0.0f, 1.0f);
    partTo_ = std::clamp(toRight, 0.0f, 1.0f);
}

void Sprite::draw(Renderer& renderer) {
    if (!texture_ || partTo_ <= partFrom_) return;
    const Size size = contentSize();
    const float shown = partTo_ - partFrom_;
    const Rect area{{partFrom_ * size.width, 0}, {shown * size.width, size.height}};
    if (flipped_) renderer.pushTransform({-1, 0, 0, 1, size.width, 0});
    if (edges_) {
        renderer.pushClip(area);
        renderer.drawSliced(*texture_, look_, {{0, 0}, size}, *edges_, shade_);
        renderer.popClip();
    } else {
        renderer.drawPicture(*texture_, look_, area, {{partFrom_, 0}, {shown, 1}}, shade_);
    }
    if (flipped_) renderer.popTransform();
}

ColorLayer::ColorLayer(Color color, int opacity, Size size) {
    setColor(color);
    setOpacity(opacity);
    setContentSize(size);
}

void ColorLayer::draw(Renderer& renderer) { renderer.drawRect({{0, 0}, contentSize()}); }

}  // namespace engine
