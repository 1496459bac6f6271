#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/Served.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "tables/common/ClaimState.h"
#include "tables/hero/qyHeroTable.h"

// Ten kinds of operators' activities count what the player does and give an award at each step.
namespace {

struct StepKind {
    MSG_ID claim;
    std::string_view name;
    /// Its list of steps, and the member that says where a step lies.
    std::string_view steps, step;
    /// Where it keeps what it has counted; empty where one deed alone must reach a step.
    std::string_view total;
    bool isDaily = false;
    /// None for what isn't a deed.
    Deed deed{};
};

using enum MSG_ID;
const StepKind kKinds[] = {
    {WS_ActivityGm_RechargeDaily_Req, "RechargeDaily", "DayList", "Day", "Count"},
    {WS_ActivityGm_RechargeDailySum_Req, "RechargeDailySum", "RechargeList", "Diamond", "Count", true,
     Deed::Recharge},
    {WS_ActivityGm_RechargeDailySingle_Req, "RechargeDailySingle", "RechargeList", "Diamond", "", true,
     Deed::Recharge},
    {WS_ActivityGm_RechargeSingle_Req, "RechargeSingle", "RechargeList", "Diamond", "", false,
     Deed::Recharge},
    {WS_ActivityGm_RechargeSum_Req, "RechargeSum", "RechargeList", "Diamond", "Count", false, Deed::Recharge},
    {WS_ActivityGm_ConsumSum_Req, "ConsumSum", "ConsumList", "Diamond", "Count", false, Deed::SpendDiamonds},
    {WS_ActivityGm_ConsumDailySum_Req, "ConsumDailySum", "ConsumList", "Diamond", "Count", true,
     Deed::SpendDiamonds},
    {WS_ActivityGm_LoginDailySum_Req, "LoginDailySum", "DayList", "Day", "Count", false, Deed::StartDay},
    {WS_ActivityGm_GetBarDrawGift_Req, "BarDrawGift", "DrawList", "Count", "TotalCount", false,
     Deed::DrawInTavern},
    {WS_ActivityGm_GetCollectHeroGift_Req, "CollectHeroGift", "CollectList", "Count", "TotalCount"},
};

const StepKind& kindOf(std::string_view name) { return *std::ranges::find(kKinds, name, &StepKind::name); }

// --- progress -------------------------------------------------------------------------------------------

int add(Value& activity, std::string_view member, int count) {
    const int total = activity[member].integer() + count;
    activity.set(member, total);
    return total;
}

/// Answers whether a step has been reached by this.
bool count(Value& activity, const StepKind& kind, int more) {
    const int reached = kind.total.empty() ? more : add(activity, kind.total, more);
    bool isNew = false;
    for (Value& step : activity.member(kind.steps).changeItems()) {
        if (step["State"].integer() != 0 || step[kind.step].integer() > reached) continue;
        step.set("State", ClaimState::Waiting);
        isNew = true;
    }
    return isNew;
}

/// What players also do with the activities' window open, where they see its totals grow.
bool isDoneBesides(Deed deed) { return deed == Deed::Recharge || deed == Deed::SpendDiamonds; }

void countDeed(Role& role, Deed deed, int more) {
    for (const StepKind& kind : kKinds) {
        if (kind.deed != deed) continue;
        changeRunning(role, kind.name,
                      [&](Value& activity) { return count(activity, kind, more) || isDoneBesides(deed); });
    }
}

/// A day counts as soon as enough has been recharged on it.
void rechargeToday(Value& activity, int diamonds) {
    const int before = activity["Diamond"].integer(), need = activity["NeedDiamond"].integer();
    const int now = add(activity, "Diamond", diamonds);
    if (before < need && now >= need) count(activity, kindOf("RechargeDaily"), 1);
}

void countRechargeDay(Role& role, Deed deed, int diamonds) {
    if (deed != Deed::Recharge) return;
    changeRunning(role, "RechargeDaily",
                  [&](Value& activity) { return rechargeToday(activity, diamonds), true; });
}

/// An activity that has ended since the order was accepted counts it for its last day.
void countLateOrder(Role& role, Purchase& purchase) {
    const int diamonds = rechargeFor(purchase.goods);
    const auto countIn = [&](std::string_view kind, const auto& counted) {
        changeOrdered(role, kind, purchase.orderedTm, [&](Value& activity) {
            if (!isRunning(activity)) counted(activity);
        });
    };
    for (const StepKind& kind : kKinds) {
        if (kind.deed == Deed::Recharge)
            countIn(kind.name, [&](Value& activity) { count(activity, kind, diamonds); });
    }
    countIn("RechargeDaily", [&](Value& activity) { rechargeToday(activity, diamonds); });
}

void countNewHeroes(const Role& before, Role& role, const Value&) {
    if (role.game.HeroList.size() <= before.game.HeroList.size()) return;
    changeRunning(role, "CollectHeroGift", [&](Value& activity) {
        const auto isNewAndGood = [&](const HeroEntry& hero) {
            return !before.game.HeroList.find(hero.id()) &&
                   g_HeroTable.getHeroRarity(hero.id()) >= activity["Rarity"].integer();
        };
        const auto found = std::ranges::count_if(role.game.HeroList, isNewAndGood);
        count(activity, kindOf("CollectHeroGift"), static_cast<int>(found));
        return found > 0;
    });
}

/// Of the day's deeds.
void collectLeft(Role& role, std::vector<Award>& left) {
    for (const StepKind& kind : kKinds) {
        if (!kind.isDaily) continue;
        changeAll(role, kind.name, [&](Value& activity) { takeWaiting(activity.member(kind.steps), left); });
    }
}

void startAnew(Role& role) {
    changeRunning(role, "RechargeDaily", [](Value& activity) { return activity.set("Diamond", 0), false; });
    for (const StepKind& kind : kKinds) {
        if (!kind.isDaily) continue;
        changeRunning(role, kind.name, [&](Value& activity) {
            if (!kind.total.empty()) activity.set(kind.total, 0);
            for (Value& step : activity.member(kind.steps).changeItems())
                step.set("State", ClaimState::NotReached);
            return false;
        });
    }
}

const OnDeed deeds{countDeed};
const OnDeed rechargeDays{countRechargeDay};
const OnPurchase lateOrders{countLateOrder};
const OnServed heroes{countNewHeroes};
const OnDayOver mailed{collectLeft};
const OnNewDay freshDay{startAnew};

// --- awards ---------------------------------------------------------------------------------------------

Reply claim(const Request& request) {
    const StepKind& kind = *std::ranges::find(kKinds, request.id, &StepKind::claim);
    return changeActivity(request, kind.name, [&](Value& activity) {
        return claimRow(request.role,
                        rowWith(activity.member(kind.steps), kind.step, request.body[kind.step]));
    });
}

const bool areServed = [] {
    for (const StepKind& kind : kKinds) registerService(openingOf(kind.name), {kind.claim, claim});
    return true;
}();

}  // namespace
