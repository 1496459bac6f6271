/*
 * Works out which tabs the operators' activity window has and which of them are lit. The table
 * kKinds drives it: tabsOf turns the server's entries of a kind into tabs, and isLit joins the
 * kind's own test with whether the tab is still new. The methods of qyGmActivityHandler mostly
 * find the row by its name and ask afresh each time, so no light is stored. Only setOpened changes
 * anything, through openedNews and kSetHandler.
 */
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/task/activeness.h"
#include "gamecore/player/waitingAwards.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "protocol/records/CipherBox.h"
#include "protocol/records/DoubleDrop.h"
#include "protocol/records/Fund.h"
#include "protocol/records/GmExchange.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/GmSteps.h"
#include "protocol/records/ScratchCards.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/records/TimeForce.h"

// The tabs of the operators' activity window, and what lights each.
namespace {

using enum EGmActivityType;
using IsLit = std::function<bool(const Value& entry)>;

/// A test of an activity as the record of its kind.
template <class Activity>
IsLit when(bool (*isLit)(const Activity&)) {
    return [isLit](const Value& entry) { return isLit(readAs<Activity>(entry)); };
}

IsLit whileRunning(IsLit isLit) {
    // isRunning is asked first, so an activity that is over but still shown stays dark even if its
    // own test would hold.
    return [isLit](const Value& entry) { return qyGmActivityHandler::isRunning(entry) && isLit(entry); };
}

template <class Activity, class Row>
IsLit readyIn(std::vector<Row> Activity::* list) {
    return [list](const Value& entry) { return hasWaitingAward(readAs<Activity>(entry).*list); };
}

bool canPay(const std::vector<Award>& price) { return g_Self->kWealthHandler->canPay(price); }

bool hasFundGift(const Fund& fund) {
    return std::ranges::any_of(fund.IncomeList, [&](const Fund::Income& income) {
        return fund.stateOf(income, g_Self->getLevel()) == ClaimState::Waiting;
    });
}

bool hasGmSigniaCardGift(const SigniaOffer& card) {
    return card.State == 1 &&
           standing<SigniaCard>("SigniaCard").value_or(SigniaCard()).State == ClaimState::Waiting;
}

bool hasActivieGift(const DailyActive& activity) { return activity.State == 0 && isFullyActive(); }

bool hasExchangeGift(const GmExchange& activity) {
    return std::ranges::any_of(
               activity.ExchangeList,
               [&](const auto& offer) { return offer.isLeft() && canPay(activity.priceOf(offer)); }) ||
           std::ranges::count(activity.ThemeInfo.BoxList, GmExchange::Ready, &GmExchange::Box::State) > 0;
}

bool hasTimeForceGift(const TimeForce& force) { return force.LeftCount > 0 || force.isBeaten(); }

bool hasScratchCardGift(const ScratchCards& cards) {
    return g_Self->kBagItemHandler->getItemCount(EMaterialType::ScratchTicket) > 0 ||
           hasWaitingAward(cards.ScratchPrize);
}

bool hasJiZiYouLiGift(const GmExchange& activity) {
    int number = 0;
    // Rows count from 1, and the number must go up for each offer looked at, before any test can
    // cut the chain short: if nothing is left of the first offer, the second still asks for row 2.
    // Were ++number behind isLeft, the second would read the first one's answer.
    return std::ranges::any_of(activity.ExchangeList, [&](const GmExchange::Offer& offer) {
        return qyGmActivityHandler::isRowReminded(activity.ActId, ++number) && offer.isLeft() &&
               canPay(activity.priceOf(offer));
    });
}

bool hasMutualExchangeGift(const GmExchange& activity) {
    return std::ranges::any_of(activity.MutualExchangeDetail, [&](const GmExchange::Offer& offer) {
        // An offer without a price never lights the tab, whatever canPay makes of an empty list.
        const auto price = activity.priceOf(offer);
        return offer.isLeft() && !price.empty() && canPay(price);
    });
}

bool hasTriesLeft(const CipherBox& cipher) { return cipher.triesLeft() > 0; }
bool hasHornGift(const ChatHornGift& horn) { return horn.waiting() > 0; }

struct Kind {
    std::string_view name;
    /// Whether something waits behind the tab of an activity.
    IsLit isLit = {};
    /// It is lit until it has been opened: once after each login while it runs, or once on this device.
    bool isNews = false;
    EGmActivityType mark{};
    bool sharesOneTab = false;
    /// One activity lights the tabs of all.
    bool sharesItsLight = false;
};

/// In the order of their tabs.
const Kind kKinds[] = {
    {Fund::kToldAs, when(hasFundGift)},
    {FundWelfare::kToldAs, readyIn(&FundWelfare::WelfareList)},
    {.name = "Notice", .isNews = true},
    {SigniaOffer::kToldAs, whileRunning(when(hasGmSigniaCardGift)), true},
    {DoubleDrop::kToldAs},
    {DailyActive::kToldAs, whileRunning(when(hasActivieGift))},
    {"ItemExchange", whileRunning(when(hasExchangeGift))},
    {.name = "LimitTimeShop", .mark = LimitTimeShop},
    {"RechargeDaily", readyIn(&GmSteps::DayList), false, RechargeDaily},
    {"RechargeDailySum", readyIn(&GmSteps::RechargeList), false, RechargeDailySum},
    {"RechargeDailySingle", readyIn(&GmSteps::RechargeList), false, RechargeDailySingle},
    {"RechargeSingle", readyIn(&GmSteps::RechargeList), false, RechargeSingle},
    {"RechargeSum", readyIn(&GmSteps::RechargeList), false, RechargeSum},
    {"ConsumSum", readyIn(&GmSteps::ConsumList), false, ConsumSum},
    {"ConsumDailySum", readyIn(&GmSteps::ConsumList), false, ConsumDailySum},
    {"DiscountShop"},
    {"RobTreasure"},
    {.name = "LimitTimeHero", .sharesOneTab = true},
    {"DirectGift"},
    {"LoginDailySum", readyIn(&GmSteps::DayList)},
    {CipherBox::kToldAs, when(hasTriesLeft)},
    {"BarDrawGift", readyIn(&GmSteps::DrawList)},
    {"CollectHeroGift", readyIn(&GmSteps::CollectList)},
    {ChatHornGift::kToldAs, when(hasHornGift)},
    {.name = TimeForce::kToldAs, .isLit = whileRunning(when(hasTimeForceGift)), .sharesItsLight = true},
    {.name = ScratchCards::kToldAs, .isLit = whileRunning(when(hasScratchCardGift)), .sharesItsLight = true},
    {.name = "JiZiYouLi", .isLit = whileRunning(when(hasJiZiYouLiGift)), .sharesItsLight = true},
    {"MutualExchange", when(hasMutualExchangeGift)},
};

const Kind& kindNamed(std::string_view name) {
    // An unknown name gets this empty kind: it has no test, isn't news and keeps no mark, so it is
    // never lit and callers need no null check.
    static const Kind none;
    const auto* kind = std::ranges::find(kKinds, name, &Kind::name);
    return kind == std::end(kKinds) ? none : *kind;
}

/// The funds are one entry each, all other kinds lists.
std::span<const Value> entriesOf(const Kind& kind) {
    // The span points into the game data itself and holds no copy, so it mustn't outlive a change
    // of that data. An empty record isn't wrapped as an entry.
    const Value& entries = gmActivities(kind.name);
    if (entries.isRecord() && !entries.empty()) return {&entries, 1};
    return entries.items();
}

std::vector<GmTab> tabsOf(const Kind& kind) {
    std::vector<GmTab> tabs;
    for (const Value& entry : entriesOf(kind)) {
        if (qyGmActivityHandler::isShown(entry)) tabs.push_back({kind.name, entry});
        // The first entry that is shown takes the shared tab: of three entries with the first
        // hidden, the second gets it and the third isn't looked at.
        if (kind.sharesOneTab && !tabs.empty()) break;
    }
    return tabs;
}

bool isNew(const Kind& kind, const GmTab& tab) {
    if (kind.isNews && qyGmActivityHandler::isRunning(tab.activity))
        return !std::ranges::count(g_Self->kGmActivityHandler->openedNews, tab);
    return kind.mark != EGmActivityType{} &&
           g_Self->kSetHandler->getGmFirstRedType(kind.mark, gmActId(tab.activity));
}

bool isLit(const Kind& kind, const GmTab& tab) {
    return isNew(kind, tab) || (kind.isLit && kind.isLit(tab.activity));
}

/// An entry without a tab lights nothing: the player couldn't put its mark out.
bool isAnyLit(const Kind& kind) {
    return std::ranges::any_of(tabsOf(kind), [&](const GmTab& tab) { return isLit(kind, tab); });
}

}  // namespace

// Tabs are the same by kind and ActId, whatever else in the record has changed, so a tab kept from
// earlier is found again after an update. Without an ActId the entries of a kind all count as one
// tab, except notices, which are compared whole: a reworded notice is a new one and can light up
// again.
bool GmTab::operator==(const GmTab& other) const {
    if (kind != other.kind || activity.has("ActId") != other.activity.has("ActId")) return false;
    if (!activity.has("ActId")) return kind != "Notice" || activity == other.activity;
    return gmActId(activity) == gmActId(other.activity);
}

std::vector<GmTab> qyGmActivityHandler::getTabs() const {
    std::vector<GmTab> all;
    for (const Kind& kind : kKinds) std::ranges::move(tabsOf(kind), std::back_inserter(all));
    return all;
}

bool qyGmActivityHandler::hasTab(std::string_view kind) const { return !tabsOf(kindNamed(kind)).empty(); }

int qyGmActivityHandler::getFirstTab(std::string_view name) const {
    if (!gmActivities(name).isTable()) return 0;
    // Places count from 1, and 0 means there is none. With two tabs, none and one in the three
    // kinds before it, a kind starts at 1 + 2 + 0 + 1 = 4.
    std::size_t tab = 1;
    for (const Kind& kind : kKinds) {
        if (kind.name == name) return static_cast<int>(tab);
        tab += tabsOf(kind).size();
    }
    return 0;
}

Value qyGmActivityHandler::getActivity(const GmTab& tab) const {
    // Looks among all entries, not just those with a tab, so an activity that has stopped being
    // shown is still found; one that the server no longer tells of gives an empty Value.
    const auto entries = entriesOf(kindNamed(tab.kind));
    const auto same =
        std::ranges::find_if(entries, [&](const Value& entry) { return GmTab{tab.kind, entry} == tab; });
    return same == entries.end() ? Value() : *same;
}

void qyGmActivityHandler::setOpened(const GmTab& tab) {
    const Kind& kind = kindNamed(tab.kind);
    if (kind.isNews && !std::ranges::count(openedNews, tab)) openedNews.push_back(tab);
    if (kind.mark != EGmActivityType{})
        g_Self->kSetHandler->setGmFirstRedType(kind.mark, gmActId(tab.activity));
}

bool qyGmActivityHandler::hasTabGift(const GmTab& tab) const {
    const Kind& kind = kindNamed(tab.kind);
    if (kind.sharesItsLight) return isAnyLit(kind);
    // The tab may hold an old record, so the test runs on what the server tells now; a tab whose
    // entry is gone isn't lit.
    const Value now = getActivity(tab);
    return now.isTable() && isLit(kind, {tab.kind, now});
}

std::optional<double> qyGmActivityHandler::tabGiftEndsIn(const GmTab& tab) const {
    const Kind& kind = kindNamed(tab.kind);
    const Value now = getActivity(tab);
    // Only the kind's own test counts here: a tab that is lit just for being new has no end to
    // tell.
    if (!now.isTable() || !kind.isLit || !kind.isLit(now)) return std::nullopt;
    const GmBaseInfo times = gmBaseInfo(now);
    // While the activity runs its gift ends with it, afterwards with the showing. Without a
    // positive end the result is the largest double, which sorts behind every real end when times
    // are compared.
    const std::int64_t end = isRunning(now) ? times.ActEndTm : times.ShowEndTm;
    return end > 0 ? secondsUntil(end) : std::numeric_limits<double>::max();
}

bool qyGmActivityHandler::hasTabGift(std::string_view name) const { return isAnyLit(kindNamed(name)); }

int qyGmActivityHandler::hasGmActivityGift() const {
    // Counts tabs, not kinds, and by their own tests alone: two RechargeSum tabs with an award and
    // an unopened Notice give 2. Unlike in hasTabGift, a tab doesn't count for light that its kind
    // shares.
    int lit = 0;
    for (const Kind& kind : kKinds)
        if (kind.isLit)
            lit += static_cast<int>(std::ranges::count_if(tabsOf(kind), kind.isLit, &GmTab::activity));
    return lit;
}
