#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The gift for one of the seven days on which the player has finished the day's chores.
struct qyActLoginVipRecord {
    int day = 0;
    std::vector<Award> AwardList;
};

class qyActLoginVipTable final : public KeyedTable<&qyActLoginVipRecord::day> {
public:
    int getDiamondByDay(int day) const {
        const std::vector<Award>& awards = getOrEmpty(day).AwardList;
        return awards.empty() ? 0 : awards.front().awardCount;
    }
};
extern qyActLoginVipTable g_ActLoginVipTable;
