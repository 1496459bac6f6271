#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "localserver/vip/DayCard.h"
#include "localserver/vip/Purchase.h"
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

const Value& terms() { return kVipBase["peakCard"]; }
const Value& termsOf(int goodsId) { return terms()["goodsList"].entryWith("goodsId", goodsId); }

Card& cardOf(Role& role, int goodsId) { return entryOf(kCards.of(role), &Card::GoodsId, goodsId); }

void tell(Role& role) {
    DayCard& both = kBoth.of(role);
    both.EndDay = std::numeric_limits<std::int64_t>::max();
    Value cards = Value::list();
    for (const Value& card : terms()["goodsList"].items()) {
        const Card& known = cardOf(role, card["goodsId"].integer());
        both.EndDay = std::min(both.EndDay, known.EndDay);
        cards.push(Value::record(
            {{"GoodsId", known.GoodsId}, {"DailyAward", known.award()}, {"LeftDay", known.daysLeft()}}));
    }
    role.game.store("VipInfo.PeakCard",
                    Value::record({{"GoodsList", cards}, {"TwoPeakState", both.award()}}));
}

const OnDayOver missed{[](Role& role, std::vector<Award>& left) {
    for (const Card& card : kCards.of(role))
        card.collectMissed(role, readAwards(termsOf(card.GoodsId)["dailyAward"]), left);
    kBoth.of(role).collectMissed(role, readAwards(terms()["twoCardAward"]), left);
}};
const OnNewDay told{tell};

const OnPurchase prolonged{[](Role& role, Purchase& purchase) {
    const Value& card = termsOf(purchase.goods.id);
    if (!card.isRecord()) return;
    cardOf(role, purchase.goods.id).prolong(card["cardDays"].integer());
    tell(role);
}};

Reply take(Role& role, DayCard& card, const Value& awards) {
    if (const auto refusal = card.take()) return *refusal;
    giveAwards(role, readAwards(awards));
    tell(role);
    return Value::record({{"PeakCard", role.game["VipInfo"]["PeakCard"]}});
}

Reply claim(const Request& request) {
    const int goodsId = request.body["GoodsId"].integer();
    if (!termsOf(goodsId).isRecord()) return EErrorCode::NotOffered;
    return take(request.role, cardOf(request.role, goodsId), termsOf(goodsId)["dailyAward"]);
}

Reply claimForBoth(const Request& request) {
    return take(request.role, kBoth.of(request.role), terms()["twoCardAward"]);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_ActivityAct_PeakCardAward_Req, claim},
    {MSG_ID::WS_ActivityAct_PeakTwoCardAward_Req, claimForBoth},
};

}  // namespace
