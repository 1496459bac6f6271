#include "gamecore/player/gift/qyGiftHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/gift/GiftTabs.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/task/activeness.h"
#include "gamecore/player/waitingAwards.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "protocol/records/LuckyDiamond.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/records/WishTurntable.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"
#include "tables/welfare/qyActLoginDiamondTable.h"
#include "tables/welfare/qyActRechargeTotalTable.h"

namespace {

constexpr int kGuanYuGoods = 40006;
constexpr int kNovicePacks = 5;
constexpr const char* kFirstCards[] = {"FirstTwoCard", "FirstMonthCard", "FirstSuperMonthCard"};

const Value& activity(std::string_view name) { return g_GameData["ActivityAct"][name]; }
const Value& vip(std::string_view name) { return g_GameData["VipInfo"][name]; }

bool isUntaken(const Value& row) { return !equals(row["State"], static_cast<int>(ClaimState::Taken)); }
bool isDayReached(const Value& day) { return isUntaken(day) && day["LeftTm"].number() <= serverNow(); }

}  // namespace

// --- welfare ---------------------------------------------------------------------------------------------

int qyGiftHandler::hasWelfareGift() const {
    if (!g_GameData["ActivityAct"].isTable() || qyFunHelper::isLockNoTip(EFuncType::Activity)) return 0;
    return hasSignGift() + hasAccumGift() + hasUpgradeGift() + hasTiliGift() + hasVIPGift() +
           hasAnswerGift() + hasDesireGift() + hasLuckCat() + hasLoginDiamondNotify();
}

bool qyGiftHandler::hasSignGift() const {
    const auto round = standing<SignIn>("DailySign");
    return round && round->SignToday == 0;
}

bool qyGiftHandler::hasAccumGift() const { return hasWaitingAward(activity("SerialLogin")["LoginAward"]); }

bool qyGiftHandler::hasUpgradeGift() const {
    const auto taken = standing<std::vector<int>>("CrazyUpgrade");
    return taken && std::ranges::any_of(g_ActCrazyUpgradeTable.records(), [&](const auto& line) {
               return line.level <= g_Self->getLevel() && std::ranges::count(*taken, line.level) == 0;
           });
}

bool qyGiftHandler::hasTiliGift() const {
    const auto meals = standing<std::vector<Meal>>("Tili").value_or(std::vector<Meal>());
    return std::ranges::any_of(
        meals, [](const Meal& meal) { return meal.stageAt(serverTimeOfDay()) == Meal::Stage::Served; });
}

bool qyGiftHandler::hasDesireGift() const {
    const auto wheel = standing<WishTurntable>("WishTurntable");
    return wheel && wheel->RunCost == 0;
}

bool qyGiftHandler::hasLuckCat() const {
    const auto draw = standing<LuckyDiamond>("LuckyDiamond").value_or(LuckyDiamond());
    return draw.Diamond != 0 && draw.NeedVip <= g_Self->getVipLevel() &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond, draw.Diamond);
}

bool qyGiftHandler::hasAnswerGift() const {
    const auto quiz = standing<Quiz>("CrazyAnswer");
    return quiz && quiz->SubjectCount > 0 && (!quiz->isOver() || quiz->AwardState != 1);
}

bool qyGiftHandler::hasVIPGift() const {
    const auto gift = standing<ChoreDays>("LoginVip");
    return gift && !gift->isTaken() && isFullyActive();
}

bool qyGiftHandler::hasRechargeTotal() const {
    const auto total = standing<RechargeTotal>("RechargeTotal").value_or(RechargeTotal());
    return total.DailyAwardState == 0 ||
           std::ranges::any_of(g_ActRechargeTotalTable.records(), [&](const auto& step) {
               return total.stateOf(step.target) == ClaimState::Waiting;
           });
}

bool qyGiftHandler::isLoginDiamondOpen() const {
    const auto days = standing<LoginDays>("LoginDiamond");
    return days && g_ActLoginDiamondTable.getMaxDay() > days->AwardCount;
}

bool qyGiftHandler::isLoginVipOpen() const {
    constexpr int kLastDay = 7;
    const auto gift = standing<ChoreDays>("LoginVip");
    return gift && !(gift->Day >= kLastDay && gift->isTaken());
}

bool qyGiftHandler::hasLoginDiamondNotify() const {
    const auto days = standing<LoginDays>("LoginDiamond").value_or(LoginDays());
    return hasStepBetween(g_ActLoginDiamondTable, &qyActLoginDiamondRecord::day, days.AwardCount,
                          days.LoginCount);
}

// --- gifts -----------------------------------------------------------------------------------------------

int qyGiftHandler::hasGift() const { return countGiftTabs(); }

bool qyGiftHandler::isFirstCardOpen() const {
    const Value& lastAward = vip("FirstTwoCard");
    return (lastAward.isTable() && isUntaken(lastAward)) || hasFirstCardGift();
}

bool qyGiftHandler::hasFirstCardGift() const {
    return std::ranges::any_of(kFirstCards, [](const char* card) { return isWaiting(vip(card)["State"]); });
}

bool qyGiftHandler::hasCardGift() const {
    const Value cards = Value::list({vip("MonthCard"), vip("SuperMonthCard"), vip("TwoCard")});
    return std::ranges::all_of(cards.items(), &Value::isTable) && anyRowWith(cards, "DailyAward", 1);
}

bool qyGiftHandler::isSigniaCardShow() const {
    return activity("SigniaCard")["LeftDay"].number() > 0 ||
           g_Self->kGmActivityHandler->getRunning("SigniaCard").isTable();
}

bool qyGiftHandler::hasSigniaCardGift() const {
    const Value& card = activity("SigniaCard");
    return card.isTable() && isSigniaCardShow() && (isWaiting(card["State"]) || !firstSigniaCard);
}

const Value& qyGiftHandler::getGuanYuInfo() const {
    return vip("LimitShop").entryWith("GoodsId", kGuanYuGoods);
}

bool qyGiftHandler::isGuanYuOpen() const { return getGuanYuInfo().isTable() && isUntaken(getGuanYuInfo()); }

bool qyGiftHandler::hasGuanYuGift() const { return isWaiting(getGuanYuInfo()["State"]); }

bool qyGiftHandler::hasSamllGift() const { return hasWaitingAward(vip("DailyLimitShop")); }

bool qyGiftHandler::hasPeakCardNotify() const {
    return anyRowWith(vip("PeakCard")["GoodsList"], "DailyAward", 1);
}

bool qyGiftHandler::hasDailyDirectNotify() const { return equals(vip("DailyDirect")["DailyAward"], 0); }

bool qyGiftHandler::isNovicePackOpen() const { return anyRow(vip("NovicePack"), isUntaken); }

bool qyGiftHandler::hasNovicePackGift() const {
    for (int pack = 1; pack <= kNovicePacks; ++pack) {
        if (hasNovicePackNotifyByIndex(pack)) return true;
    }
    return false;
}

const Value& qyGiftHandler::getNovicePackByIndex(int index) const { return vip("NovicePack")[index - 1]; }

bool qyGiftHandler::hasNovicePackNotifyByIndex(int index) const {
    return isWaiting(getNovicePackByIndex(index)["State"]);
}

bool qyGiftHandler::getCreateDayVisible() const {
    const Value& awards = activity("CreateDayAward");
    return awards["ActLeftTm"].number() != 0 && anyRow(awards["DayList"], isUntaken);
}

bool qyGiftHandler::hasCreateDayGift() const {
    return anyRow(activity("CreateDayAward")["DayList"], isDayReached);
}

const Value& qyGiftHandler::getCreateDayAward(int day) const {
    return activity("CreateDayAward")["DayList"].entryWith("Day", day);
}

bool qyGiftHandler::hasCreateDayGiftByDay(int day) const {
    const Value& award = getCreateDayAward(day);
    return award.isTable() && isDayReached(award);
}

bool qyGiftHandler::hasVipDailyGift() const {
    return anyRow(activity("VipAward")["StateList"], [](const Value& level) {
        return equals(level["State"], 0) && level["Vip"].number() <= g_Self->getVipLevel();
    });
}

// --- invitations -----------------------------------------------------------------------------------------

bool qyGiftHandler::hasInviteGift() const {
    return isWaiting(activity("NewInvite")["InviteInfo"]["AwardState"]);
}

bool qyGiftHandler::hasInviteBindGift() const {
    return anyRowWith(activity("NewInvite")["BindInfo"], "AwardState", 1);
}

const Value& qyGiftHandler::getInviteBindInfo(int count) const {
    return activity("NewInvite")["BindInfo"].entryWith("TargetCount", count);
}
