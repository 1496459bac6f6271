/*
 * Scrolls the city sideways as layers of different speed. The constructor notes where the layout
 * put each layer and hands the layout to the buildings. A drag passes through touchBegan,
 * touchMoved and touchEnded: the finger's way sets the offset, and the last two samples decide how
 * far the picture glides on. Both go through rotateScene, which keeps the offset within its
 * limits, and placeLayers, which alone writes offset_.
 */
#include "gamelogic/city/qyMainWnd_Scene.h"

#include "base/util/qyUtil.h"
#include "platform/Clock.h"

using namespace engine;

namespace {

/// The further away, the slower; clouds and wind stand still.
constexpr std::pair<std::string_view, float> kLayerSpeeds[] = {
    {"mountainLayer", 0.6F}, {"towerLayer", 0.8F}, {"earthLayer", 1}, {"fenceLayer", 1}};

constexpr float kFingerPerPoint = 1.2F;
constexpr double kShortestSample = 0.02;
/// A finger that stood longer than this before it lifted has thrown nothing.
constexpr double kLongestRest = 0.03;

void blowInGusts(Node& wind) {
    constexpr double kFade = 2;
    // The waits are drawn once, when the sequence is built, so the gusts of one scene repeat in
    // the same rhythm.
    wind.run(forever(sequence(fadeIn(kFade), wait(qyUtil::random(4, 8)),  //
                              fadeOut(kFade), wait(qyUtil::random(5, 10)))));
}

}  // namespace

qyMainWnd_Scene::qyMainWnd_Scene(std::string_view layoutName) {
    Parts city(Layout::load(layoutName)->build(), std::string(layoutName));
    addChild(city.root().shared_from_this());
    setContentSize(kDesignSize);
    for (const auto& [name, speed] : kLayerSpeeds) {
        Node& layer = city.part(name);
        if (layer.parent()) layers_.push_back({&layer, layer.position(), speed});
    }
    blowInGusts(city.part("wind"));
    setTouchHandler([this](const Touch& touch) { return handleTouch(touch); }, {.followsInner = true});
    // Has to come last, since city is moved from and can't be used after it.
    buildingHandler = std::make_unique<qyMainWnd_Building>(std::move(city));
}

void qyMainWnd_Scene::rotateScene(float offset, bool animate, double seconds) {
    // Ends a glide still under way, which would otherwise go on placing the layers against the new
    // offset.
    stopActions();
    offset = std::clamp(offset, kLeastOffset, kGreatestOffset);
    if (!animate) return placeLayers(offset);
    const auto place = [this](double passing) { placeLayers(static_cast<float>(passing)); };
    // Each step of the glide updates offset_, so a finger that stops it picks the picture up where
    // it stands.
    run(easeExponentialOut(tween(seconds, offset_, offset, place)));
}

void qyMainWnd_Scene::placeLayers(float offset) {
    offset_ = offset;
    // Counted from the noted place and not from the current one, so errors don't add up. An offset
    // of -100 moves the mountains by -60, the towers by -80 and the ground by -100.
    for (const Layer& layer : layers_) layer.node->setPosition(layer.place + Vec2{offset * layer.speed, 0});
}

bool qyMainWnd_Scene::handleTouch(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) touchBegan();
    if (touch.phase == TouchPhase::Moved) touchMoved(toLocal(touch.position).x - toLocal(touch.start).x);
    if (touch.phase == TouchPhase::Ended) touchEnded();
    return true;
}

void qyMainWnd_Scene::touchBegan() {
    stopActions();
    offsetAtTouch_ = offset_;
    previous_ = latest_ = {os_timenow(), offset_};
}

void qyMainWnd_Scene::touchMoved(float fingerWay) {
    // The sample takes the offset as it is before this move is applied.
    previous_ = std::exchange(latest_, {os_timenow(), offset_});
    // Measured from where the touch began: 120 points of finger way shift the ground by 100.
    rotateScene(offsetAtTouch_ + fingerWay / kFingerPerPoint);
}

void qyMainWnd_Scene::touchEnded() {
    if (os_timenow() - latest_.time > kLongestRest) return;
    // The lower limit prevents a division by zero and wild throws from two samples taken almost
    // together.
    const double seconds = std::max(latest_.time - previous_.time, kShortestSample);
    const double velocity = (latest_.offset - previous_.offset) / seconds;
    // The glide covers half a second's way at that speed: 12 points in 0.04 seconds are 300 a
    // second, so the target lies 150 further on, or at the limit.
    rotateScene(offset_ + static_cast<float>(velocity / 2), true);
}
