#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"

// Packs that the operators sell for money, each so many times.
namespace {

constexpr std::string_view kKind = "DirectGift";

const Value& packOf(const Value& gift, const qyVipShopRecord& goods) {
    return gift["GoodsList"].entryWith("GoodsId", goods.id);
}

const OnSale whileTheyLast{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    const auto isListed = [&](const Value& gift) { return packOf(gift, goods).isRecord(); };
    const auto isLeft = [&](const Value& gift) {
        const Value& pack = packOf(gift, goods);
        return pack["BuyCount"].integer() < pack["LimitNum"].integer();
    };
    if (std::ranges::any_of(role.game["ActivityGm"][kKind].items(), isListed) &&
        !isActivityOn(role, kKind, isLeft))
        refusal = EErrorCode::OfferEnded;
}};

/// The operators say what a pack holds.
const OnPurchase counted{[](Role& role, Purchase& purchase) {
    changeRunning(role, kKind, [&](Value& gift) {
        if (Value* pack = rowWith(gift.member("GoodsList"), "GoodsId", purchase.goods.id)) {
            pack->set("BuyCount", (*pack)["BuyCount"].integer() + 1);
            purchase.contents = readAwards((*pack)["AwardList"]);
        }
        return false;
    });
}};

}  // namespace
