/*
 * Hands over what was bought from the shop table and notes on the role how often each row was
 * bought. Before an order, `refusalToSell` lets the `OnSale` steps object. After payment,
 * `deliver` raises the count, lets the `OnPurchase` steps change the contents, and gives the
 * diamonds and then the contents. Only a payment in money goes on to count as a recharge and to
 * grow the VIP level.
 */
#include "localserver/vip/Purchase.h"

#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/entryOf.h"
#include "localserver/vip/VipGrowth.h"

namespace {

struct Bought {
    int GoodsId = 0;
    int Count = 0;
};
BOOST_DESCRIBE_STRUCT(Bought, (), (GoodsId, Count))

const Note<std::vector<Bought>> kBought{"Purchases"};

// With `diamond` 60, `firstDiamond` 60 and `followDiamond` 6, the first purchase brings 120 and
// each later one 66. Purple diamonds have no extra for later purchases.
std::vector<Award> diamondsOf(const qyVipShopRecord& goods, bool isFirst) {
    const int diamonds = goods.diamond + (isFirst ? goods.firstDiamond : goods.followDiamond);
    const int purple = goods.purpleDiamond + (isFirst ? goods.firstPurpleDiamond : 0);
    return {{ECommonAwardType::Diamond, 0, diamonds}, {ECommonAwardType::PurpleDiamond, 0, purple}};
}

}  // namespace

int timesBought(const Role& role, int goodsId) {
    const auto& bought = kBought.of(role);
    const auto found = std::ranges::find(bought, goodsId, &Bought::GoodsId);
    return found == bought.end() ? 0 : found->Count;
}

std::optional<EErrorCode> refusalToSell(const Role& role, const qyVipShopRecord& goods) {
    std::optional<EErrorCode> refusal;
    if (goods.id == 0) refusal = EErrorCode::NotOffered;
    OnSale::run(role, goods, refusal);
    return refusal;
}

int rechargeFor(const qyVipShopRecord& goods) {
    constexpr int kDiamondsAYuan = 10;
    return goods.price * kDiamondsAYuan;
}

void deliver(Role& role, const qyVipShopRecord& goods, PaidWith paidWith, const OrderTime& orderedTm) {
    // The count goes up before the steps run, so `timesBought` already includes this purchase for
    // them, while `earlier` keeps the old number: 0 marks the first purchase.
    const int earlier = entryOf(kBought.of(role), &Bought::GoodsId, goods.id).Count++;
    Purchase purchase{goods, earlier, goods.awardList, orderedTm};
    OnPurchase::run(role, purchase);
    giveAwards(role, diamondsOf(goods, earlier == 0));
    giveAwards(role, purchase.contents);
    if (paidWith == PaidWith::RedDiamonds) return;
    reportDeed(role, {Deed::Recharge, rechargeFor(goods), orderedTm});
    growVip(role, goods.exp);
}
