#pragma once
#include "gamelogic/common/HeroFigure.h"

/// A hero's model on the screens: as tall as all others, idle until it is asked to act. Its feet are at the
/// origin. Most screens want it on a `Pedestal`.
class qyHeroAvatar : public HeroFigure {
public:
    void refresh(int templateId, bool awakened = false);
    /// The look of a hero or, where no hero has that number, the avatar. It has no random actions.
    void refreshAvatar(int id);

    void playIdleAnimation() { loop("idle"); }
    void playMoveAnimation() { loop("move"); }
    void playRunAnimation() { loop("run"); }
    void playWinAnimation() { playAnimationOnce("win"); }
    void playAnimationOnce(std::string_view sequence, std::string_view next = "idle");
    /// One of its longer actions, with the voice that belongs to it.
    void playRandomAnimation();

private:
    void loop(std::string_view sequence);
    void fitHeight();
    void cancelVoice() { stopAction(std::exchange(voice_, 0)); }

    std::vector<std::string_view> actions_;
    int voice_ = 0;
};
