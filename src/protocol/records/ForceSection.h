#pragma once
#include "base/data/Described.h"
#include "tables/campaign/CampaignEnums.h"

/// What the player has done in the campaign: chapters, in them difficulties, in them levels.
struct ForceLevel {
    int LevelId = 0;
    /// 0 to 3; a level with a star is won.
    int StarCount = 0;
    int FightCount = 0;
    int RefreshCount = 0;
};
BOOST_DESCRIBE_STRUCT(ForceLevel, (), (LevelId, StarCount, FightCount, RefreshCount))

struct ForceDetail {
    ELevelType LevelType{};
    int Passed = 0;
    std::vector<ForceLevel> LevelList;
    /// The star totals whose boxes were taken.
    std::vector<int> StarAwardList;
};
BOOST_DESCRIBE_STRUCT(ForceDetail, (), (LevelType, Passed, LevelList, StarAwardList))

struct ForceSection {
    int ForceId = 0;
    std::vector<ForceDetail> ForceList;
};
BOOST_DESCRIBE_STRUCT(ForceSection, (), (ForceId, ForceList))
