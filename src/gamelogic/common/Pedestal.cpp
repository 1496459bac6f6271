/*
 * Puts a hero's avatar at the "feet" of the pedestal layout and lets it act when tapped. The
 * constructor sets the tap handler, which a later `onTap` from outside replaces. Layouts create it
 * through the registered control, which shows a sample hero if one is given.
 */
#include "gamelogic/common/Pedestal.h"

#include "engine/layout/Controls.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/window/Parts.h"
#include "tables/hero/qyAvatarTable.h"

namespace {

constexpr double kActSeconds = 1.5;

const engine::layout::AddControl kRegistered(
    "pedestal", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        // A width of 0 or less falls back to 300.
        auto pedestal =
            make<Pedestal>(size.width > 0 ? size.width : Pedestal::kFullSize.width, attributes.flag("bare"));
        if (const std::string sample = sampleOf(attributes); !sample.empty())
            pedestal->show(std::atoi(sample.c_str()));
        return {pedestal};
    });

}  // namespace

Pedestal::Pedestal(float width, bool bare)
    : Widget("common/pedestal", "pedestal", width), avatar_(addNew<qyHeroAvatar>(part("feet"))) {
    setShown("spStone", !bare);
    onTap([this] { onAvatarTouch(); });
    setCascadesOpacity(true, true);
}

void Pedestal::onAvatarTouch() {
    const qyUIAnimation& body = avatar_->body();
    // The wait started on the parent below counts as a running action, so further taps do nothing
    // for 1.5 seconds.
    if (!body.skeleton() || avatar_->parent()->runningActions() > 0) return;
    g_Audio.playSound(g_AvatarTable.getAvatarSoundPath(body.getAvatarId(), EAvatarSoundType::Click));
    avatar_->playRandomAnimation();
    avatar_->parent()->run(engine::wait(kActSeconds));
}
