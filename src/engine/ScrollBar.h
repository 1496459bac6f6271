#pragma once
#include "engine/Node.h"

namespace engine {

/// Shows that there is more beyond the ends of the scroll view around it: what is cut off there fades. At the
/// right edge of what scrolls down a bar tells how much there is, and where one is, but not where nearly all
/// can be seen.
class ScrollBar : public Node {
public:
    static constexpr float kWidth = 14;
    ScrollBar();

protected:
    void draw(Renderer& renderer) override;
};

}  // namespace engine
