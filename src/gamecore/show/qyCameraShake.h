#pragma once
#include "gamecore/show/SkeletonPool.h"

/// Jolts the scenery of the battlefield along the way that an artist drew. The player can switch it off.
class qyCameraShake {
public:
    struct Watched {
        engine::NodePtr node;
        engine::Vec2 initPos;
    };

    qyCameraShake();

    /// What shakes, and where it rests.
    void setWatchNode(std::vector<Watched> list);
    /// The heaviest units shake it three times as far.
    void shake(int attackerAvatar = 0);
    /// Once a frame, in real seconds.
    void update(double seconds);

    /// The player's wish, which the device keeps for each account and server.
    bool isEnable() const { return enable_; }
    void setEnable(bool on);

private:
    const std::string sectionKey_;
    bool enable_;
    SkeletonPtr anim_ = engine::make<engine::Skeleton>("animation/effect/doudong/doudong");
    std::vector<Watched> watched_;
    double accumTime_ = 1000;
    float scale_ = 1;
};
