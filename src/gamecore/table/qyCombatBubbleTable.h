#pragma once
#include "gamebase/data/CsvTable.h"

/// A colour as "RRGGBB".
struct HexColor {
    std::uint32_t rgb = 0xFFFFFF;
};
bool readCell(std::string_view cell, HexColor& into);

/// Words or numbers that float up over a unit.
struct qyCombatBubbleRecord {
    std::string kind;
    /// Before the value of a number.
    LocText text;
    /// 1 points up, -1 down.
    int arrow = 0;
    HexColor top;
    HexColor bottom;
};

class qyCombatBubbleTable final : public ListTable<qyCombatBubbleRecord> {
public:
    /// Nothing, with a log line, for an unknown kind.
    const qyCombatBubbleRecord* getBubbleText(std::string_view kind) const;
};
extern qyCombatBubbleTable g_CombatBubbleTable;
