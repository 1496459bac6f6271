#pragma once
#include "gamebase/window/Parts.h"
#include "tables/combat/qyBuffTable.h"

/// A buff of the tower as its lists tell it, a "held" of tower_parts.xml: "+15%", and for how many more
/// battles where that is known. Empty for an unknown one.
inline void showPataBuff(Parts& line, int buffId, std::optional<int> battlesLeft = {}) {
    const qyBuffRecord* buff = g_BuffTable.getRecord(buffId);
    line.setText("lbBuff", buff ? fmt::format("{} {:+.14g}%", buff->name.text, buff->pataDesc * 100) : "");
    line.setShown("lbCount", battlesLeft.has_value());
    line.setText("lbCount", fmt::format("({})", battlesLeft.value_or(0)));
}
