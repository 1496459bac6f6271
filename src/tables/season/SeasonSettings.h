#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// What a season gives beside its tasks. Badges of merit come every day, and many of them now and then.
struct SeasonSettings {
    int dailyGiftCardMin = 0, dailyGiftCardMax = 0;
    double dailySurpriseChance = 0;
    std::vector<int> dailySurpriseGiftCard;
    std::vector<Award> monthAward;
};
BOOST_DESCRIBE_STRUCT(SeasonSettings, (),
                      (dailyGiftCardMin, dailyGiftCardMax, dailySurpriseChance, dailySurpriseGiftCard,
                       monthAward))

extern SeasonSettings m_kSeasonBasetable;
