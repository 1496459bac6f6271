#include "base/data/entryWith.h"
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/GmSteps.h"
#include "tables/hero/qyHeroTable.h"

// Ten kinds of operators' activities count what the player does and give an award at each step.
namespace {

struct StepKind {
    MSG_ID claim;
    std::string_view name;
    bool isDaily = false;
    /// None for what isn't a deed.
    Deed deed{};
    const GmStepKind& counts = gmStepKind(name);
};

using enum MSG_ID;
const StepKind kKinds[] = {
    {WS_ActivityGm_RechargeDaily_Req, "RechargeDaily"},
    {WS_ActivityGm_RechargeDailySum_Req, "RechargeDailySum", true, Deed::Recharge},
    {WS_ActivityGm_RechargeDailySingle_Req, "RechargeDailySingle", true, Deed::Recharge},
    {WS_ActivityGm_RechargeSingle_Req, "RechargeSingle", false, Deed::Recharge},
    {WS_ActivityGm_RechargeSum_Req, "RechargeSum", false, Deed::Recharge},
    {WS_ActivityGm_ConsumSum_Req, "ConsumSum", false, Deed::SpendDiamonds},
    {WS_ActivityGm_ConsumDailySum_Req, "ConsumDailySum", true, Deed::SpendDiamonds},
    {WS_ActivityGm_LoginDailySum_Req, "LoginDailySum", false, Deed::StartDay},
    {WS_ActivityGm_GetBarDrawGift_Req, "BarDrawGift", false, Deed::DrawInTavern},
    {WS_ActivityGm_GetCollectHeroGift_Req, "CollectHeroGift"},
};

// --- progress -------------------------------------------------------------------------------------------

/// Answers whether a step has been reached by this.
bool count(GmSteps& activity, const GmStepKind& kind, int more) {
    const int reached = kind.total ? activity.*kind.total += more : more;
    bool isNew = false;
    for (GmSteps::Step& step : activity.*kind.steps) {
        if (step.State != ClaimState::NotReached || step.*kind.step > reached) continue;
        step.State = ClaimState::Waiting;
        isNew = true;
    }
    return isNew;
}

/// What players also do with the activities' window open, where they see its totals grow.
bool isDoneBesides(Deed deed) { return deed == Deed::Recharge || deed == Deed::SpendDiamonds; }

void countDeed(Role& role, Deed deed, int more) {
    for (const StepKind& kind : kKinds) {
        if (kind.deed != deed) continue;
        changeRunning(role, kind.name, [&](GmSteps& activity) {
            return count(activity, kind.counts, more) || isDoneBesides(deed);
        });
    }
}

/// A day counts as soon as enough has been recharged on it.
void rechargeToday(GmSteps& activity, int diamonds) {
    const int before = std::exchange(activity.Diamond, activity.Diamond + diamonds);
    if (before < activity.NeedDiamond && activity.Diamond >= activity.NeedDiamond)
        count(activity, gmStepKind("RechargeDaily"), 1);
}

void countRechargeDay(Role& role, Deed deed, int diamonds) {
    if (deed != Deed::Recharge) return;
    changeRunning(role, "RechargeDaily",
                  [&](GmSteps& activity) { return rechargeToday(activity, diamonds), true; });
}

/// An activity that has ended since the order was accepted counts it for its last day.
void countLateOrder(Role& role, Purchase& purchase) {
    const int diamonds = rechargeFor(purchase.goods);
    const auto countIn = [&](std::string_view kind, const auto& counted) {
        changeOrdered(role, kind, purchase.orderedTm, [&](GmSteps& activity) {
            if (!activity.GmBaseInfo.isRunningAt(serverTime())) counted(activity);
        });
    };
    for (const StepKind& kind : kKinds) {
        if (kind.deed == Deed::Recharge)
            countIn(kind.name, [&](GmSteps& activity) { count(activity, kind.counts, diamonds); });
    }
    countIn("RechargeDaily", [&](GmSteps& activity) { rechargeToday(activity, diamonds); });
}

void countNewHeroes(const Role& before, Role& role, const Value&) {
    if (role.game.HeroList.size() <= before.game.HeroList.size()) return;
    changeRunning(role, "CollectHeroGift", [&](GmSteps& activity) {
        const auto isNewAndGood = [&](const HeroEntry& hero) {
            return !before.game.HeroList.find(hero.id()) &&
                   g_HeroTable.getHeroRarity(hero.id()) >= activity.Rarity;
        };
        const auto found = std::ranges::count_if(role.game.HeroList, isNewAndGood);
        count(activity, gmStepKind("CollectHeroGift"), static_cast<int>(found));
        return found > 0;
    });
}

/// Of the day's deeds.
void collectLeft(Role& role, std::vector<Award>& left) {
    for (const StepKind& kind : kKinds) {
        if (!kind.isDaily) continue;
        changeAll(role, kind.name,
                  [&](GmSteps& activity) { takeWaiting(activity.*kind.counts.steps, left); });
    }
}

void startAnew(Role& role) {
    changeRunning(role, "RechargeDaily", [](GmSteps& activity) { return activity.Diamond = 0, false; });
    for (const StepKind& kind : kKinds) {
        if (!kind.isDaily) continue;
        changeRunning(role, kind.name, [&](GmSteps& activity) {
            if (kind.counts.total) activity.*kind.counts.total = 0;
            for (GmSteps::Step& step : activity.*kind.counts.steps) step.State = ClaimState::NotReached;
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
    const auto asked = readAs<GmSteps::Step>(request.body);
    return changeActivity(request, kind.name, [&](GmSteps& activity) {
        const auto step = kind.counts.step;
        return claimRow(request.role, entryWith(activity.*kind.counts.steps, step, asked.*step));
    });
}

const bool areServed = [] {
    for (const StepKind& kind : kKinds) registerService(openingOf(kind.name), {kind.claim, claim});
    return true;
}();

}  // namespace
