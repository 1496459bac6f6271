#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/activity/ActivityEnums.h"

/// Twice the gains in one part of the game for a while.
struct DoubleDrop : GmActivity {
    static constexpr const char* kToldAs = "DoubleDrop";

    EActDoubleDropType Type{};
};
BOOST_DESCRIBE_STRUCT(DoubleDrop, (GmActivity), (Type))
