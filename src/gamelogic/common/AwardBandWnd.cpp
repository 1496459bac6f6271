#include "gamelogic/common/AwardBandWnd.h"

#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/common/qyItem.h"

namespace {

constexpr double kStays = 1.9, kLeaves = 0.5;

}  // namespace

AwardBandWnd::AwardBandWnd() : qyBaseWnd("common/award"), place_(part("layerBg").position()) {}

void AwardBandWnd::build() { part("layerBg").setCascadesOpacity(true); }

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
    const auto show = [this, fill = std::move(fill)] {
        fill();
        part("layerBg").setOpacity(255);
        g_Audio.playSound(AudioDefine::UI_AWARD);
    };
    band.run(sequence(engine::wait(g_AwardShowDelayTime), engine::call(show), engine::wait(kStays),
                      // Half seen, it would make one heap with what lies beneath.
                      together(engine::fadeTo(kLeaves, 0), engine::moveBy(kLeaves, {0, 60})),
                      engine::call([this] { hide(); })));
}
