#include "gamelogic/guide/qyGuideWnd.h"

#include "gamelogic/guide/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

const RegisterWnd<qyGuideWnd> registered(showGuideWnd);

constexpr float kWidestLight = 400, kNarrowestLight = 40;
constexpr double kLightClosesBy = 900;
constexpr double kLightSeconds = 0.8;

}  // namespace

void qyGuideWnd::build() {
    part<Control>("btnTouchTest").on(engine::ControlEvent::Down, [this] {
        if (part("layerFinger").isVisible()) setShown("layerShadow", true);
    });
    onTap("btnFunc", [this] {
        if (const auto function = touchFunction_) function();
    });
}

void qyGuideWnd::setFingerPosition(const NodePtr& node) {
    watchNode_ = node;
    setTouchPosition();
}

void qyGuideWnd::setTouchPosition() {
    const NodePtr node = watchNode_.lock();
    setShown("layerFinger", node && node->isRunning());
    if (!node) return;
    const Size size = node->contentSize();
    Node& finger = part("layerFinger");
    finger.setPosition(finger.parent()->toLocal(node->toWorld({size.width / 2, size.height / 2})));
}

void qyGuideWnd::onFrame(double seconds) {
    setTouchPosition();
    lightSeconds_ = part("layerShadow").isVisible() ? lightSeconds_ + seconds : 0;
    const double radius = std::max<double>(kWidestLight - kLightClosesBy * lightSeconds_, kNarrowestLight);
    part<engine::Spotlight>("layerShadow")
        .setHole(part("layerFinger").position(), static_cast<float>(radius));
    if (lightSeconds_ > kLightSeconds) setShown("layerShadow", false);
}

void qyGuideWnd::onHidden() {
    setShown("layerShadow", false);
    watchNode_.reset();
}
