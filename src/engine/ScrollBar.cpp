#include "engine/ScrollBar.h"

#include "engine/Renderer.h"
#include "engine/ScrollView.h"
#include "engine/Skins.h"

namespace engine {

namespace {

constexpr float kNearlyAll = 0.9F;
constexpr float kSliderShare = 0.65F;  ///< of the part that can be seen
constexpr float kShortest = 20;

struct Slider {
    float bottom;
    float length;
};

/// Content pulled beyond its end squeezes the slider against that end.
Slider sliderOf(float seen, float whole, float offset) {
    const float share = seen / whole * kSliderShare;
    const float length = seen * share;
    const float bottom = offset / (seen - whole) * (seen - length);
    if (bottom < 0) return {0, std::max((seen + bottom) * share, kShortest)};
    if (bottom <= seen - length) return {bottom, length};
    const float squeezed = std::max((2 * seen - length - bottom) * share, kShortest);
    return {seen - squeezed, squeezed};
}

void drawBar(Renderer& renderer, const char* skin, Rect area) {
    const TexturePtr picture = TextureCache::instance().get(fmt::format("skin/{}.png", skin));
    if (const Skin* sliced = findSkin(skin)) renderer.drawSliced(*picture, {}, area, sliced->edges);
}

}  // namespace

ScrollBar::ScrollBar() { setZOrder(1); }

void ScrollBar::draw(Renderer& renderer) {
    const auto* view = dynamic_cast<const ScrollView*>(parent());
    if (!view) return;
    const float seen = view->contentSize().height;
    const float whole = view->container()->contentSize().height * view->container()->scaleY();
    if (whole <= 0 || seen / whole >= kNearlyAll) return;
    const float left = view->contentSize().width - kWidth;
    const Slider slider = sliderOf(seen, whole, view->contentOffset().y);
    drawBar(renderer, "scrollbar_track", {{left, 0}, {kWidth, seen}});
    drawBar(renderer, "scrollbar", {{left, slider.bottom}, {kWidth, slider.length}});
}

}  // namespace engine
