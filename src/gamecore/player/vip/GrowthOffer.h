#pragma once
#include <span>

#include "tables/vip/VipEnums.h"

/// A growth gift, and the milestone at which it is offered.
struct GrowthOffer {
    E_GROWTH_TYPE kind{};
    int goodsId = 0;
    /// The threshold is the `triggerCondition` of the goods.
    bool (*isReached)(int threshold) = nullptr;
};

/// All of a kind, in the order in which they are offered.
std::span<const GrowthOffer> growthOffers(E_GROWTH_TYPE kind);
