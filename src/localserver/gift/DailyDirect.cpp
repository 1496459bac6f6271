/*
 * Keeps a daily offer in VipInfo.DailyDirect: a free award and goods with a limit each. The
 * new-day hook replaces the whole record, the sale hook refuses goods that are sold out or above
 * the role's level, and the purchase hook counts what was bought. The offer is read as a copy, so
 * a change lasts only once it is stored.
 */
#include "base/data/entryWith.h"
#include "localserver/Calendar.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/VipSettings.h"

// A free gift a day, and goods that can be bought a few times a day.
namespace {

const VipSettings::DailyDirect& terms() { return kVipBase.dailyDirect; }

DailyDirect offerTo(const Role& role) { return readAs<DailyDirect>(role.game["VipInfo"]["DailyDirect"]); }
void store(Role& role, const DailyDirect& offer) { role.game.store("VipInfo.DailyDirect", toValue(offer)); }

const OnNewDay stocked{[](Role& role) {
    // Built from nothing, so the counts of the day before and goods that have left the settings
    // vanish together.
    DailyDirect offer;
    offer.DailyAward = 0;
    for (const auto& goods : terms().goodsList)
        offer.GoodsList.push_back({goods.goodsId, goods.limitLevel, goods.limitNum, 0,
                                   g_VipShopTable.getOrEmpty(goods.goodsId).awardList});
    store(role, offer);
}};

const OnSale limited{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    DailyDirect offer = offerTo(role);
    const PaidGoods* offered = entryWith(offer.GoodsList, &PaidGoods::GoodsId, goods.id);
    // Goods outside this offer pass without a refusal from here.
    if (!offered) return;
    if (offered->isSoldOut()) refusal = EErrorCode::OfferEnded;
    // Where both reasons hold, this one overwrites the sold-out refusal.
    if (role.level() < offered->LimitLevel) refusal = EErrorCode::LevelLocked;
}};

/// What was ordered before midnight takes none of the new day's.
const OnPurchase counted{[](Role& role, Purchase& purchase) {
    if (purchase.orderedTm < startOfToday()) return;
    DailyDirect offer = offerTo(role);
    PaidGoods* bought = entryWith(offer.GoodsList, &PaidGoods::GoodsId, purchase.goods.id);
    if (!bought) return;
    ++bought->BuyCount;
    store(role, offer);
}};

Reply claim(const Request& request) {
    DailyDirect offer = offerTo(request.role);
    // Any value but 0 counts as taken, until the new-day hook writes 0 again.
    if (offer.DailyAward != 0) return EErrorCode::AwardTaken;
    offer.DailyAward = 1;
    giveAwards(request.role, terms().dailyAward);
    store(request.role, offer);
    return Value::record({{"DailyDirect", toValue(offer)}});
}

const RegisterServices<kAlways> services{{MSG_ID::WS_ActivityAct_DailyDirectDaily_Req, claim}};

}  // namespace
