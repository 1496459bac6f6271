#pragma once
#include "engine/ColorLayer.h"

namespace engine {

/// A colour layer with a round hole, through which the player sees where to look.
class Spotlight : public ColorLayer {
public:
    using ColorLayer::ColorLayer;
    /// In this node's space. Without a radius the layer is whole.
    void setHole(Vec2 centre, float radius) { centre_ = centre, radius_ = radius; }

protected:
    void draw(Renderer& renderer) override;

private:
    Vec2 centre_;
    float radius_ = 0;
};

}  // namespace engine
