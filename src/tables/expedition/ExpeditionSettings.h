#pragma once
#include "base/data/Described.h"
#include "tables/common/ScoreRates.h"
#include "tables/common/addAward.h"

struct ExpeditionSettings {
    struct Level {
        int level = 0;
        /// What its keeper's strength is multiplied by.
        double difficultyPower = 1;
        int score = 0;
        /// Boxes of the design data: the set, and how often to draw.
        std::vector<std::vector<int>> boxAward;
        std::vector<Award> levelAward, fixedList;

        /// What it gives beside its chest.
        std::vector<Award> awards() const {
            std::vector<Award> all = levelAward;
            for (const Award& award : fixedList) addAward(all, award);
            return all;
        }
    };

    int dayFightCnt = 0, resetCostDiamond = 0;
    /// Nobody is fought between these hours.
    int closeStartHour = 0, closeEndHour = 0;
    std::vector<Level> levelList;
    ScoreRates scoreRate;

    /// An empty one for a level that isn't there.
    Level at(int number) const {
        const auto found = std::ranges::find(levelList, number, &Level::level);
        return found == levelList.end() ? Level() : *found;
    }
};
BOOST_DESCRIBE_STRUCT(ExpeditionSettings::Level, (),
                      (level, difficultyPower, score, boxAward, levelAward, fixedList))
BOOST_DESCRIBE_STRUCT(ExpeditionSettings, (),
                      (dayFightCnt, resetCostDiamond, closeStartHour, closeEndHour, levelList, scoreRate))

extern ExpeditionSettings kBgzCommonTable;
