#pragma once
#include "gamelogic/tower/qyPataWnd_BuffItem.h"

/// A layer that sells three buffs.
class qyPataWnd_Buff {
public:
    explicit qyPataWnd_Buff(Parts& wnd);
    void refresh(const PataInfo& tower);

private:
    Parts& wnd_;
    std::vector<qyPataWnd_BuffItem> items_;
};
