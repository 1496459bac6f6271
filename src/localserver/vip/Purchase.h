#pragma once
#include "localserver/Hook.h"
#include "localserver/OrderTime.h"
#include "localserver/Role.h"
#include "protocol/ErrorCode.h"
#include "tables/vip/qyVipShopTable.h"

// Everything that is sold for money or purple diamonds is a row of config/vip/vipShop.csv, which says what it
// costs and gives. That is all a gift needs that is always on sale. What is more to it stands in a file of
// its own:
//
//     const OnSale onlyOnce{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
//         if (goods.id == kPack && packOf(role).State != 0) refusal = EErrorCode::NotOffered;
//     }};
//     const OnPurchase packed{[](Role& role, Purchase& purchase) {
//         if (purchase.goods.id != kPack) return;
//         packOf(role).State = 1;
//         purchase.contents.clear();  // to be claimed later
//     }};
//
// What the client is told of it is a member of `VipInfo` (records/VipInfo.h).

struct Purchase {
    const qyVipShopRecord& goods;
    /// How often the player had bought it before.
    int earlier = 0;
    /// What the player gets besides diamonds: to begin with the `awardList` of its row. A step may replace
    /// it, or empty it where the player is to claim it later.
    std::vector<Award> contents;
    /// What has ended since the order was accepted still counts.
    OrderTime orderedTm;
};

/// Before an order is taken: whoever knows why the goods aren't for sale says so.
using OnSale = Hook<struct SaleMoment, const Role&, const qyVipShopRecord&, std::optional<EErrorCode>&>;
/// When it has been paid, before the player gets it.
using OnPurchase = Hook<struct PurchaseMoment, Role&, Purchase&>;

/// Nothing for what is on sale.
std::optional<EErrorCode> refusalToSell(const Role& role, const qyVipShopRecord& goods);
/// With what it was paid. Red diamonds have counted as a recharge when they were bought, and don't again.
enum class PaidWith { Money, RedDiamonds };
/// Hands over what has been paid, as of the moment at which its order was accepted.
void deliver(Role& role, const qyVipShopRecord& goods, PaidWith paidWith = PaidWith::Money,
             const OrderTime& orderedTm = {});
/// What a payment in money counts as, in diamonds, whatever it buys.
int rechargeFor(const qyVipShopRecord& goods);
int timesBought(const Role& role, int goodsId);
