#pragma once
#include "base/data/Described.h"

/// The season, which is a month.
struct SeasonInfo {
    static constexpr const char* kToldAs = "SeasonInfo";

    /// Counted from the month in which the player came.
    int Season = 0;
    std::int64_t StartTime = 0, EndTime = 0;
    /// 0 while the month's and the day's awards wait, 1 for taken ones.
    int MonthAwardState = -1, DailyAwardState = -1;
    /// The badges of the surprise that waits; 0 for none.
    int DailyBigAward = 0;
};
BOOST_DESCRIBE_STRUCT(SeasonInfo, (),
                      (Season, StartTime, EndTime, MonthAwardState, DailyAwardState, DailyBigAward))
