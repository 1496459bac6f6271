/*
 * Runs a card that brings diamonds and items for a number of days after its purchase. The card's
 * state lives in the note kCard; the standing record and the running offers merely describe it,
 * and tell writes both anew. Whatever changes the card or the VIP level must therefore be followed
 * by tell. A purchase prolongs the card, a claim takes its award, and the day-over hook collects
 * what was missed.
 */
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/DayCard.h"
#include "localserver/vip/Purchase.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"

// A card for some days, which the operators sell for a while. Its diamonds grow with the VIP level.
namespace {

constexpr int kDiamondsPerVip = 100, kLeastVip = 6, kHeroBook = 2040401;

const Note<DayCard> kCard{"SigniaCard"};
const StandingActivity<SigniaCard> kTold{"SigniaCard"};

std::vector<Award> awardsOf(const Role& role) {
    // VIP levels below 6 count as 6: level 0 gives 600 diamonds and level 9 gives 900. The ten
    // items don't depend on the level.
    const int vip = std::max(role.game.BaseInfo.VipLevel, kLeastVip);
    return {{ECommonAwardType::Diamond, 0, kDiamondsPerVip * vip}, {ECommonAwardType::Item, kHeroBook, 10}};
}

/// What it brings at once, and then every day.
void describe(const Role& role, SigniaOffer& offer) {
    // Cuts the list to its first entry before the daily awards are appended. An offer can so be
    // described again and again and still holds at most three awards.
    offer.AwardList.resize(std::min<std::size_t>(offer.AwardList.size(), 1));
    std::ranges::copy(awardsOf(role), std::back_inserter(offer.AwardList));
    offer.State = static_cast<int>(kCard.of(role).award());
}
const auto offered = whenOffered<SigniaOffer>(
    [](const Role& role, SigniaOffer& offer, const Value&) { describe(role, offer); });

void tell(Role& role) {
    const DayCard& card = kCard.of(role);
    kTold.keep(role, {card.award(), static_cast<int>(card.daysLeft()), awardsOf(role)});
    changeRunning(role, [&](SigniaOffer& offer) { return describe(role, offer), true; });
}

const OnDayOver missed{"signiaCard", [](Role& role, std::vector<Award>& left) {
                           // Missed awards are worth what the VIP level gives when this hook runs,
                           // not what it gave on the day missed.
                           kCard.of(role).collectMissed(role, awardsOf(role), left);
                       }};
const OnSetBack paid{[](Role& role) {
    kCard.of(role).keepPaid();
    tell(role);
}};
const OnNewDay told{tell};

// The diamonds hang on the VIP level, so the records are told anew when it has changed; otherwise
// they are left as they are.
const OnServed grown{[](const Role& before, Role& role, const Value&) {
    if (before.game.BaseInfo.VipLevel != role.game.BaseInfo.VipLevel) tell(role);
}};

bool isSigniaCard(const Role& role, int goodsId) {
    const auto offers = readAs<std::vector<SigniaOffer>>(role.game["ActivityGm"]["SigniaCard"]);
    return std::ranges::count(offers, goodsId, &SigniaOffer::GoodsId) > 0;
}

const OnSale whileOffered{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    if (!isSigniaCard(role, goods.id)) return;
    const auto isMeant = [&](const SigniaOffer& offer) { return offer.GoodsId == goods.id; };
    // A card can be bought only while an offer with these very goods is on, and not while the last
    // one still has days left.
    if (!isActivityOn(role, "SigniaCard", isMeant) || kCard.of(role).daysLeft() > 0)
        refusal = EErrorCode::OfferEnded;
}};

const OnPurchase started{[](Role& role, Purchase& purchase) {
    bool isCard = false;
    // The visitor changes no offer. It only notes whether one of those found for the time of the
    // order sells these goods, and once true the flag stays true.
    changeOrdered(role, "SigniaCard", purchase.orderedTm,
                  [&](const SigniaOffer& offer) { isCard = isCard || offer.GoodsId == purchase.goods.id; });
    if (!isCard) return;
    kCard.of(role).prolong(SigniaCard::kDays);
    tell(role);
}};

Reply show(const Request& request) { return request.role.game["ActivityAct"]["SigniaCard"]; }

Reply claim(const Request& request) {
    // Taking comes first, so a refusal leaves before anything is given.
    if (const auto refusal = kCard.of(request.role).take()) return *refusal;
    giveAwards(request.role, awardsOf(request.role));
    // Describes the changed card anew before the answer is read from the record.
    tell(request.role);
    return Value::record({{"SigniaCard", request.role.game["ActivityAct"]["SigniaCard"]}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_ActivityAct_GetSigniaCard_Req, show},
    {MSG_ID::WS_ActivityAct_SigniaCard_Req, claim},
};

}  // namespace
