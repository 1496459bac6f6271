#pragma once
#include "base/data/Described.h"

/// The seven days.
struct SevenDaysSettings {
    /// The experience of a level, and what a point of it beyond the last level is worth.
    int levelExp = 1;
    int upgradeScore = 0;
};
BOOST_DESCRIBE_STRUCT(SevenDaysSettings, (), (levelExp, upgradeScore))

extern SevenDaysSettings m_kSevenDaysBaseTable;
