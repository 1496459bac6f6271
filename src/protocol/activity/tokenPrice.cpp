/*
 * Multiplies an offer's cost in tokens and diamonds. Parts that come to 0 are dropped, so the
 * price may be empty.
 */
#include "protocol/activity/tokenPrice.h"

std::vector<Award> tokenPrice(int tokenId, const Value& offer, int times) {
    std::vector<Award> price{{ECommonAwardType::Item, tokenId, offer["CostNum"].integer() * times},
                             {ECommonAwardType::Diamond, 0, offer["CostDiamond"].integer() * times}};
    std::erase_if(price, [](const Award& cost) { return cost.awardCount == 0; });
    return price;
}
