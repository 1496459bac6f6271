#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/PataInfo.h"

/// The button `btnBuffs` and the list that it opens: the buffs that the player holds in the tower, each with
/// the number of battles for which it lasts. A touch beside the list closes it.
class HeldBuffs {
public:
    explicit HeldBuffs(Parts& wnd);
    void refresh(const std::vector<PataInfo::Buff>& buffs);

private:
    Parts& wnd_;
};
