#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/hero/HeroEnums.h"
#include "tables/tavern/TavernEnums.h"

struct qyBarPoolRecord {
    EBarPoolType poolType{};
    ECommonAwardType type{};
    int id = 0;
    int count = 0;
    int weight = 0;
    int vipLimit = 0;
    std::string rem;

    Award award() const { return {type, id, count}; }
    /// Things belong to every country.
    bool isOf(ECountryType country) const;
};

/// What one of the tavern's pools gives. The server draws from it; the client shows its heroes.
class qyBarPoolTable final : public ListTable<qyBarPoolRecord> {
public:
    /// Each hero of that rarity once; without a country those of all.
    std::vector<int> getIdListByRarity(ERarityType rarity, ECountryType country = {}) const;
    /// The heroes in threes: one of rarity S, A and B, with 0 where a rarity has run out.
    std::vector<int> getList(ECountryType country = {}) const;
};
extern qyBarPoolTable g_BarPoolNormalTable;
extern qyBarPoolTable g_BarPoolFriendTable;
extern qyBarPoolTable g_BarPoolCountryTable;

const qyBarPoolTable& barPool(EBarType pool);
