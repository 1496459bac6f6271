#pragma once
#include "gamebase/window/Widget.h"
#include "gamelogic/common/qyHeroAvatar.h"

/// A hero on a pedestal, who acts and speaks when tapped. In layouts: <pedestal name="figure" size="300"/>,
/// `bare="true"` without the stone.
///
///     part<Pedestal>("figure").show(hero.TemplateId, hero.isAwake());
class Pedestal : public Widget {
public:
    static constexpr Size kFullSize{300, 320};
    explicit Pedestal(float width = kFullSize.width, bool bare = false);

    void show(int templateId, bool awakened = false) { avatar_->refresh(templateId, awakened); }
    qyHeroAvatar& avatar() const { return *avatar_; }
    /// A tap does this in place of the hero's act.
    void onTap(std::function<void()> handler) { Parts::onTap("btnAvatarTouch", std::move(handler)); }

private:
    void onAvatarTouch();

    qyHeroAvatar* avatar_;
};
