#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"
#include "tables/hero/HeroEnums.h"

/// So many draws from a pool bring an award.
struct BarTarget {
    int Count = 0;
    int Target = 0;
    std::vector<Award> AwardList;

    bool isReached() const { return Target > 0 && Count >= Target; }
};
BOOST_DESCRIBE_STRUCT(BarTarget, (), (Count, Target, AwardList))

/// One of the tavern's pools as the server tells it; each uses what it needs.
struct BarPool {
    /// 1 while today's free draw is left.
    int DailyFree = 0;
    int OneDiamond = 0;
    int TenDiamond = 0;
    /// When the next free draw or the next country comes, by the server's clock.
    std::int64_t NextTm = 0;
    ECountryType Country{};
    ECountryType NextCountry{};
    int ChangeDiamon = 0;
    BarTarget TargetAward;
};
BOOST_DESCRIBE_STRUCT(BarPool, (),
                      (DailyFree, OneDiamond, TenDiamond, NextTm, Country, NextCountry, ChangeDiamon,
                       TargetAward))

struct BarInfo {
    static constexpr const char* kToldAs = "BarInfo";

    BarPool Normal;
    BarPool Friend;
    BarPool Country;
};
BOOST_DESCRIBE_STRUCT(BarInfo, (), (Normal, Friend, Country))
