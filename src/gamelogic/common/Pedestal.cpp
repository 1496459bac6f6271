#include "gamelogic/common/Pedestal.h"

#include "engine/layout/Controls.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/window/Parts.h"
#include "tables/hero/qyAvatarTable.h"

namespace {

constexpr double kActSeconds = 1.5;

const engine::layout::AddControl kRegistered(
    "pedestal", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        auto pedestal =
            make<Pedestal>(size.width > 0 ? size.width : Pedestal::kFullSize.width, attributes.flag("bare"));
        if (const std::string sample = sampleOf(attributes); !sample.empty())
            pedestal->show(std::atoi(sample.c_str()));
        return {pedestal};
    });

}  // namespace

Pedestal::Pedestal(float width, bool bare) {
    Parts parts(engine::Layout::load("common/pedestal")->buildTemplate("pedestal"), "common/pedestal");
    const float scale = width / kFullSize.width;
    parts.root().setScale(scale);
    parts.setShown("spStone", !bare);
    setContentSize({width, kFullSize.height * scale});
    addChild(parts.root().shared_from_this());
    Node* feet = parts.root().find("feet");
    avatar_ = addNew<qyHeroAvatar>(feet ? *feet : *this);
    touch_ = parts.root().find<Control>("btnAvatarTouch");
    if (!touch_) touch_ = addNew<Button>(*this);
    onTap([this] { onAvatarTouch(); });
    setCascadesOpacity(true, true);
}

void Pedestal::onAvatarTouch() {
    const qyUIAnimation& body = avatar_->body();
    if (!body.skeleton() || avatar_->parent()->runningActions() > 0) return;
    g_Audio.playSound(g_AvatarTable.getAvatarSoundPath(body.getAvatarId(), EAvatarSoundType::Click));
    avatar_->playRandomAnimation();
    avatar_->parent()->run(engine::wait(kActSeconds));
}
