#pragma once
#include "engine/Node.h"

namespace engine {

/// Shows at the right edge of the scroll view around it how much more there is, and where one is. Hidden
/// where nearly all can be seen.
class ScrollBar : public Node {
public:
    static constexpr float kWidth = 14;
    ScrollBar();

protected:
    void draw(Renderer& renderer) override;
};

}  // namespace engine
