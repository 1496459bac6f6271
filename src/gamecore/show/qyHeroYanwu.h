#pragma once
#include "gamecore/show/SkeletonPool.h"

/// The dust that a figure kicks up while it walks or runs. Hidden until it plays.
class qyHeroYanwu final : public engine::Node {
public:
    qyHeroYanwu();
    ~qyHeroYanwu() override;

    void playMoveYanwu() { play("move"); }
    void playRunYanwu() { play("run"); }
    void stop() { setVisible(false); }

private:
    void play(std::string_view sequence);

    SkeletonPtr dust_;
};
