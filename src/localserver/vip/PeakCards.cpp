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

// The dearer pair of cards: as the month cards, but with the terms of the VIP settings.
namespace {

struct Card : DayCard {
    int GoodsId = 0;
};
BOOST_DESCRIBE_STRUCT(Card, (DayCard), (GoodsId))

const Note<std::vector<Card>> kCards{"PeakCards"};
/// Runs for as long as both do.
const Note<DayCard> kBoth{"BothPeakCards"};

using Terms = VipSettings::PeakCards::Card;

const VipSettings::PeakCards& terms() { return kVipBase.peakCard; }
/// Null for other goods.
const Terms* termsOf(int goodsId) { return entryWith(terms().goodsList, &Terms::goodsId, goodsId); }

Card& cardOf(Role& role, int goodsId) { return entryOf(kCards.of(role), &Card::GoodsId, goodsId); }

void tell(Role& role) {
    DayCard& both = kBoth.of(role);
    both.EndDay = std::numeric_limits<std::int64_t>::max();
    PeakCards cards;
    for (const Terms& card : terms().goodsList) {
        const Card& known = cardOf(role, card.goodsId);
        both.EndDay = std::min(both.EndDay, known.EndDay);
        cards.GoodsList.push_back({known.GoodsId, known.award(), static_cast<int>(known.daysLeft())});
    }
    cards.TwoPeakState = both.award();
    role.game.store("VipInfo.PeakCard", toValue(cards));
}

const OnDayOver missed{"peakCards", [](Role& role, std::vector<Award>& left) {
                           for (Card& card : kCards.of(role)) {
                               if (const Terms* known = termsOf(card.GoodsId))
                                   card.collectMissed(role, known->dailyAward, left);
                           }
                           kBoth.of(role).collectMissed(role, terms().twoCardAward, left);
                       }};
const OnSetBack paid{[](Role& role) {
    for (Card& card : kCards.of(role)) card.keepPaid();
    kBoth.of(role).keepPaid();
    tell(role);
}};
const OnNewDay told{tell};

const OnPurchase prolonged{[](Role& role, Purchase& purchase) {
    const Terms* card = termsOf(purchase.goods.id);
    if (!card) return;
    cardOf(role, purchase.goods.id).prolong(card->cardDays);
    tell(role);
}};

Reply take(Role& role, DayCard& card, const std::vector<Award>& awards) {
    if (const auto refusal = card.take()) return *refusal;
    giveAwards(role, awards);
    tell(role);
    return Value::record({{"PeakCard", role.game["VipInfo"]["PeakCard"]}});
}

Reply claim(const Request& request) {
    const int goodsId = request.body["GoodsId"].integer();
    const Terms* card = termsOf(goodsId);
    if (!card) return EErrorCode::NotOffered;
    return take(request.role, cardOf(request.role, goodsId), card->dailyAward);
}

Reply claimForBoth(const Request& request) {
    return take(request.role, kBoth.of(request.role), terms().twoCardAward);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_ActivityAct_PeakCardAward_Req, claim},
    {MSG_ID::WS_ActivityAct_PeakTwoCardAward_Req, claimForBoth},
};

}  // namespace
