#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/role/qySetHandler.h"

// The tabs of the operators' activity window, and what lights each.
namespace {

using enum EGmActivityType;
using IsLit = std::function<bool(const Value& entry)>;

constexpr int kFullActiveness = 100;

int inBag(const Value& templateId) {
    return g_Self->kBagItemHandler->getItemCountByTemplateId(templateId.integer());
}

IsLit readyIn(const char* list) {
    return [list](const Value& entry) { return hasWaitingAward(entry[list]); };
}

IsLit newOrReadyIn(EGmActivityType kind, const char* list) {
    return [=](const Value& entry) {
        return g_Self->kSetHandler->getGmFirstRedType(kind, entry["ActId"].integer()) ||
               hasWaitingAward(entry[list]);
    };
}

IsLit exceeds(const char* more, const char* less) {
    return [=](const Value& entry) { return entry[more].number() > entry[less].number(); };
}

IsLit whileRunning(bool (*isLit)(const Value&)) {
    return [isLit](const Value& entry) { return qyGmActivityHandler::isRunning(entry) && isLit(entry); };
}

bool hasFundGift(const Value& fund) {
    return equals(fund["BuyState"], 1) && anyRow(fund["IncomeList"], [](const Value& row) {
               return equals(row["State"], 0) && row["Level"].number() <= g_Self->getLevel();
           });
}

bool hasNoticeGift(const Value& notice) {
    return !g_Self->kGmActivityHandler->seenNotices.contains(notice["ActId"].integer());
}

bool hasGmSigniaCardGift(const Value& card) {
    return !g_Self->kGmActivityHandler->seenSigniaCards.contains(card["ActId"].integer()) ||
           (isWaiting(card["State"]) && isWaiting(g_GameData["ActivityAct"]["SigniaCard"]["State"]));
}

bool hasActivieGift(const Value& entry) {
    return equals(entry["State"], 0) && g_GameData["DailyTask"]["ActiveCount"].number() >= kFullActiveness;
}

bool hasExchangeGift(const Value& entry) {
    const auto canExchange = [&](const Value& row) {
        return isBelowLimit(row["ExchangeNum"], row["LimitNum"]) &&
               g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond,
                                                      row["CostDiamond"].number()) &&
               inBag(entry["TemplateId"]) >= row["CostNum"].number();
    };
    return anyRow(entry["ExchangeList"], canExchange) ||
           anyRowWith(entry["ThemeInfo"]["BoxList"], "State", 0);
}

bool hasTimeForceGift(const Value& entry) {
    return entry["LeftCount"].number() > 0 || entry["LeftHpPercent"].number(100) <= 0;
}

bool hasScratchCardGift(const Value& entry) {
    return g_Self->kBagItemHandler->getItemCount(EMaterialType::ScratchTicket) > 0 ||
           hasWaitingAward(entry["ScratchPrize"]);
}

bool hasJiZiYouLiGift(const Value& entry) {
    return anyRow(entry["ExchangeList"],
                  [](const Value& row) { return std::ranges::all_of(row["TemplateList"].items(), inBag); });
}

bool hasMutualExchangeGift(const Value& entry) {
    return anyRow(entry["MutualExchangeDetail"], [](const Value& row) {
        const auto cost = readAwards(row["TemplateList"]);
        return isBelowLimit(row["ExchangeNum"], row["LimitNum"]) && !cost.empty() &&
               g_Self->kWealthHandler->canPay(cost);
    });
}

struct Kind {
    std::string_view name;
    IsLit isLit = {};
    bool sharesOneTab = false;
};
/// In the order of their tabs.
const Kind kKinds[] = {
    {"Fund", hasFundGift},
    {"FundWelfare", readyIn("WelfareList")},
    {"Notice", whileRunning(hasNoticeGift)},
    {"SigniaCard", whileRunning(hasGmSigniaCardGift)},
    {"DoubleDrop"},
    {"DailyActive", whileRunning(hasActivieGift)},
    {"ItemExchange", whileRunning(hasExchangeGift)},
    {"LimitTimeShop", newOrReadyIn(LimitTimeShop, "")},
    {"RechargeDaily", newOrReadyIn(RechargeDaily, "DayList")},
    {"RechargeDailySum", newOrReadyIn(RechargeDailySum, "RechargeList")},
    {"RechargeDailySingle", newOrReadyIn(RechargeDailySingle, "RechargeList")},
    {"RechargeSingle", newOrReadyIn(RechargeSingle, "RechargeList")},
    {"RechargeSum", newOrReadyIn(RechargeSum, "RechargeList")},
    {"ConsumSum", newOrReadyIn(ConsumSum, "ConsumList")},
    {"ConsumDailySum", newOrReadyIn(ConsumDailySum, "ConsumList")},
    {"DiscountShop"},
    {"RobTreasure"},
    {.name = "LimitTimeHero", .sharesOneTab = true},
    {"DirectGift"},
    {"LoginDailySum", readyIn("DayList")},
    {"CipherBox", exceeds("Count", "DayCount")},
    {"BarDrawGift", readyIn("DrawList")},
    {"CollectHeroGift", readyIn("CollectList")},
    {"ChatHornGift", exceeds("TotalCount", "AwardCount")},
    {"LimitTimeForce", whileRunning(hasTimeForceGift)},
    {"ScratchCard", whileRunning(hasScratchCardGift)},
    {"JiZiYouLi", whileRunning(hasJiZiYouLiGift)},
    {"MutualExchange", hasMutualExchangeGift},
};

/// The funds are one entry each, all other kinds lists.
std::span<const Value> entriesOf(const Kind& kind) {
    const Value& entries = g_GameData["ActivityGm"][kind.name];
    if (entries.isRecord() && !entries.empty()) return {&entries, 1};
    return entries.items();
}

bool hasTab(const Value& entry) {
    const Value& times = gmBaseInfo(entry);
    return qyGmActivityHandler::isShowTime(times["ShowStartTm"].number(), times["ShowEndTm"].number());
}

int tabsOf(const Kind& kind) {
    const int shown = static_cast<int>(std::ranges::count_if(entriesOf(kind), hasTab));
    return kind.sharesOneTab ? std::min(shown, 1) : shown;
}

/// An entry without a tab lights nothing: the player couldn't put its mark out.
bool isLit(const Kind& kind) {
    return kind.isLit && std::ranges::any_of(entriesOf(kind), [&](const Value& entry) {
               return hasTab(entry) && kind.isLit(entry);
           });
}

}  // namespace

int qyGmActivityHandler::getActivityGmCount() const {
    int count = 0;
    for (const Kind& kind : kKinds) count += tabsOf(kind);
    return count;
}

int qyGmActivityHandler::getFirstTab(std::string_view name) const {
    int tab = 1;
    for (const Kind& kind : kKinds) {
        if (kind.name == name) return g_GameData["ActivityGm"][name].isTable() ? tab : 0;
        tab += tabsOf(kind);
    }
    return 0;
}

bool qyGmActivityHandler::hasTabGift(std::string_view name) const {
    return std::ranges::any_of(kKinds, [&](const Kind& kind) { return kind.name == name && isLit(kind); });
}

bool qyGmActivityHandler::hasGmActivityGift() const { return std::ranges::any_of(kKinds, isLit); }
