#pragma once
#include "engine/Node.h"

/// Coins that spring from a unit when it is struck: up to four bursts at once.
class qyHeroGoldEmitter final : public engine::Node {
public:
    /// The height from which they come.
    explicit qyHeroGoldEmitter(float height) : height_(height) {}
    void emitGold();

private:
    engine::ActionPtr flight(engine::Vec2 from, engine::Vec2 to, double after);

    const float height_;
    std::array<bool, 4> bursting_{};
};
