#pragma once
#include "gamebase/window/Widget.h"

/// A row that counts towards something: an icon, a name and its value, a bar, an award in gold and diamonds,
/// five stars and a tip. Its owner fills the controls of ui/layout/common/count_item.xml.
class qyCount_Item : public Widget {
public:
    qyCount_Item();
    /// Tells when a finger comes down on a star, counted from 1, and when it is lifted.
    void onStar(const std::function<void(int star, bool held)>& handler);
};
