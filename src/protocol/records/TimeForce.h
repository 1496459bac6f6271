#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"

/// The operators' boss, which the player beats in several fights. Its chest holds the award.
struct TimeForce : GmActivity {
    static constexpr const char* kToldAs = "LimitTimeForce";

    int BossId = 0;
    ServerText BossTitle;
    ServerText BossTalk;
    /// The fights that are left today, and how many a day brings.
    int LeftCount = 0;
    int FightLimit = 0;
    /// Those that were bought today, the most that can be, and what one costs.
    int BuyCount = 0;
    int BuyLimit = 0;
    int BuyDiamond = 0;
    double LeftHpPercent = 100;
    /// Who has helped today, and won't again.
    std::vector<ToldId> FriendHire;
    std::vector<Award> AwardList;
    /// What each fight brings.
    std::vector<Award> FightAward;

    bool isBeaten() const { return LeftHpPercent <= 0; }
    bool hasHelped(const ToldId& playerId) const { return std::ranges::count(FriendHire, playerId) > 0; }
};
BOOST_DESCRIBE_STRUCT(TimeForce, (GmActivity),
                      (BossId, BossTitle, BossTalk, LeftCount, FightLimit, BuyCount, BuyLimit, BuyDiamond,
                       LeftHpPercent, FriendHire, AwardList, FightAward))
