/*
 * Parses a cell as a generic Value, then takes each bonus's fields by position. Earlier contents
 * of the vector are dropped even when the cell doesn't parse.
 */
#include "tables/common/AttributeBonus.h"

#include "base/data/CsvTable.h"

bool readCell(std::string_view cell, std::vector<AttributeBonus>& into) {
    Value list;
    const bool sensible = readCell(cell, list);
    into.clear();
    for (const Value& bonus : list.items()) {
        into.push_back({static_cast<EAttrType>(bonus[0].integer()),
                        static_cast<EAttrAdditionType>(bonus[1].integer()), bonus[2].number(),
                        bonus[3].number()});
    }
    return sensible;
}
