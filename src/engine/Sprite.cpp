/*
 * Draws a texture from the cache, whole or stretched between fixed edges, and mirrored if wanted.
 * Size and edges can come from the picture or from the caller.
 */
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
    // Calls the Node version, since the sprite's own would fix the size for good.
    if (!sizeFixed_) Node::setContentSize(texture_->size());
    // Replaces edges set earlier, so setNineSlice must follow setPicture to have the last word.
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

void Sprite::draw(Renderer& renderer) {
    if (!texture_) return;
    const Rect area{{0, 0}, contentSize()};
    // Mirrors and shifts back by the width: in a width of 100, x 10 lands on 90.
    if (flipped_) renderer.pushTransform({-1, 0, 0, 1, area.size.width, 0});
    if (edges_)
        renderer.drawSliced(*texture_, look_, area, *edges_);
    else
        renderer.drawPicture(*texture_, look_, area);
    if (flipped_) renderer.popTransform();
}

}  // namespace engine
