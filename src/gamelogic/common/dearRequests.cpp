/*
 * Ties eight requests to what the player reads before they go out. Three of them, resetting a
 * hero, melting fragments and giving up, carry just a question. The other five carry a price in
 * diamonds and a text of what it buys. Each callback gets the request and looks up its hero, meal,
 * day or goods again in the tables or in what the server told, so nothing is kept here between
 * calls.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/net/AskFirst.h"
#include "protocol/activity/Messages.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/FurnaceYield.h"
#include "protocol/newcomer/Messages.h"
#include "protocol/records/Fund.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "protocol/world/Messages.h"
#include "tables/common/addAward.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/newcomer/qyNewerDiscountTable.h"
#include "tables/vip/qyVipTable.h"

// What the player is asked before it is lost or paid: each request with what goes and what comes back.
namespace {

// Fund and Meal are also names of global records. Inside this namespace the bare name is the text
// number, so the record has to be written with a leading "::".
enum Text {
    ResetHero = 23110,
    ResetFighter = 23111,
    Melt = 23112,
    Fund = 23114,
    Meal = 23115,
    VipGift = 23116,
    Goods = 23117,
    LetGo = 23119,
    PayUntold = 23120,
};

std::string askToReset(const Value& request) {
    const int hero = request["TemplateId"].integer();
    const bool isFighting = g_Self->kFormation->isInFormation(hero);
    return formatText(isFighting ? ResetFighter : ResetHero, g_HeroTable.getOrEmpty(hero).name.text);
}

// Each pair of FragList is a hero's id and a count of fragments.
std::string askToMelt(const Value& request) {
    std::vector<Award> melted, yield;
    for (const Value& pair : request["FragList"].items()) {
        melted.push_back({ECommonAwardType::HeroFrag, pair[0].integer(), pair[1].integer()});
        // Only the pair just added is converted. Converting the whole list at each step would
        // count the earlier pairs again.
        addAward(yield, yieldOfFragments(melted.back()));
    }
    return formatText(Melt, awardsText(melted), awardsText(yield));
}

using Request = const Value&;
// The text is a template argument so that each use is a plain function that takes a request, the
// form a question or a gain needs.
template <auto text>
std::string says(Request) {
    return getStringTable(text);
}

const Terms kFund{
    .price = [](Request) { return inDiamonds(readAs<::Fund>(gmActivities("Fund")).DiamondCost); },
    .gain = says<Fund>};

::Meal mealOf(Request request) {
    // Index counts from one: Index 1 reads entry 0 of the list.
    return readAs<::Meal>(standingTold("Tili")[request["Index"].integer() - 1]);
}
// A negative Cost means that no price was told. With -1 the price callback gives 0 diamonds, and
// offer returns the PayUntold text, so that the player isn't shown a free meal. With 0 or more,
// offer stays empty and the price speaks for itself.
const Terms kMeal{
    .price = [](Request request) { return inDiamonds(std::max(mealOf(request).Cost, 0)); },
    .offer =
        [](Request request) {
            const std::string meal = formatText(Meal, awardsText(mealOf(request).AwardList));
            // Where no price is told, it may be any.
            return mealOf(request).Cost >= 0 ? "" : formatText(PayUntold, meal);
        },
    .gain = [](Request request) { return formatText(Meal, awardsText(mealOf(request).AwardList)); }};

const Terms kVipGift{
    .price =
        [](Request request) {
            return inDiamonds(g_VipTable.getOrEmpty(request["VipLevel"].integer()).vipGiftDiamond);
        },
    .gain = [](Request request) { return formatText(VipGift, request["VipLevel"]); }};

// Price and gain both go through here, so they speak of the same day's record.
const qyNewerDiscountRecord& offerOf(Request request) {
    return g_NewerDiscountTable.getOrEmpty(request["Day"].integer());
}
const Terms kOffer{
    .price = [](Request request) { return inDiamonds(offerOf(request).saleDiamond); },
    .gain = [](Request request) { return formatText(Goods, awardsText(offerOf(request).award)); }};

Subscription::DiamondGoods goodsOf(Request request) {
    // Kept in a local because the search below returns an iterator into it. The goods are returned
    // by value for the same reason.
    const auto shop = told(&VipInfo::Subscribe).DiamondShop;
    const auto goods =
        std::ranges::find(shop, request["Index"].integer(), &Subscription::DiamondGoods::Index);
    // An Index that the shop doesn't list gives default goods, not an error.
    return goods == shop.end() ? Subscription::DiamondGoods() : *goods;
}
const Terms kGoods{
    .price = [](Request request) { return inDiamonds(goodsOf(request).DiamondCost); },
    .gain = [](Request request) { return formatText(Goods, awardsText(goodsOf(request).ItemList)); }};

using namespace MSG_ID;
// The constants used here must stay above this one: within a file they are initialised in the
// order in which they stand, and this initialiser reads them.
const AskFirst registered = {
    {WS_Hero_ConfirmReset_Req, {.question = askToReset}},
    {WS_HeroFrag_Decompose_Req, {.question = askToMelt}},
    {WS_ActivityGm_FundBuy_Req, kFund},
    {WS_ActivityAct_TiliAdded_Req, kMeal},
    {WS_Vip_VipGiftBuy_Req, kVipGift},
    {WS_ActivityNewer_Discount_Req, kOffer},
    {WS_Vip_SubscribeShop_Req, kGoods},
    {WS_WorldSpe_HCGiveUp_Req, {.question = says<LetGo>}},
};

}  // namespace
