/*
 * Filters a drop list's five places down to those with an award type, keeping their order.
 */
#include "tables/campaign/qyForceLevelAwardTable.h"

std::vector<qyForceDrop> qyForceLevelAwardRecord::awardList() const {
    std::vector<qyForceDrop> drops;
    std::ranges::copy_if(places, std::back_inserter(drops),
                         [](const auto& drop) { return drop.awardType != ECommonAwardType{}; });
    return drops;
}
