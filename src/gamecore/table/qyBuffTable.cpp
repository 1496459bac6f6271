/*
 * Reads buff rows by column order, with one column turned from a number into a flag.
 */
#include "gamecore/table/qyBuffTable.h"

Columns<qyBuffRecord> qyBuffTable::columns() const {
    using R = qyBuffRecord;
    const auto canClear = [](std::string_view cell, R& into) {
        double number = 0;
        const bool sensible = readCell(cell, number);
        // Any number but 0 sets the flag, so 2 and -1 count as true.
        into.canClear = number != 0;
        return sensible;
    };
    return {&R::id,     &R::name,  &R::description, &R::buffType, &R::pataDesc,  &R::param1,
            &R::param2, &R::round, &R::replaceadd,  canClear,     &R::bossImmune};
}
