/*
 * Runs the monthly subscription: its awards, its daily shop and its prolonging. The whole state is
 * one record under `VipInfo.Subscribe`, which each handler reads as a copy, changes and stores
 * again. Buying it arrives through `OnPurchase`, a new day refills the shops through `startDay`,
 * and the close of a day gathers the daily awards that weren't claimed. The client's requests show
 * the state, claim an award or buy from the shop for diamonds.
 */
#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/vip/DayCard.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "tables/vip/VipSettings.h"

// A subscription lasts a month. It brings an award at its beginning, another every day, and a shop of its
// own.
namespace {

constexpr std::int64_t kMonth = 30 * kSecondsADay;

enum AwardState { NoAward, Waiting, Taken };

const VipSettings::Subscription& terms() { return kVipBase.subscribe; }

// Returns a copy: a change to it is lost unless it goes back through `store`.
Subscription subscriptionOf(const Role& role) {
    return readAs<Subscription>(role.game["VipInfo"]["Subscribe"]);
}

void store(Role& role, const Subscription& subscription) {
    role.game.store("VipInfo.Subscribe", toValue(subscription));
}

// A `StartTime` of 0 means there was never a subscription. The second of `EndTime` itself still
// belongs to it.
bool isRunning(const Subscription& subscription) {
    return subscription.StartTime != 0 && serverTime() <= subscription.EndTime;
}

// Builds both shops anew, which puts everything sold back on offer, or locks it all if the
// subscription isn't running. The month's award is left alone, since it doesn't depend on the day.
void startDay(Subscription& subscription) {
    const bool runs = isRunning(subscription);
    const Subscription::Stock state = runs ? Subscription::OnSale : Subscription::Locked;
    subscription.ShopRefresh = startOfDay(serverDay() + 1);
    subscription.DailyState = runs ? Waiting : NoAward;
    subscription.DiamondShop.clear();
    subscription.VipShop.clear();
    int index = 0;
    // `index` is raised before it is used, so the goods are numbered from 1. `sell` looks them up
    // by this number.
    for (const auto& goods : terms().diamondShop)
        subscription.DiamondShop.push_back({++index, goods.diamondCost, goods.awardList, state});
    for (const int goodsId : terms().vipShop) subscription.VipShop.push_back({goodsId, state});
}

/// Its days were paid for.
const OnDayOver missed{"subscription", [](Role& role, std::vector<Award>& left) {
                           const Subscription subscription = subscriptionOf(role);
                           // The noted day counts only if its award still waits; otherwise
                           // counting starts on the day after. With day 100 noted and today 103, a
                           // waiting award gives 3 days (100 to 102) and a taken one 2.
                           std::int64_t day = role.notes.Day + (subscription.DailyState == Waiting ? 0 : 1),
                                        days = 0;
                           if (subscription.StartTime == 0) return;
                           // Today is left out, as its award can still be claimed. A day counts if
                           // the subscription still ran at its start, even if it ended later that
                           // day.
                           for (; day < serverDay() && startOfDay(day) <= subscription.EndTime; ++day) ++days;
                           DayCard::addDays(left, terms().dailyAward, days);
                       }};
const OnNewDay renewed{[](Role& role) {
    // `startDay` overwrites the `DailyState` from which `missed` tells whether the old day's award
    // was claimed, so `missed` has to run before this.
    Subscription subscription = subscriptionOf(role);
    startDay(subscription);
    store(role, subscription);
}};

/// Goods of the subscription's shop, or null.
Subscription::MoneyGoods* findGoods(Subscription& subscription, int goodsId) {
    const auto found = std::ranges::find(subscription.VipShop, goodsId, &Subscription::MoneyGoods::GoodsId);
    return found == subscription.VipShop.end() ? nullptr : &*found;
}

const OnSale forSubscribers{[](const Role& role, const qyVipShopRecord& goods, auto& refusal) {
    Subscription subscription = subscriptionOf(role);
    const auto* offered = findGoods(subscription, goods.id);
    // Goods that aren't in the subscription's shop pass untouched, and a refusal by another step
    // stays as it is.
    if (offered && (!isRunning(subscription) || offered->State != Subscription::OnSale))
        refusal = EErrorCode::OfferEnded;
}};

/// Who prolongs it before claiming the last month's award gets that one at once.
void subscribe(Subscription& subscription, std::vector<Award>& contents) {
    // The state has room for one waiting award only, so the old one must go into the purchase
    // before `MonthState` is set for the new month.
    if (subscription.MonthState == Waiting)
        std::ranges::copy(terms().monthAward, std::back_inserter(contents));
    // A running subscription grows from its end, so 10 days left become 40. One that is new or has
    // run out starts from now and gets 30.
    if (!isRunning(subscription)) subscription.StartTime = subscription.EndTime = serverTime();
    subscription.EndTime += kMonth;
    subscription.MonthState = Waiting;
    // Who lets it run out and subscribes again on the same day has had that day's offers.
    if (subscription.DailyState == NoAward) startDay(subscription);
}

const OnPurchase entered{[](Role& role, Purchase& purchase) {
    Subscription subscription = subscriptionOf(role);
    if (purchase.goods.goodsType == EVipGoodsType::Subscribe) subscribe(subscription, purchase.contents);
    // What was ordered before midnight takes none of the new day's.
    const bool isTodays = purchase.orderedTm >= startOfToday();
    // Looked up only after `subscribe`, which may refill `VipShop` through `startDay` and would
    // leave an earlier pointer dangling.
    auto* bought = findGoods(subscription, purchase.goods.id);
    if (bought && isTodays) bought->State = Subscription::Sold;
    store(role, subscription);
}};

Reply tell(const Role& role) { return Value::record({{"Subscribe", role.game["VipInfo"]["Subscribe"]}}); }

Reply show(const Request& request) { return tell(request.role); }

Reply claim(const Request& request) {
    Subscription subscription = subscriptionOf(request.role);
    const int type = request.body["Type"].integer();
    if (type != Subscription::Month && type != Subscription::Daily) return EErrorCode::IllegalRequest;
    const bool isMonth = type == Subscription::Month;
    // A reference into the local copy, so that setting it below changes what `store` writes.
    int& state = isMonth ? subscription.MonthState : subscription.DailyState;
    // The month's award can still be claimed after the subscription has ended, the daily one only
    // while it runs.
    if (state != Waiting || (!isMonth && !isRunning(subscription))) return EErrorCode::OfferEnded;
    state = Taken;
    giveAwards(request.role, isMonth ? terms().monthAward : terms().dailyAward);
    store(request.role, subscription);
    return tell(request.role);
}

Reply sell(const Request& request) {
    Subscription subscription = subscriptionOf(request.role);
    auto& shop = subscription.DiamondShop;
    // Cost and contents come from the stored shop, so they stay as `startDay` wrote them for the
    // day.
    const auto goods =
        std::ranges::find(shop, request.body["Index"].integer(), &Subscription::DiamondGoods::Index);
    if (goods == shop.end() || goods->State != Subscription::OnSale || !isRunning(subscription))
        return EErrorCode::OfferEnded;
    // Payment comes after every other check, so a refused request costs nothing, and a lack of
    // diamonds leaves the goods on sale.
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Diamond, 0, goods->DiamondCost}}))
        return *lack;
    goods->State = Subscription::Sold;
    giveAwards(request.role, goods->ItemList);
    store(request.role, subscription);
    return tell(request.role);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Vip_SubscribeData_Req, show},
    {MSG_ID::WS_Vip_SubscribeAward_Req, claim},
    {MSG_ID::WS_Vip_SubscribeShop_Req, sell},
};

}  // namespace
