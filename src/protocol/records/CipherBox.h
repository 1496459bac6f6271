#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"

/// Boxes behind a lock, so many tries a day.
struct CipherBox : GmActivity {
    static constexpr const char* kToldAs = "CipherBox";

    struct Box {
        /// 1 once it is open.
        int State = 0;
        std::vector<Award> AwardList;
    };
    /// The tries that a day brings, and those that were made.
    int Count = 0;
    int DayCount = 0;
    std::vector<Box> BoxList;

    int triesLeft() const { return Count - DayCount; }
};
BOOST_DESCRIBE_STRUCT(CipherBox::Box, (), (State, AwardList))
BOOST_DESCRIBE_STRUCT(CipherBox, (GmActivity), (Count, DayCount, BoxList))
