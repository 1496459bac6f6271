#pragma once
#include "base/data/Described.h"
#include "tables/campaign/CampaignEnums.h"
#include "tables/common/Award.h"

/// What sweeping a level of the campaign has brought, one sweep after the other.
struct LevelSweep {
    ELevelType LevelType{};
    int ForceId = 0;
    int LevelId = 0;
    int RoleExp = 0;
    std::vector<std::vector<Award>> LevelAwardList;
    /// For all of them together.
    std::vector<Award> ExtraAwardList;
};
BOOST_DESCRIBE_STRUCT(LevelSweep, (), (LevelType, ForceId, LevelId, RoleExp, LevelAwardList, ExtraAwardList))
