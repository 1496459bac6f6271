#include "base/data/entryWith.h"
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

constexpr EVipGoodsType kKinds[] = {EVipGoodsType::Month, EVipGoodsType::SuperMonth};

bool isCard(EVipGoodsType kind) { return std::ranges::count(kKinds, kind) > 0; }

std::string toldAs(EVipGoodsType kind) {
    return kind == EVipGoodsType::Month ? "MonthCard" : "SuperMonthCard";
}

/// One that is no longer sold goes on with what the player was told last. Nothing for one that never was.
std::vector<Award> dailyAward(const Role& role, EVipGoodsType kind) {
    const auto* goods = entryWith(g_VipShopTable.records(), &qyVipShopRecord::goodsType, kind);
    if (goods) return {{ECommonAwardType::Diamond, 0, goods->dailyDiamond}};
    return readAs<MonthCard>(role.game["VipInfo"][toldAs(kind)]).AwardList;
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
    for (const EVipGoodsType kind : kKinds) {
        const std::vector<Award> daily = dailyAward(role, kind);
        if (!daily.empty()) role.game.store("VipInfo." + toldAs(kind), describe(cardOf(role, kind), daily));
    }
}

const OnDayOver missed{"monthCards", [](Role& role, std::vector<Award>& left) {
                           for (const EVipGoodsType kind : kKinds)
                               cardOf(role, kind).collectMissed(role, dailyAward(role, kind), left);
                           kBoth.of(role).collectMissed(role, awardOfBoth(), left);
                       }};
const OnSetBack paid{[](Role& role) {
    for (Card& card : kCards.of(role)) card.keepPaid();
    kBoth.of(role).keepPaid();
    tell(role);
}};
const OnNewDay told{tell};

const OnPurchase prolonged{[](Role& role, Purchase& purchase) {
    if (!isCard(purchase.goods.goodsType)) return;
    cardOf(role, purchase.goods.goodsType).prolong(kDays);
    tell(role);
}};

Reply claim(const Request& request) {
    const auto kind = readAs<EVipGoodsType>(request.body["GoodsType"]);
    const std::vector<Award> daily = dailyAward(request.role, kind);
    if (!isCard(kind) || daily.empty()) return EErrorCode::NotOffered;
    if (const auto refusal = cardOf(request.role, kind).take()) return *refusal;
    giveAwards(request.role, daily);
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
