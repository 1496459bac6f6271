#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/net/AskFirst.h"
#include "protocol/bag/recycle/FurnaceYield.h"
#include "protocol/records/Fund.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/records/VipInfo.h"
#include "tables/common/addAward.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/newcomer/qyNewerDiscountTable.h"
#include "tables/vip/qyVipTable.h"

// What the player is asked before it is lost or paid: each request with what goes and what comes back.
namespace {

enum Text {
    ResetHero = 23110,
    ResetFighter = 23111,
    Melt = 23112,
    Pay = 23113,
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

std::string askToMelt(const Value& request) {
    std::vector<Award> melted, yield;
    for (const Value& pair : request["FragList"].items()) {
        melted.push_back({ECommonAwardType::HeroFrag, pair[0].integer(), pair[1].integer()});
        addAward(yield, yieldOfFragments(melted.back()));
    }
    return formatText(Melt, awardsText(melted), awardsText(yield));
}

/// Less than that a button with its price may take at once.
constexpr double kMuch = 50;

std::string askToPay(double diamonds, const std::string& what) {
    return diamonds >= kMuch ? formatText(Pay, diamonds, what) : "";
}

std::string askForFund(const Value&) {
    return askToPay(readAs<::Fund>(gmActivities("Fund")).DiamondCost, getStringTable(Fund));
}

std::string askForMeal(const Value& request) {
    const auto meal = readAs<::Meal>(standingTold("Tili")[request["Index"].integer() - 1]);
    const std::string what = formatText(Meal, awardsText(meal.AwardList));
    // Where no price is told, it may be any.
    return meal.Cost >= 0 ? askToPay(meal.Cost, what) : formatText(PayUntold, what);
}

std::string askForVipGift(const Value& request) {
    const qyVipRecord& level = g_VipTable.getOrEmpty(request["VipLevel"].integer());
    return askToPay(level.vipGiftDiamond, formatText(VipGift, level.vipLevel));
}

std::string askForOffer(const Value& request) {
    const auto* offer = g_NewerDiscountTable.getRecord(request["Day"].integer());
    return offer ? askToPay(offer->saleDiamond, formatText(Goods, awardsText(offer->award))) : "";
}

std::string askForGoods(const Value& request) {
    const auto shop = told(&VipInfo::Subscribe);
    const auto goods =
        std::ranges::find(shop.DiamondShop, request["Index"].integer(), &Subscription::DiamondGoods::Index);
    if (goods == shop.DiamondShop.end()) return "";
    return askToPay(goods->DiamondCost, formatText(Goods, awardsText(goods->ItemList)));
}

using enum MSG_ID;
const AskFirst registered = {
    {WS_Hero_ConfirmReset_Req, askToReset},
    {WS_HeroFrag_Decompose_Req, askToMelt},
    {WS_ActivityGm_FundBuy_Req, askForFund},
    {WS_ActivityAct_TiliAdded_Req, askForMeal},
    {WS_Vip_VipGiftBuy_Req, askForVipGift},
    {WS_ActivityNewer_Discount_Req, askForOffer},
    {WS_Vip_SubscribeShop_Req, askForGoods},
    {WS_WorldSpe_HCGiveUp_Req, [](const Value&) { return getStringTable(LetGo); }},
};

}  // namespace
