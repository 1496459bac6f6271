#include "localserver/Calendar.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/PaidGoods.h"
#include "tables/vip/VipSettings.h"

// A free gift a day, and goods that can be bought a few times a day.
namespace {

struct DailyDirect {
    /// 1 once today's free gift was taken.
    int DailyAward = 0;
    std::vector<PaidGoods> GoodsList;

    PaidGoods* find(int goodsId) {
        const auto found = std::ranges::find(GoodsList, goodsId, &PaidGoods::GoodsId);
        return found == GoodsList.end() ? nullptr : &*found;
    }
};
BOOST_DESCRIBE_STRUCT(DailyDirect, (), (DailyAward, GoodsList))

const Value& terms() { return kVipBase["dailyDirect"]; }

DailyDirect offerTo(const Role& role) { return readAs<DailyDirect>(role.game["VipInfo"]["DailyDirect"]); }
void store(Role& role, const DailyDirect& offer) { role.game.store("VipInfo.DailyDirect", toValue(offer)); }

const OnNewDay stocked{[](Role& role) {
    DailyDirect offer;
    for (const Value& goods : terms()["goodsList"].items()) {
        const int id = goods["goodsId"].integer();
        offer.GoodsList.push_back({id, goods["limitLevel"].integer(), goods["limitNum"].integer(), 0,
                                   g_VipShopTable.getOrEmpty(id).awardList});
    }
    store(role, offer);
}};

const OnSale limited{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    DailyDirect offer = offerTo(role);
    const PaidGoods* offered = offer.find(goods.id);
    if (!offered) return;
    if (offered->isSoldOut()) refusal = EErrorCode::OfferEnded;
    if (role.level() < offered->LimitLevel) refusal = EErrorCode::LevelLocked;
}};

/// What was ordered before midnight takes none of the new day's.
const OnPurchase counted{[](Role& role, Purchase& purchase) {
    if (purchase.orderedTm < startOfToday()) return;
    DailyDirect offer = offerTo(role);
    PaidGoods* bought = offer.find(purchase.goods.id);
    if (!bought) return;
    ++bought->BuyCount;
    store(role, offer);
}};

Reply claim(const Request& request) {
    DailyDirect offer = offerTo(request.role);
    if (offer.DailyAward != 0) return EErrorCode::AwardTaken;
    offer.DailyAward = 1;
    giveAwards(request.role, readAwards(terms()["dailyAward"]));
    store(request.role, offer);
    return Value::record({{"DailyDirect", toValue(offer)}});
}

const RegisterServices<kAlways> services{{MSG_ID::WS_ActivityAct_DailyDirectDaily_Req, claim}};

}  // namespace
