/*
 * Draws the fades and the bar over the scroll view that is the direct parent. Everything is worked
 * out anew at each `draw` from the view's size, its offset and its container's scaled size, so
 * nothing needs to be kept in step. The fades come first and suit both directions; the bar follows
 * only for vertical views with enough hidden. An offset of 0 means that the content's lower or
 * left end is in view, and it grows more negative towards the other end.
 */
#include "engine/ScrollBar.h"

#include "engine/Renderer.h"
#include "engine/ScrollView.h"
#include "engine/Skins.h"
#include "engine/Sprite.h"

namespace engine {

namespace {

constexpr float kNearlyAll = 0.9F;
constexpr float kSliderShare = 0.65F;  ///< of the part that can be seen
constexpr float kShortest = 20;
constexpr float kShadeLength = 30;
constexpr int kShade = 235;

// Measured upwards from the lower end of the track.
struct Slider {
    float bottom;
    float length;
};

/// Content pulled beyond its end squeezes the slider against that end.
Slider sliderOf(float seen, float whole, float offset) {
    // With 200 seen of 800 the share is 0.25 * 0.65 = 0.1625 and the slider 32.5 long. An offset
    // of -600, the top, puts its lower end at 200 - 32.5 = 167.5; an offset of 0 puts it at 0.
    // `seen` and `whole` must differ, which the caller's check for nearly all ensures.
    const float share = seen / whole * kSliderShare;
    const float length = seen * share;
    const float bottom = offset / (seen - whole) * (seen - length);
    if (bottom < 0) return {0, std::max((seen + bottom) * share, kShortest)};
    if (bottom <= seen - length) return {bottom, length};
    // Mirrors the squeeze at the lower end: at `bottom` = `seen - length` the bracket is just
    // `seen`, so squeezing starts from the normal length unless `kShortest` is longer.
    const float squeezed = std::max((2 * seen - length - bottom) * share, kShortest);
    return {seen - squeezed, squeezed};
}

void drawBar(Renderer& renderer, const char* skin, Rect area) {
    const TexturePtr picture = TextureCache::instance().get(fmt::format("skin/{}.png", skin));
    if (const Skin* sliced = findSkin(skin)) renderer.drawSliced(*picture, {}, area, sliced->edges);
}

/// Of that on which the view stands.
Color groundOf(const Node& view) {
    constexpr Color kPanel{0x2c, 0x22, 0x1d}, kPaper{0xe4, 0xd1, 0xac};
    // The nearest sprite above the view that has a path decides; those without one are passed
    // over.
    for (const Node* node = view.parent(); node; node = node->parent()) {
        const auto* sprite = dynamic_cast<const Sprite*>(node);
        if (sprite && !sprite->path().empty())
            return sprite->path().starts_with("skin/paper") ? kPaper : kPanel;
    }
    return kPanel;
}

/// From a corner of the view along its end, and from there to where nothing is covered any more.
void drawShade(Renderer& renderer, Color ground, float more, Vec2 corner, Vec2 along, Vec2 inwards) {
    // Fades in with the hidden length: 15 units give half of 235, so 117, and 30 or more give all
    // of it. Content pulled inwards makes `more` negative, which ends at 0 and draws nothing.
    const auto alpha = static_cast<std::uint8_t>(kShade * std::clamp(more / kShadeLength, 0.0F, 1.0F));
    const Vertex corners[] = {{corner, {}, ground, alpha},
                              {corner + along, {}, ground, alpha},
                              {corner + along + inwards, {}, ground, 0},
                              {corner + inwards, {}, ground, 0}};
    constexpr int kTriangles[] = {0, 1, 2, 0, 2, 3};
    if (alpha > 0) renderer.drawTriangles(corners, kTriangles);
}

/// What runs out at the screen's edge isn't cut off.
void shadeEnds(Renderer& renderer, const ScrollView& view) {
    const Size seen = view.contentSize(), whole = view.container()->contentSize();
    const Vec2 before = view.contentOffset();
    const Color ground = groundOf(view);
    if (view.direction() == Direction::Vertical) {
        // Stops short of the bar's column, so the fade doesn't dim it.
        const Vec2 along{seen.width - ScrollBar::kWidth, 0};
        const float above = whole.height * view.container()->scaleY() - seen.height + before.y;
        drawShade(renderer, ground, -before.y, {}, along, {0, kShadeLength});
        drawShade(renderer, ground, above, {0, seen.height}, along, {0, -kShadeLength});
    } else if (view.toWorld({}).x > 1) {
        const Vec2 along{0, seen.height};
        const float behind = whole.width * view.container()->scaleX() - seen.width + before.x;
        drawShade(renderer, ground, -before.x, {}, along, {kShadeLength, 0});
        drawShade(renderer, ground, behind, {seen.width, 0}, along, {-kShadeLength, 0});
    }
}

}  // namespace

ScrollBar::ScrollBar() { setZOrder(1); }

void ScrollBar::draw(Renderer& renderer) {
    const auto* view = dynamic_cast<const ScrollView*>(parent());
    if (!view) return;
    shadeEnds(renderer, *view);
    if (view->direction() != Direction::Vertical) return;
    const float seen = view->contentSize().height;
    const float whole = view->container()->contentSize().height * view->container()->scaleY();
    // An empty container must be caught before the division. 200 seen of 210 is 0.95, so no bar is
    // drawn.
    if (whole <= 0 || seen / whole >= kNearlyAll) return;
    const float left = view->contentSize().width - kWidth;
    const Slider slider = sliderOf(seen, whole, view->contentOffset().y);
    drawBar(renderer, "scrollbar_track", {{left, 0}, {kWidth, seen}});
    drawBar(renderer, "scrollbar", {{left, slider.bottom}, {kWidth, slider.length}});
}

}  // namespace engine
