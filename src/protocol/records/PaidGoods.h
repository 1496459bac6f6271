#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// Something for money that can be bought a few times: an entry of a `GoodsList`, of the gift window and of
/// activities.
struct PaidGoods {
    /// 0 for a gift that costs nothing.
    int GoodsId = 0;
    /// The player's lowest level for it.
    int LimitLevel = 0;
    int LimitNum = 0;
    int BuyCount = 0;
    std::vector<Award> AwardList;

    bool isSoldOut() const { return BuyCount >= LimitNum; }
};
BOOST_DESCRIBE_STRUCT(PaidGoods, (), (GoodsId, LimitLevel, LimitNum, BuyCount, AwardList))
