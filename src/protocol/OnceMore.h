/*
 * Describes the purchase of one more fight: the number bought, the limit and the price in
 * diamonds. price() answers even when the limit is reached, so isLeft() has to be asked as well.
 */
#pragma once
#include "protocol/records/ArenaInfo.h"
#include "protocol/records/BgzInfo.h"
#include "protocol/records/CrossServerDetail.h"
#include "protocol/records/ForceSection.h"
#include "protocol/records/TimeForce.h"
#include "protocol/records/WorldBoss.h"
#include "tables/common/Award.h"

/// What diamonds buy once more, a few times a day.
struct OnceMore {
    int bought = 0;
    /// As the player's VIP level allows.
    int most = 0;
    // What the next one costs, not the sum of those bought.
    int diamonds = 0;

    // With 2 bought of 3 one is left, with 3 of 3 none; a limit of 0 allows none at all.
    bool isLeft() const { return bought < most; }
    std::vector<Award> price() const { return {{ECommonAwardType::Diamond, 0, diamonds}}; }
};

OnceMore moreArenaFights(const ArenaInfo::Combat& today, int vipLevel);
OnceMore moreLevelFights(const ForceLevel& level, ELevelType difficulty, int vipLevel);
OnceMore moreExpeditions(const BgzInfo& run, int vipLevel);
OnceMore moreWorldBossFights(const WorldBoss::Self& today, int vipLevel);
OnceMore moreTimeForceFights(const TimeForce& force);
// These prices are told.
OnceMore moreChallenges(const CrossServerDetail::Base& today, int vipLevel);
OnceMore moreLadderFights(const CrossServerDetail::Base& today, int vipLevel);
