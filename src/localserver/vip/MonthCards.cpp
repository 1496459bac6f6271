#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/entryOf.h"
#include "localserver/vip/DayCard.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/VipSettings.h"

// The two cards, which bring diamonds every day for a month, and more on days on which both run.
namespace {

constexpr int kDays = 30;

struct Card : DayCard {
    EVipGoodsType Kind{};
};
BOOST_DESCRIBE_STRUCT(Card, (DayCard), (Kind))

const Note<std::vector<Card>> kCards{"MonthCards"};
/// Runs for as long as both do.
const Note<DayCard> kBoth{"BothMonthCards"};

Card& cardOf(Role& role, EVipGoodsType kind) { return entryOf(kCards.of(role), &Card::Kind, kind); }

bool isCard(const qyVipShopRecord& goods) {
    return goods.goodsType == EVipGoodsType::Month || goods.goodsType == EVipGoodsType::SuperMonth;
}

std::vector<Award> dailyAward(const qyVipShopRecord& goods) {
    return {{ECommonAwardType::Diamond, 0, goods.dailyDiamond}};
}
std::vector<Award> awardOfBoth() { return kVipBase.twoCardAward.awardList; }

Value describe(const DayCard& card, const std::vector<Award>& daily) {
    return toValue(MonthCard{card.award(), static_cast<int>(card.daysLeft()), daily});
}

void tell(Role& role) {
    const auto monthEnds = cardOf(role, EVipGoodsType::Month).EndDay;
    const auto superMonthEnds = cardOf(role, EVipGoodsType::SuperMonth).EndDay;
    DayCard& both = kBoth.of(role);
    both.EndDay = std::min(monthEnds, superMonthEnds);
    role.game.store("VipInfo.TwoCard", describe(both, awardOfBoth()));
    for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
        if (!isCard(goods)) continue;
        const char* name =
            goods.goodsType == EVipGoodsType::Month ? "VipInfo.MonthCard" : "VipInfo.SuperMonthCard";
        role.game.store(name, describe(cardOf(role, goods.goodsType), dailyAward(goods)));
    }
}

const OnDayOver missed{"monthCards", [](Role& role, std::vector<Award>& left) {
                           for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
                               if (isCard(goods))
                                   cardOf(role, goods.goodsType).collectMissed(role, dailyAward(goods), left);
                           }
                           kBoth.of(role).collectMissed(role, awardOfBoth(), left);
                       }};
const OnSetBack paid{[](Role& role) {
    for (Card& card : kCards.of(role)) card.keepPaid();
    kBoth.of(role).keepPaid();
    tell(role);
}};
const OnNewDay told{tell};

const OnPurchase prolonged{[](Role& role, Purchase& purchase) {
    if (!isCard(purchase.goods)) return;
    cardOf(role, purchase.goods.goodsType).prolong(kDays);
    tell(role);
}};

Reply claim(const Request& request) {
    const auto kind = readAs<EVipGoodsType>(request.body["GoodsType"]);
    const auto goods = std::ranges::find(g_VipShopTable.records(), kind, &qyVipShopRecord::goodsType);
    if (goods == g_VipShopTable.records().end() || !isCard(*goods)) return EErrorCode::NotOffered;
    if (const auto refusal = cardOf(request.role, kind).take()) return *refusal;
    giveAwards(request.role, dailyAward(*goods));
    tell(request.role);
    const Value& vip = request.role.game["VipInfo"];
    return Value::record({{"MonthCard", vip["MonthCard"]}, {"SuperMonthCard", vip["SuperMonthCard"]}});
}

Reply claimForBoth(const Request& request) {
    if (const auto refusal = kBoth.of(request.role).take()) return *refusal;
    giveAwards(request.role, awardOfBoth());
    tell(request.role);
    return Value::record({{"TwoCard", request.role.game["VipInfo"]["TwoCard"]}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_ActivityAct_VipCardAward_Req, claim},
    {MSG_ID::WS_ActivityAct_TwoCardAward_Req, claimForBoth},
};

}  // namespace
