#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/entryOf.h"
#include "localserver/vip/Purchase.h"

// The two cards, which bring diamonds every day for a month.
namespace {

constexpr int kDays = 30;

enum DailyAward { NoCard, Waiting, Taken };

struct Card {
    EVipGoodsType Kind{};
    /// The first day on which it no longer counts.
    std::int64_t EndDay = 0;
    std::int64_t TakenOn = 0;
};
BOOST_DESCRIBE_STRUCT(Card, (), (Kind, EndDay, TakenOn))

const Note<std::vector<Card>> kCards{"MonthCards"};

bool isCard(const qyVipShopRecord& goods) {
    return goods.goodsType == EVipGoodsType::Month || goods.goodsType == EVipGoodsType::SuperMonth;
}

void tell(Role& role) {
    for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
        if (!isCard(goods)) continue;
        const Card& card = entryOf(kCards.of(role), &Card::Kind, goods.goodsType);
        const std::int64_t left = std::max<std::int64_t>(card.EndDay - serverDay(), 0);
        const DailyAward award = left == 0 ? NoCard : card.TakenOn == serverDay() ? Taken : Waiting;
        const Award daily{ECommonAwardType::Diamond, 0, goods.dailyDiamond};
        role.game.store(
            goods.goodsType == EVipGoodsType::Month ? "VipInfo.MonthCard" : "VipInfo.SuperMonthCard",
            Value::record(
                {{"DailyAward", award}, {"LeftDay", left}, {"AwardList", toValue(std::vector{daily})}}));
    }
}

const OnNewDay told{tell};

const OnPurchase prolonged{[](Role& role, Purchase& purchase) {
    if (!isCard(purchase.goods)) return;
    Card& card = entryOf(kCards.of(role), &Card::Kind, purchase.goods.goodsType);
    card.EndDay = std::max(card.EndDay, serverDay()) + kDays;
    tell(role);
}};

}  // namespace
