/*
 * Sells currencies and goods for diamonds, and tavern cards for friend points. A diamond request
 * goes first to the exchanges with daily counters, then to the fixed list of offers; a type found
 * in neither is refused. Both ways check and charge before they give anything, so a refusal leaves
 * the role as it was. The daily counters lie in one record of the role's game, which the replies
 * carry and which each new day empties.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/shop/DailyExchange.h"
#include "protocol/shop/DiamondOffer.h"
#include "protocol/shop/Messages.h"
#include "protocol/tavern/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Currency.h"
#include "tables/common/qyDataConfig.h"

// What diamonds buy: some currencies in any number, at one price; others a few times a day, at climbing ones.
namespace {

using enum ECommonAwardType;

struct Offer {
    EExchangeType type;
    ECommonAwardType currency;
    /// The operators' activity that alone takes it: it is sold while one runs.
    std::string_view activity = {};
};
constexpr Offer kOffers[] = {
    {EExchangeType::BarMoney, BarMoney},
    {EExchangeType::WishTicket, WishTicket},
    {EExchangeType::GoldenKey, GoldenKey, "LocalTurntable"},
    {EExchangeType::TigerTally, TigerTally},
    {EExchangeType::ArtifactSoul, ArtifactSoul},
    {EExchangeType::ArtifactMoney, ArtifactMoney},
    {EExchangeType::ArtifactWheelCoin, ArtifactWheelCoin},
};

// The price is that of one purchase; payCosts gets the count beside it, and the gain is multiplied
// by the same count. No counter is touched, so the record goes back unchanged.
Reply buyAnyNumber(const Request& request, const Offer& offer) {
    Role& role = request.role;
    if (!offer.activity.empty() && !isActivityOn(role, offer.activity)) return EErrorCode::ActivityOver;
    const int price = diamondPrice(offer.type, isActivityOn(role, "DiscountBar"));
    const int count = request.body["CountTime"].integer();
    if (const auto lack = payCosts(role, {{Diamond, 0, price}}, count)) return *lack;
    role.earn(offer.currency, diamondOffer(offer.type).exchange * count);
    return Value::record({{ExchangeInfo::kToldAs, role.game[ExchangeInfo::kToldAs]}});
}

/// Now and then gold and food come several times over.
int drawFactor(const Request& request, EExchangeType type) {
    if (type != EExchangeType::Gold && type != EExchangeType::Food) return 1;
    constexpr int kFactors[] = {1, 2, 3, 5, 10};
    Dice dice = diceFor(request);
    // The weights add up to 100, so each is a percentage: 70 of 100 draws give the plain amount
    // and one gives ten times as much. On average that is 1.53 times the amount.
    return kFactors[std::discrete_distribution<std::size_t>{70, 20, 6, 3, 1}(dice)];
}

/// Materials lie in the bag.
Award goodsOf(EExchangeType type, int count) {
    const Currency* currency = findCurrency(type);
    if (!currency->material) return {currency->type, 0, count};
    const auto& items = g_ItemTable.records();
    const auto item = std::ranges::find_if(
        items, [&](const qyItemRecord& each) { return each.isMaterial(*currency->material); });
    return {Item, item == items.end() ? 0 : item->id, count};
}

Reply buyDaily(const Request& request, const DailyExchange& exchange) {
    Role& role = request.role;
    auto today = readAs<ExchangeInfo>(role.game[ExchangeInfo::kToldAs]);
    // A reference into today, picked by the exchange's pointer to member: raising it further down
    // changes the record that is then stored.
    int& used = today.*exchange.usedToday;
    const int times = request.body["CountTime"].integer();
    if (const auto refusal = exchange.refusal(role.game, used, times)) return *refusal;
    // Prices depend on how many were bought before, so the counter must still hold its old value
    // here.
    if (const auto lack = payCosts(role, {{Diamond, 0, exchange.price(used, times)}})) return *lack;

    // Drawn only once the price is paid. The factor raises the gain but not the counter: two
    // purchases at factor 3 give six times gain() and use up two of the day's.
    const int factor = drawFactor(request, exchange.type);
    const std::vector<Award> gained{goodsOf(exchange.type, exchange.gain() * times * factor)};
    giveAwards(role, gained);
    used += times;
    role.game.store(ExchangeInfo::kToldAs, toValue(today));
    if (exchange.type == EExchangeType::Gold) reportDeed(role, Deed::ExchangeGold, times);
    if (exchange.type == EExchangeType::Food) reportDeed(role, Deed::ExchangeFood, times);
    return Value::record({{ExchangeInfo::kToldAs, role.game[ExchangeInfo::kToldAs]},
                          {"Violent", factor},
                          {"AwardList", awardList(gained)}});
}

Reply buyForDiamonds(const Request& request) {
    const auto type = readAs<EExchangeType>(request.body["ExchangeType"]);
    // Daily exchanges come first: a type found there never reaches the offers without a limit.
    if (const DailyExchange* exchange = findDailyExchange(type)) return buyDaily(request, *exchange);
    const auto* offer = std::ranges::find(kOffers, type, &Offer::type);
    if (offer == std::end(kOffers)) return EErrorCode::NotOffered;
    return buyAnyNumber(request, *offer);
}

Reply exchangeFriendPoints(const Request& request) {
    const int price = qyDataConfig::m_kCommonCfg.barCardExchange.friendPoint;
    const int count = request.body["Count"].integer();
    if (const auto lack = payCosts(request.role, {{FriendPoint, 0, price}}, count)) return *lack;
    request.role.earn(BarCard, count);
    return Value::record({});
}

// With the record emptied, the next purchase no longer finds yesterday's counters.
const OnNewDay offeredAnew{[](Role& role) { role.game.store(ExchangeInfo::kToldAs, Value::record()); }};

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Common_DiamondExchange_Req, buyForDiamonds},
    {MSG_ID::WS_Common_BarCardExchange_Req, exchangeFriendPoints},
};

}  // namespace
