#pragma once
#include "tables/combat/qyBuffTable.h"

/// A buff of the tower as its lists tell it: its name and "+15%". Empty for an unknown one.
inline std::string pataBuffText(int buffId) {
    const qyBuffRecord* buff = g_BuffTable.getRecord(buffId);
    return buff ? fmt::format("{} {:+.14g}%", buff->name.text, buff->pataDesc * 100) : "";
}
