#pragma once
#include "base/data/Described.h"
#include "tables/common/stepAt.h"

struct CampaignSettings {
    std::vector<int> resetDiamond;

    /// The diamonds for more fights on a level that was reset so often today.
    int resetPrice(int resets) const { return stepAt(resetDiamond, resets); }
};
BOOST_DESCRIBE_STRUCT(CampaignSettings, (), (resetDiamond))

extern CampaignSettings kForceBaseTable;
