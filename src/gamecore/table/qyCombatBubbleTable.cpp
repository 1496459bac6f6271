/*
 * Parses bubble colours and finds a bubble's words by its kind.
 */
#include "gamecore/table/qyCombatBubbleTable.h"

#include <charconv>

#include "platform/Log.h"

bool readCell(std::string_view cell, HexColor& into) {
    // Base 16 takes bare digits with no "0x", so "FF8000" gives 0xFF8000. A short "FFF" is
    // refused, yet rgb has been overwritten by then.
    const auto [end, fault] = std::from_chars(cell.data(), cell.data() + cell.size(), into.rgb, 16);
    return fault == std::errc() && end == cell.data() + cell.size() && cell.size() == 6;
}

const qyCombatBubbleRecord* qyCombatBubbleTable::getBubbleText(std::string_view kind) const {
    const auto found = std::ranges::find(records(), kind, &qyCombatBubbleRecord::kind);
    if (found != records().end()) return &*found;
    platform::logWarning("No words for the bubble {}", kind);
    return nullptr;
}
