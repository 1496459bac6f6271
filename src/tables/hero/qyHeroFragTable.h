#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// The soul jade that a smelted hero fragment gives.
struct qyHeroFragRecord {
    ERarityType rarity{};
    int num = 0;
};

class qyHeroFragTable final : public ListTable<qyHeroFragRecord> {
public:
    /// Nothing for a rarity without a row.
    std::optional<int> getHunyunNum(ERarityType rarity) const {
        const Record* row = first(&Record::rarity, rarity);
        return row ? std::optional(row->num) : std::nullopt;
    }
};
extern qyHeroFragTable g_HeroFragTable;
