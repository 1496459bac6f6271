/*
 * Lists the fragment columns and looks up a rarity's number.
 */
#include "gamecore/table/qyHeroFragTable.h"

Columns<qyHeroFragRecord> qyHeroFragTable::columns() const {
    using R = qyHeroFragRecord;
    return {&R::rarity, &R::num};
}

// The empty result keeps "no row" apart from a written 0.
std::optional<int> qyHeroFragTable::getHunyunNum(ERarityType rarity) const {
    for (const auto& row : records()) {
        if (row.rarity == rarity) return row.num;
    }
    return std::nullopt;
}
