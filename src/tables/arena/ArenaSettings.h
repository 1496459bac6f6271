#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"
#include "tables/common/stepAt.h"

struct ArenaSettings {
    int dailyCombatNum = 0;
    std::vector<Award> winAwardList, failAwardList;
    /// For admiring the best.
    std::vector<Award> likeAwardList;
    std::vector<int> resetDiamond;

    const std::vector<Award>& awardsFor(bool isWon) const { return isWon ? winAwardList : failAwardList; }
    /// The diamonds for one more reset of the day's fights, after so many were bought.
    int resetPrice(int bought) const { return stepAt(resetDiamond, bought); }
};
BOOST_DESCRIBE_STRUCT(ArenaSettings, (),
                      (dailyCombatNum, winAwardList, failAwardList, likeAwardList, resetDiamond))

extern ArenaSettings kArenaBaseTable;
