#pragma once
#include "gamebase/window/Widget.h"

class qyUIAnimation;

/// A hero doll that runs by on the belt of the claw machine.
class qyGmTimeCatcherItem : public Widget {
public:
    qyGmTimeCatcherItem();

    void refresh(int heroTemplateId, int fragments);
    int heroTemplateId() const { return heroTemplateId_; }
    void setFragments(int fragments);
    void shineWithCoin();
    /// Only dolls in sight have their figure.
    void setInSight(bool inSight);
    /// Whether the claw, at that place beside the doll, has got hold of it.
    bool isCaughtAt(Vec2 claw) const;

private:
    qyUIAnimation* figure_;
    int heroTemplateId_ = 0;
    /// Grows with the doll: the claw gets hold over that height, beginning a little above the belt.
    float grip_;
    bool isInSight_ = false;
};
