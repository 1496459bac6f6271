#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"

// Activities that sell things for money, each so many times: packs, and the coins that two draws take.
namespace {

constexpr std::string_view kKinds[] = {"DirectGift", "PrivilegeDraw", "RobTreasure"};

const Value& packOf(const Value& activity, const qyVipShopRecord& goods) {
    return activity["GoodsList"].entryWith("GoodsId", goods.id);
}

const OnSale whileTheyLast{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    const auto isListed = [&](const Value& activity) { return packOf(activity, goods).isRecord(); };
    const auto isLeft = [&](const Value& activity) {
        const Value& pack = packOf(activity, goods);
        return pack["BuyCount"].integer() < pack["LimitNum"].integer();
    };
    for (const std::string_view kind : kKinds) {
        if (std::ranges::any_of(role.game["ActivityGm"][kind].items(), isListed) &&
            !isActivityOn(role, kind, isLeft))
            refusal = EErrorCode::OfferEnded;
    }
}};

/// The operators say what a pack holds.
const OnPurchase counted{[](Role& role, Purchase& purchase) {
    for (const std::string_view kind : kKinds) {
        changeOrdered(role, kind, purchase.orderedTm, [&](Value& activity) {
            if (Value* pack = rowWith(activity.member("GoodsList"), "GoodsId", purchase.goods.id)) {
                pack->set("BuyCount", (*pack)["BuyCount"].integer() + 1);
                purchase.contents = readAwards((*pack)["AwardList"]);
            }
        });
    }
}};

}  // namespace
