#include "engine/Sprite.h"

#include "engine/Renderer.h"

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
}

void Sprite::clearPicture() { texture_.reset(); }

void Sprite::setContentSize(Size size) {
    sizeFixed_ = true;
    Node::setContentSize(size);
}

void Sprite::setNineSlice(float left, float right, float top, float bottom) {
    borders_ = {left, right, top, bottom};
    sliced_ = true;
}

void Sprite::setMask(std::string_view path) { look_.mask = path; }

void Sprite::setGradient(Color top, Color bottom) { gradient_ = {top, bottom}; }

void Sprite::setVisiblePart(float fromLeft, float toRight) { partFrom_ = fromLeft, partTo_ = toRight; }

void Sprite::draw(Renderer& renderer) {
    if (texture_) renderer.drawPicture(*texture_, look_, {{0, 0}, contentSize()});
}

ColorLayer::ColorLayer(Color color, int opacity, Size size) {
    setColor(color);
    setOpacity(opacity);
    setContentSize(size);
}

void ColorLayer::draw(Renderer& renderer) { renderer.drawRect({{0, 0}, contentSize()}, kWhite); }

}  // namespace engine
