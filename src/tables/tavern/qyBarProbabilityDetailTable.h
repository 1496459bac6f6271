#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/AwardEnums.h"
#include "tables/hero/HeroEnums.h"
#include "tables/tavern/TavernEnums.h"

struct qyBarProbabilityDetailRecord {
    EBarTab barType{};
    ECommonAwardType type{};
    int heroId = 0;
    ERarityType rarity{};
    /// In percent.
    double probability = 0;
};

/// The rates that the tavern publishes.
class qyBarProbabilityDetailTable final : public ListTable<qyBarProbabilityDetailRecord> {
public:
    /// Without a country those of all heroes.
    List getRates(EBarTab tab, ECountryType country = {}) const;
    /// The same as the rate window wants them: type, id, count and rate.
    Value getList(EBarTab tab, ECountryType country = {}) const;
};
extern qyBarProbabilityDetailTable g_BarProbabilityDetailTable;
