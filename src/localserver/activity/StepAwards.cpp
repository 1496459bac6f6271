/*
 * Counts deeds into the operators' activities and marks each step whose goal is met as Waiting, to
 * be claimed by one service for all kinds. A table ties every kind to its message, its deed and
 * the members of GmSteps that hold its total and steps, so the same code serves them all through
 * member pointers. Recharges take their own way because an order may arrive after its day is over.
 * Daily kinds hand out what waits at the end of the day and begin again, and countSoFar catches up
 * whenever the operators' version of an activity is offered.
 */
#include "base/data/entryWith.h"
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/vip/Recharges.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmSteps.h"
#include "tables/hero/qyHeroTable.h"

// Ten kinds of operators' activities count what the player does and give an award at each step.
namespace {

struct StepKind {
    MessageId claim;
    std::string_view name;
    bool isDaily = false;
    /// None for what isn't a deed.
    Deed deed{};
    // Found by the name, so it must stay declared after it: members are initialised in the order
    // of their declaration.
    const GmStepKind& counts = gmStepKind(name);
};

using namespace MSG_ID;
// RechargeDaily and CollectHeroGift have no deed, as countRecharge and countNewHeroes look after
// them by name. RechargeDaily and LoginDailySum aren't daily here, because they add up days and
// mustn't begin again each morning.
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
    // Kinds with a total add to it: 80 and 30 more reach a step of 100. Kinds without one compare
    // a single deed, so 30 reaches only steps up to 30. With 0 more, the steps are just checked
    // again.
    const int reached = kind.total ? activity.*kind.total += more : more;
    bool isNew = false;
    for (GmSteps::Step& step : activity.*kind.steps) {
        // Steps that wait or are taken are passed over, so none is awarded twice.
        if (step.State != ClaimState::NotReached || step.*kind.step > reached) continue;
        step.State = ClaimState::Waiting;
        isNew = true;
    }
    return isNew;
}

/// Where nothing is needed, any recharge is enough.
bool isRechargeDay(const GmSteps& activity, std::int64_t diamonds) {
    return diamonds >= std::max(activity.NeedDiamond, 1);
}

/// A day counts as soon as enough has been recharged on it, and once, whatever is asked for later.
void countRechargeDay(GmSteps& activity, std::int64_t day, std::int64_t diamonds) {
    // The day is kept in CountedDays, so a second order on it, or a changed NeedDiamond, can't
    // count it again.
    if (!isRechargeDay(activity, diamonds) || std::ranges::count(activity.CountedDays, day) > 0) return;
    activity.CountedDays.push_back(day);
    count(activity, gmStepKind("RechargeDaily"), 1);
}

void countNow(Role& role, const Done& done) {
    for (const StepKind& kind : kKinds) {
        if (kind.deed != done.deed) continue;
        changeRunning(role, kind.name,
                      [&](GmSteps& activity) { return count(activity, kind.counts, done.count); });
    }
}

/// The steps that a day, which is over, has reached only by this.
void payStepsOf(const RechargeDay& day, int diamonds, const GmStepKind& kind, const GmSteps& activity,
                std::vector<Award>& left) {
    // `day` must not contain this order yet. With 50 recharged before and 60 now, the total goes
    // from 50 to 110: a step of 100 is paid, one of 50 was reached earlier. Without a total the
    // greatest single recharge takes the place of the sum.
    const std::int64_t before = kind.total ? day.Diamonds : day.Greatest;
    const std::int64_t reached = kind.total ? before + diamonds : diamonds;
    for (const GmSteps::Step& step : activity.*kind.steps) {
        if (step.*kind.step > before && step.*kind.step <= reached)
            std::ranges::copy(step.AwardList, std::back_inserter(left));
    }
}

/// An order counts for the day on which it was accepted, whatever has ended or begun since.
void countRecharge(Role& role, const Done& done) {
    const RechargeDay day = rechargedOn(role, done.day());
    std::vector<Award> left;
    for (const StepKind& kind : kKinds) {
        if (kind.deed != Deed::Recharge) continue;
        changeOrdered(role, kind.name, done.doneTm, [&](GmSteps& activity) {
            // The daily steps now belong to another day, so a late order leaves them alone and its
            // awards are gathered for the mail.
            if (kind.isDaily && done.isLate())
                payStepsOf(day, done.count, kind.counts, activity, left);
            else
                count(activity, kind.counts, done.count);
        });
    }
    changeOrdered(role, "RechargeDaily", done.doneTm, [&](GmSteps& activity) {
        // Diamond is the sum of the current day only. A late order is judged by its own day's sum
        // instead.
        if (!done.isLate()) activity.Diamond += done.count;
        countRechargeDay(activity, done.day(), done.isLate() ? day.Diamonds + done.count : activity.Diamond);
    });
    mailWhatIsLeft(role, leftFrom("activity"), left);
}

void countNewHeroes(const Role& before, Role& role, const Value&) {
    // Called with the role as it was before and after a service, so this ends early unless the
    // list of heroes has grown.
    if (role.game.HeroList.size() <= before.game.HeroList.size()) return;
    changeRunning(role, "CollectHeroGift", [&](GmSteps& activity) {
        const auto isNewAndGood = [&](const HeroEntry& hero) {
            return !before.game.HeroList.find(hero.id()) &&
                   g_HeroTable.getHeroRarity(hero.id()) >= activity.Rarity;
        };
        const auto found = std::ranges::count_if(role.game.HeroList, isNewAndGood);
        count(activity, gmStepKind("CollectHeroGift"), static_cast<int>(found));
        // True whenever the count has moved, even if no step was reached.
        return found > 0;
    });
}

/// Of the day's deeds.
void collectLeft(Role& role, std::vector<Award>& left) {
    // Must run before startAnew, which sets these steps back and would lose what still waits.
    for (const StepKind& kind : kKinds) {
        if (!kind.isDaily) continue;
        changeAll(role, kind.name,
                  [&](GmSteps& activity) { takeWaiting(activity.*kind.counts.steps, left); });
    }
}

void startAnew(Role& role) {
    // Only the day's sum is cleared; the days counted so far stay.
    changeRunning(role, "RechargeDaily", [](GmSteps& activity) { return activity.Diamond = 0, false; });
    for (const StepKind& kind : kKinds) {
        if (!kind.isDaily) continue;
        changeRunning(role, kind.name, [&](GmSteps& activity) {
            if (kind.counts.total) activity.*kind.counts.total = 0;
            // Taken steps open again as well, and the count of 0 below makes steps that ask for
            // nothing wait at once.
            for (GmSteps::Step& step : activity.*kind.counts.steps) step.State = ClaimState::NotReached;
            return count(activity, kind.counts, 0);
        });
    }
}

/// Earlier versions didn't keep which days had counted.
void noteCountedDays(const Role& role, GmSteps& activity, const Value& before) {
    // With a Count of 0 there are no days to find, and where the list exists it is already right.
    if (before["Count"].integer() == 0 || before.has("CountedDays")) return;
    // Only the list is filled in, as these days are in Count already. They are judged by the
    // NeedDiamond of the earlier state, under which they were counted.
    for (std::int64_t day = serverDay() - kDaysForPayment; day <= serverDay(); ++day)
        if (isRechargeDay(readAs<GmSteps>(before), rechargedOn(role, day).Diamonds))
            activity.CountedDays.push_back(day);
}

/// The last day may count only now that less is asked for. What runs again has missed some.
void goOnWithRechargeDay(const Role& role, GmSteps& activity) {
    const RechargeDay last = rechargedOn(role, lastRechargeDay(role));
    // Diamond may stem from an older day than the last recharge, so it can't be more than that day
    // brought. If it is less, the activity missed a part, which stays uncounted.
    activity.Diamond = static_cast<int>(std::min<std::int64_t>(activity.Diamond, last.Diamonds));
    countRechargeDay(activity, last.Day, activity.Diamond);
    // If 60 were recharged yesterday and the need falls from 100 to 50, yesterday counts now, and
    // today begins at 0.
    if (last.Day < serverDay()) activity.Diamond = 0;
}

/// What the operators ask for may have been reached before they did: nothing at all, or less than yesterday.
/// Today's sign-in counts for what they have added since.
void countSoFar(const Role& role, const StepKind& kind, GmSteps& activity, const Value& before) {
    // Comes before the recharge day is counted again, which needs the list to see that a day is
    // already in it. It is done even while the activity isn't running.
    if (kind.name == "RechargeDaily") noteCountedDays(role, activity, before);
    if (!activity.GmBaseInfo.isRunningAt(serverTime())) return;
    if (kind.name == "RechargeDaily") goOnWithRechargeDay(role, activity);
    // The day's start came before the activity did, so it is made up for once, while Count is
    // still 0.
    const bool isUncounted =
        kind.deed == Deed::StartDay && activity.Count == 0 && deedsToday(role, Deed::StartDay) > 0;
    count(activity, kind.counts, isUncounted ? 1 : 0);
}

// Early, because countRecharge adds the order to what rechargedOn tells and would count it twice
// if it were already in there.
const OnDeed counted{[](Role& role, const Done& done) {
                         done.deed == Deed::Recharge ? countRecharge(role, done) : countNow(role, done);
                     },
                     Turn::Early};
const OnServed heroes{countNewHeroes};
const OnDayOver mailed{"activity", collectLeft};
const OnNewDay freshDay{startAnew};

// --- awards ---------------------------------------------------------------------------------------------

Reply claim(const Request& request) {
    // Always found, since this service is registered only for the messages in the table.
    const StepKind& kind = *std::ranges::find(kKinds, request.id, &StepKind::claim);
    // The request names its step by the same member as the kind's steps do, so reading it as a
    // Step lets one member pointer serve both.
    const auto asked = readAs<GmSteps::Step>(request.body);
    return changeShownActivity(request, kind.name, [&](GmSteps& activity) {
        const auto step = kind.counts.step;
        return claimRow(request.role, entryWith(activity.*kind.counts.steps, step, asked.*step));
    });
}

// The value itself doesn't matter: its initialisation registers the services at startup. The table
// is defined above in the same file and so is ready by then, and it lives as long as the program,
// so the callbacks may keep references to its rows.
const bool areServed = [] {
    for (const StepKind& kind : kKinds) {
        registerService(openingOf(kind.name), {kind.claim, claim});
        whenOffered<GmSteps>(kind.name, [&kind](const Role& role, GmSteps& activity, const Value& before) {
            countSoFar(role, kind, activity, before);
        });
    }
    return true;
}();

}  // namespace
