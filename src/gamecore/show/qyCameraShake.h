#pragma once
#include "gamecore/show/SkeletonPool.h"

/// Jolts the scenery of the battlefield along the way that an artist drew. The player can switch it off.
class qyCameraShake {
public:
    struct Watched {
        engine::NodePtr node;
        engine::Vec2 initPos;
    };

    /// What shakes, and where it rests.
    void setWatchNode(std::vector<Watched> list);
    /// The heaviest units shake it three times as far.
    void shake(int attackerAvatar = 0);
    /// Once a frame, in real seconds.
    void update(double seconds);

    /// The player's wish.
    bool enable = true;

private:
    SkeletonPtr anim_ = engine::make<engine::Skeleton>("animation/effect/doudong/doudong");
    std::vector<Watched> watched_;
    double accumTime_ = 1000;
    float scale_ = 1;
};
