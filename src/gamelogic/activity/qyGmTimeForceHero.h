#pragma once
#include "gamebase/window/Widget.h"

class qyHeroAvatar;

/// Somebody on the field before the operators' boss, with name and level; the boss itself has none.
class qyGmTimeForceHero : public Widget {
public:
    qyGmTimeForceHero();

    void showPlayer(const Value& card);
    void showBoss(int templateId);
    /// Goes there, and stands when it has arrived. Whoever fights runs.
    void goTo(Vec2 place, double seconds, std::function<void()> arrived = {});
    /// Stands still, looking at the boss.
    void stand();
    /// Whoever fights bears a banner and wanders about no more.
    void setFighting(bool isFighting);
    bool isFighting() const;
    /// Gives the figure back until it is shown again.
    void free();

private:
    qyHeroAvatar* avatar_;
};
