/*
 * Limits the sale of goods that activities list, and counts each purchase in the activity it was
 * ordered from. The check before a sale and the count after it find a pack by the same goods id.
 */
#include "base/data/entryWith.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/DirectGift.h"

// Activities that sell things for money, each so many times: packs, and the coins that two draws take.
namespace {

constexpr std::string_view kKinds[] = {"DirectGift", "PrivilegeDraw", "RobTreasure"};

const OnSale whileTheyLast{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    const auto isListed = [&](const DirectGift& gift) {
        return entryWith(gift.GoodsList, &PaidGoods::GoodsId, goods.id) != nullptr;
    };
    const auto isLeft = [&](const DirectGift& gift) {
        const PaidGoods* pack = entryWith(gift.GoodsList, &PaidGoods::GoodsId, goods.id);
        return pack && !pack->isSoldOut();
    };
    // Goods that none of these kinds lists leave the refusal untouched. Listed goods need a
    // running activity of that kind with some left: if one activity has sold out and another still
    // has the pack, the sale goes on.
    for (const std::string_view kind : kKinds) {
        const auto all = readAs<std::vector<DirectGift>>(role.game["ActivityGm"][kind]);
        if (std::ranges::any_of(all, isListed) && !isActivityOn(role, kind, isLeft))
            refusal = EErrorCode::OfferEnded;
    }
}};

/// The operators say what a pack holds.
const OnPurchase counted{[](Role& role, Purchase& purchase) {
    for (const std::string_view kind : kKinds) {
        // The order's time picks the activity, which may have ended before the payment arrives.
        changeOrdered(role, kind, purchase.orderedTm, [&](DirectGift& gift) {
            auto* pack = entryWith(gift.GoodsList, &PaidGoods::GoodsId, purchase.goods.id);
            if (!pack) return;
            ++pack->BuyCount;
            purchase.contents = pack->AwardList;
        });
    }
}};

}  // namespace
