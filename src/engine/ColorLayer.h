#pragma once
#include "engine/Node.h"

namespace engine {

/// A plain rectangle, standing on its lower left corner.
class ColorLayer : public Node {
public:
    explicit ColorLayer(Color color = kBlack, int opacity = 255, Size size = {});

protected:
    void draw(Renderer& renderer) override;
};

}  // namespace engine
