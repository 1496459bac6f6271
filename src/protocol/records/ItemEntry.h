#pragma once
#include "base/data/Described.h"

/// Things that are only counted: fragments of a hero or of a piece of equipment, by its template id.
struct FragEntry {
    int TemplateId = 0;
    int Count = 0;

    using Id = int;
    Id id() const { return TemplateId; }
    static Id idIn(const Value& id) { return id.integer(); }
};
BOOST_DESCRIBE_STRUCT(FragEntry, (), (TemplateId, Count))

/// An item in the bag.
struct ItemEntry : FragEntry {
    /// When it expires by the server's clock, 0 for never.
    double TimeLimit = 0;
};
BOOST_DESCRIBE_STRUCT(ItemEntry, (FragEntry), (TimeLimit))
