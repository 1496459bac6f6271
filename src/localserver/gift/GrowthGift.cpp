#include "base/data/entryWith.h"
#include "base/util/Durations.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/role/NewRole.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"

// Growth gifts are offered once, for as many hours as their row says. The client watches the milestones.
namespace {

using Offers = std::vector<GrowthGiftOffer>;

bool isGrowthGift(const qyVipShopRecord& goods) { return goods.countDown > 0; }

Offers offersTo(const Role& role) {
    return readAs<Offers>(role.game["VipInfo"]["GrowthGift"]["BuyRecordList"]);
}

void store(Role& role, const Offers& offers) {
    role.game.store("VipInfo.GrowthGift", Value::record({{"BuyRecordList", toValue(offers)}}));
}

Reply activate(const Request& request) {
    const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(request.body["GoodsId"].integer());
    if (!isGrowthGift(goods)) return EErrorCode::NotOffered;
    Offers offers = offersTo(request.role);
    if (!std::ranges::count(offers, goods.id, &GrowthGiftOffer::GoodsId)) {
        offers.push_back({goods.id, 0, serverTime() + goods.countDown * kHour});
        store(request.role, offers);
    }
    return Value::record({{"GrowthGift", request.role.game["VipInfo"]["GrowthGift"]}});
}

const OnSale whileOffered{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    if (!isGrowthGift(goods)) return;
    const Offers offers = offersTo(role);
    const auto offer = std::ranges::find(offers, goods.id, &GrowthGiftOffer::GoodsId);
    if (offer == offers.end() || offer->BuyCount > 0 || offer->EndTm <= serverTime())
        refusal = EErrorCode::OfferEnded;
}};

/// Orders don't keep for how long their goods were offered. Those that were offered are known here.
const OnPurchase counted{[](Role& role, Purchase& purchase) {
    Offers offers = offersTo(role);
    GrowthGiftOffer* offer = entryWith(offers, &GrowthGiftOffer::GoodsId, purchase.goods.id);
    if (!offer) return;
    ++offer->BuyCount;
    store(role, offers);
}};

/// Who begins past the tutorial finds an offer that was made some time ago: none opens by itself.
const OnNewRole offeredBefore{[](Role& role) {
    constexpr int kFirstGift = 40025;
    const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(kFirstGift);
    if (role.level() >= goods.triggerCondition)
        store(role, {{kFirstGift, 0, serverTime() + goods.countDown * kHour / 2}});
}};

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Vip_ActivateGrowthGift_Req, activate},
};

}  // namespace
