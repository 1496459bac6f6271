#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What a fight of the legions' dispute brings, by its grade of 0 to 3 stars.
struct qyFightResultAwardRecord {
    int star = 0;
    /// For the legion.
    int prestige = 0;
    /// The player's contribution to it, which is theirs to spend.
    int donate = 0;
    std::vector<Award> awardList;

    /// All that the player gets.
    std::vector<Award> awards() const {
        std::vector<Award> all{{ECommonAwardType::Legion, 0, donate}};
        all.insert(all.end(), awardList.begin(), awardList.end());
        return all;
    }
};

extern KeyedTable<&qyFightResultAwardRecord::star> g_FightResultAwardTable;
