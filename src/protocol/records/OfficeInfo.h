#pragma once
#include "base/data/Described.h"
#include "tables/hero/HeroEnums.h"

/// The office that a player holds.
struct OfficeInfo {
    static constexpr const char* kToldAs = "OfficeBaseInfo";

    int OfficeId = 1001;
    EItemQuality OfficeQuality = EItemQuality::White;
    /// 1 once today's salary is taken.
    int AwardState = 0;
};
BOOST_DESCRIBE_STRUCT(OfficeInfo, (), (OfficeId, OfficeQuality, AwardState))
