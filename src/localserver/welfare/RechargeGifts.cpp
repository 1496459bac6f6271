/*
 * Adds up the player's recharges and pays two kinds of award from one record. The daily award
 * depends on a flag that a new day clears, while the steps depend on the running total and on
 * TargetAward, the highest step taken so far. Recharges reach the total through the deed handler,
 * and the claims store the record that they answer with.
 */
#include "localserver/Claims.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareSettings.h"
#include "tables/welfare/qyActRechargeTotalTable.h"

// A small award every day, and greater ones for all the diamonds that the player has ever bought.
namespace {

const StandingActivity<RechargeTotal> kTotal{"RechargeTotal"};

// Gets other deeds too and leaves the record alone for them.
void count(Role& role, const Done& done) {
    if (done.deed != Deed::Recharge) return;
    RechargeTotal total = kTotal.of(role);
    total.RechargeCount += done.count;
    kTotal.keep(role, total);
}

Reply claimDaily(const Request& request) {
    RechargeTotal total = kTotal.of(request.role);
    if (total.DailyAwardState != 0) return EErrorCode::AwardTaken;
    total.DailyAwardState = 1;
    giveAwards(request.role, kActCommon.rechargeTotal.dailyAward);
    return kTotal.keep(request.role, total);
}

/// Takes the steps below along, which count as taken from then on.
Reply claimTarget(const Request& request) {
    RechargeTotal total = kTotal.of(request.role);
    const auto* wanted = g_ActRechargeTotalTable.getRecord(request.body["Target"].integer());
    if (!wanted) return EErrorCode::NotOffered;
    // Refuses before anything is given, so the loop below runs just for a step that stateOf lets
    // the player claim.
    if (const auto refusal = refusalOf(total.stateOf(wanted->target))) return *refusal;
    for (const qyActRechargeTotalRecord& step : g_ActRechargeTotalTable.records()) {
        // With steps at 100, 300 and 500 and TargetAward at 100, claiming 500 gives the awards of
        // 300 and 500. The lower bound keeps the step at 100 from being paid twice.
        if (step.target > total.TargetAward && step.target <= wanted->target)
            giveAwards(request.role, step.awardList);
    }
    total.TargetAward = wanted->target;
    return kTotal.keep(request.role, total);
}

const OnDeed counted{count};
// Clears the daily flag alone: the total and the steps taken carry over from day to day.
const OnNewDay offered{[](Role& role) {
    RechargeTotal total = kTotal.of(role);
    total.DailyAwardState = 0;
    kTotal.keep(role, total);
}};
const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_RechargeTotalDaily_Req, claimDaily},
    {MSG_ID::WS_ActivityAct_RechargeTotalTarget_Req, claimTarget},
};

}  // namespace
