#pragma once
#include "base/data/Value.h"
#include "tables/hero/HeroEnums.h"

/// What an item, a suit or a gem adds to an attribute.
struct AttributeBonus {
    EAttrType AttrType{};
    EAttrAdditionType AttrAdditionType{};
    double AttrValue = 0;
    /// Per level.
    double AttrValueGrow = 0;
};

/// Reads [[attribute, addition type, value, growth], ...]; the growth may be missing.
bool readCell(std::string_view cell, std::vector<AttributeBonus>& into);
