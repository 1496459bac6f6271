#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/BattleStatistics.h"

/// The bars of what one hero dealt, took and healed. All bars grow at one speed, and count up as they do.
class qyDamageStatItem {
public:
    /// `most` holds the largest of each over both sides.
    qyDamageStatItem(Parts& cell, const BattleStatistics::Fighter& fighter,
                     const BattleStatistics::Fighter& most);

    /// So many seconds after they began.
    void grow(double seconds);

private:
    struct Bar {
        Progress* bar;
        DigitLabel* number;
        double value;
        double scale;
    };
    std::vector<Bar> bars_;
};
