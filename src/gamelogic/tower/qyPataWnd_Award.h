#pragma once
#include "gamelogic/tower/qyPataWnd_AwardItem.h"

/// A layer with three chests, and a look at what they may hold.
class qyPataWnd_Award {
public:
    explicit qyPataWnd_Award(Parts& wnd);
    void refresh(const PataInfo& tower);

private:
    Parts& wnd_;
    std::vector<qyPataWnd_AwardItem> items_;
};
