#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

/// The soul jade that a smelted hero fragment gives.
struct qyHeroFragRecord {
    ERarityType rarity{};
    int num = 0;
};

class qyHeroFragTable final : public ListTable<qyHeroFragRecord> {
public:
    /// Nothing for a rarity without a row.
    std::optional<int> getHunyunNum(ERarityType rarity) const;

private:
    Columns<qyHeroFragRecord> columns() const override;
};
inline qyHeroFragTable g_HeroFragTable;
