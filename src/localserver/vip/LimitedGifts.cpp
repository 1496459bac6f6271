#include "localserver/Calendar.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/vip/Messages.h"

// Gifts whose contents are claimed once they have been bought: a hero, once for all, and small packs every
// day.
namespace {

using enum ClaimState;

constexpr int kHeroGift = 40006;

/// Where `VipInfo` tells of it; null for other goods.
const char* shelfOf(const qyVipShopRecord& goods) {
    if (goods.goodsType == EVipGoodsType::DailyLimit) return "VipInfo.DailyLimitShop";
    return goods.id == kHeroGift ? "VipInfo.LimitShop" : nullptr;
}

std::vector<LimitedGift> giftsOn(const Role& role, std::string_view shelf) {
    return readAs<std::vector<LimitedGift>>(role.game["VipInfo"][shelf.substr(shelf.find('.') + 1)]);
}

LimitedGift giftOf(const Role& role, const qyVipShopRecord& goods) {
    std::vector<LimitedGift> gifts = giftsOn(role, shelfOf(goods));
    return entryOf(gifts, &LimitedGift::GoodsId, goods.id);
}

/// `left` says how often it can still be bought.
void setState(Role& role, const qyVipShopRecord& goods, ClaimState state, int left) {
    std::vector<LimitedGift> gifts = giftsOn(role, shelfOf(goods));
    entryOf(gifts, &LimitedGift::GoodsId, goods.id) = {goods.id, state, left};
    role.game.store(shelfOf(goods), toValue(gifts));
}

/// What waits to be claimed goes on waiting; the new day's pack is sold after it.
void offerAnew(Role& role) {
    for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
        if (!shelfOf(goods)) continue;
        const bool isDaily = goods.goodsType == EVipGoodsType::DailyLimit;
        const ClaimState before = giftOf(role, goods).State;
        const ClaimState state = isDaily && before == Taken ? NotReached : before;
        setState(role, goods, state, isDaily || state == NotReached ? 1 : 0);
    }
}

const OnDailyRefresh offered{offerAnew};

const OnSale once{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    if (shelfOf(goods) && giftOf(role, goods).State != NotReached) refusal = EErrorCode::OfferEnded;
}};

/// What has left the shop since it was ordered can't be claimed there: it comes at once.
const OnPurchase packed{[](Role& role, Purchase& purchase) {
    if (!shelfOf(purchase.goods) || !g_VipShopTable.getRecord(purchase.goods.id)) return;
    const bool isTodays = kCalendar.dayOf(purchase.orderedTm - kRefreshTime) == dayOfRefresh();
    const bool isSoldAfterIt = purchase.goods.goodsType == EVipGoodsType::DailyLimit && !isTodays;
    setState(role, purchase.goods, Waiting, isSoldAfterIt ? 1 : 0);
    purchase.contents.clear();
}};

Reply claim(const Request& request) {
    const qyVipShopRecord& goods = g_VipShopTable.getOrEmpty(request.body["GoodsId"].integer());
    if (!shelfOf(goods)) return EErrorCode::NotOffered;
    const LimitedGift gift = giftOf(request.role, goods);
    if (gift.State != Waiting) return EErrorCode::OfferEnded;
    setState(request.role, goods, gift.LeftCount > 0 ? NotReached : Taken, gift.LeftCount);
    giveAwards(request.role, goods.awardList);
    return Value::record({{"VipInfo", request.role.game["VipInfo"]}});
}

const RegisterServices<kAlways> services{{MSG_ID::WS_Vip_LimitAward_Req, claim}};

}  // namespace
