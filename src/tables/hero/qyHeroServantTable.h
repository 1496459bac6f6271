#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// A hero's three entourage slots.
struct qyHeroServantRecord {
    int id = 0;
    struct Slot {
        /// The main attribute that it feeds.
        EAttrType attrType{};
        /// The hero level that opens it.
        int attrLevel = 0;
        /// The share of the serving hero's fight value that it gives.
        double percent = 0;
        /// A hero that serves better than others, 0 for none.
        int heroId = 0;
        double specialPercent = 0;
    };
    Columns<Slot, 3> slots;
};

extern KeyedTable<&qyHeroServantRecord::id> g_HeroServantTable;
