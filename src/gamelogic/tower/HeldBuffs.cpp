/*
 * Wires the two taps that open and close the list of buffs, and refills it on refresh, which also
 * closes it until the next tap.
 */
#include "gamelogic/tower/HeldBuffs.h"

#include "gamebase/window/RowList.h"
#include "gamelogic/tower/qyPataBuffTxt.h"

HeldBuffs::HeldBuffs(Parts& wnd) : wnd_(wnd) {
    wnd.onTap("btnBuffs", [&wnd] { wnd.setShown("heldBuffs", true); });
    wnd.onTap("heldBuffs.btnAway", [&wnd] { wnd.setShown("heldBuffs", false); });
}

void HeldBuffs::refresh(const std::vector<PataInfo::Buff>& buffs) {
    wnd_.setShown("heldBuffs", false);
    wnd_.list("heldBuffs.buffs").fill(buffs, [](Row& row, const PataInfo::Buff& buff) {
        showPataBuff(row, buff.BuffId, buff.Count);
    });
}
