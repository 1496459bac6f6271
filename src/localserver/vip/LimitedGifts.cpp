#include "localserver/Calendar.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/vip/Purchase.h"

// Gifts whose contents are claimed once they have been bought: a hero, once for all, and small packs every
// day.
namespace {

constexpr int kHeroGift = 40006;

enum GiftState { NotBought, Waiting, Taken };

/// Where `VipInfo` tells of it; null for other goods.
const char* shelfOf(const qyVipShopRecord& goods) {
    if (goods.goodsType == EVipGoodsType::DailyLimit) return "VipInfo.DailyLimitShop";
    return goods.id == kHeroGift ? "VipInfo.LimitShop" : nullptr;
}

const Value& told(const Role& role, std::string_view path) {
    return role.game["VipInfo"][path.substr(path.find('.') + 1)];
}

const Value& giftOf(const Role& role, const qyVipShopRecord& goods) {
    return told(role, shelfOf(goods)).entryWith("GoodsId", goods.id);
}

GiftState stateOf(const Role& role, const qyVipShopRecord& goods) {
    return readAs<GiftState>(giftOf(role, goods)["State"]);
}

/// `left` says how often it can still be bought.
void setState(Role& role, const qyVipShopRecord& goods, GiftState state, int left) {
    const char* shelf = shelfOf(goods);
    Value gifts = told(role, shelf);
    const Value changed = Value::record({{"GoodsId", goods.id}, {"State", state}, {"LeftCount", left}});
    Value::List& entries = gifts.changeItems();
    const auto known = std::ranges::find_if(
        entries, [&](const Value& gift) { return gift["GoodsId"].integer() == goods.id; });
    if (known == entries.end())
        entries.push_back(changed);
    else
        *known = changed;
    role.game.store(shelf, gifts);
}

/// What waits to be claimed goes on waiting; the new day's pack is sold after it.
void offerAnew(Role& role) {
    for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
        if (!shelfOf(goods)) continue;
        const bool isDaily = goods.goodsType == EVipGoodsType::DailyLimit;
        const GiftState before = stateOf(role, goods);
        const GiftState state = isDaily && before == Taken ? NotBought : before;
        setState(role, goods, state, isDaily || state == NotBought ? 1 : 0);
    }
}

const OnDailyRefresh offered{offerAnew};

const OnSale once{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    if (shelfOf(goods) && stateOf(role, goods) != NotBought) refusal = EErrorCode::OfferEnded;
}};

const OnPurchase packed{[](Role& role, Purchase& purchase) {
    if (!shelfOf(purchase.goods)) return;
    const bool isTodays = kCalendar.dayOf(purchase.orderedTm - kRefreshTime) == dayOfRefresh();
    const bool isSoldAfterIt = purchase.goods.goodsType == EVipGoodsType::DailyLimit && !isTodays;
    setState(role, purchase.goods, Waiting, isSoldAfterIt ? 1 : 0);
    purchase.contents.clear();
}};

Reply claim(const Request& request) {
    const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(request.body["GoodsId"].integer());
    if (!shelfOf(goods)) return EErrorCode::NotOffered;
    if (stateOf(request.role, goods) != Waiting) return EErrorCode::OfferEnded;
    const int left = giftOf(request.role, goods)["LeftCount"].integer();
    setState(request.role, goods, left > 0 ? NotBought : Taken, left);
    giveAwards(request.role, goods.awardList);
    return Value::record({{"VipInfo", request.role.game["VipInfo"]}});
}

const RegisterServices<kAlways> services{{MSG_ID::WS_Vip_LimitAward_Req, claim}};

}  // namespace
