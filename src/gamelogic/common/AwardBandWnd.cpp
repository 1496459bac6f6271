#include "gamelogic/common/AwardBandWnd.h"

#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/common/qyItem.h"

namespace {

/// A touch that comes sooner was meant for something else.
constexpr double kShortestSight = 0.4;
constexpr double kStays = 1.9, kLeaves = 0.5, kMakesWay = 0.15;
constexpr int kBeforeAllOthers = -1000;

}  // namespace

AwardBandWnd::AwardBandWnd() : qyBaseWnd("common/award"), place_(part("layerBg").position()) {}

void AwardBandWnd::build() {
    part("layerBg").setCascadesOpacity(true);
    const auto makeWay = [this](const engine::Touch&) {
        if (canLeave_) leave(kMakesWay);
        return false;
    };
    root().setTouchHandler(makeWay, {.priority = kBeforeAllOthers, .swallow = false, .everywhere = true});
}

/// Beneath a window that comes up it would only be a black stripe.
void AwardBandWnd::onFrame(double) {
    const auto isPanel = [](const qyBaseWnd* other) { return other->root().find("panel") != nullptr; };
    const auto& windows = visibleWindows();
    const auto own = std::ranges::find(windows, this);
    if (own != windows.end() && std::any_of(own + 1, windows.end(), isPanel)) hide();
}

void AwardBandWnd::appear(std::function<void()> fill) {
    Node& band = part("layerBg");
    showAwards(part("awards"), {});  // unseen icons would take touches during the delay
    band.stopActions();
    band.setPosition(place_);
    band.setOpacity(0);
    canLeave_ = false;
    const auto show = [this, fill = std::move(fill)] {
        fill();
        part("layerBg").setOpacity(255);
        g_Audio.playSound(AudioDefine::UI_AWARD);
    };
    band.run(sequence(engine::wait(g_AwardShowDelayTime), engine::call(show), engine::wait(kShortestSight),
                      engine::call([this] { canLeave_ = true; }), engine::wait(kStays - kShortestSight),
                      engine::call([this] { leave(kLeaves); })));
}

void AwardBandWnd::leave(double seconds) {
    Node& band = part("layerBg");
    canLeave_ = false;
    band.stopActions();
    // Half seen, it would make one heap with what lies beneath.
    band.run(sequence(together(engine::fadeTo(seconds, 0), engine::moveBy(seconds, {0, 60})),
                      engine::call([this] { hide(); })));
}
