#pragma once
#include "gamebase/Ui.h"
#include "tables/common/Award.h"

/// A small panel with a row of awards, for a screen to put anywhere: beside a box that isn't open yet. It
/// stands on its lower left corner.
class qyAwardPreviewPop : public Sprite {
public:
    qyAwardPreviewPop();
    void refresh(const std::vector<Award>& awards);

    enum class Side { Above, Below };
    /// Beside a box, and not beyond the right edge of the node that it is a child of.
    void showBeside(const Node& box, Side side, const std::vector<Award>& awards);
};
