#include "engine/Progress.h"

#include <algorithm>

#include "engine/Renderer.h"

namespace engine {

Progress::Progress(std::string_view picture, Grow grow) : grow_(grow) {
    if (!picture.empty()) setPicture(picture);
}

void Progress::setPicture(std::string_view path) {
    texture_ = TextureCache::instance().get(path);
    if (!sizeFixed_) Node::setContentSize(texture_->size());
}

void Progress::setPercent(double percent) { percent_ = std::clamp(percent, 0.0, 100.0); }

ActionPtr Progress::change(double seconds, double from, double to) {
    return tween(seconds, from, to, [this](double percent) { setPercent(percent); });
}

void Progress::setContentSize(Size size) {
    sizeFixed_ = true;
    Node::setContentSize(size);
}

void Progress::draw(Renderer& renderer) {
    if (texture_) renderer.drawPicture(*texture_, {}, {{0, 0}, contentSize()});
}

}  // namespace engine
