/*
 * Pays an award once a day to players who reach full activeness. State is 0 while the day's award
 * is open and 1 once it is claimed or mailed. An award earned but not fetched is mailed when the
 * day is over, and the new day sets State back, which must happen after the mail has read it.
 */
#include "localserver/Calendar.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/task/activenessToday.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmGifts.h"

// An award for every day on which the player did enough of the day's chores.
namespace {

Reply claim(const Request& request) {
    return changeActivity(request, [&](DailyActive& activity) -> std::optional<EErrorCode> {
        if (activity.State != 0) return EErrorCode::AwardTaken;
        if (activenessToday(request.role) < kFullActiveness) return EErrorCode::TaskNotDone;
        activity.State = 1;
        giveAwards(request.role, activity.AwardList);
        return std::nullopt;
    });
}

/// Also on the activity's last day.
bool ranOnLastDay(const Role& role, const GmBaseInfo& times) {
    const std::int64_t begin = startOfDay(role.notes.Day);
    // An activity that ends with Tuesday's last second is over by Wednesday, but wasn't when
    // Tuesday began, so Tuesday's award is still mailed.
    return times.ActStartTm < startOfToday() && !times.isOverAt(begin);
}

const OnDayOver mailed{"dailyActive",
                       [](Role& role, std::vector<Award>& left) {
                           if (activenessToday(role) < kFullActiveness) return;
                           // changeRunning would pass over an activity that ended together with
                           // the day.
                           changeAll(role, [&](DailyActive& activity) {
                               if (activity.State != 0 || !ranOnLastDay(role, activity.GmBaseInfo)) return;
                               activity.State = 1;
                               std::ranges::copy(activity.AwardList, std::back_inserter(left));
                           });
                       },
                       Turn::Last};

void offerAgain(Role& role) {
    changeRunning(role, [](DailyActive& activity) { return activity.State = 0, false; });
}

const OnNewDay freshAward{offerAgain};
const RegisterActivity<DailyActive> services{{MSG_ID::WS_ActivityGm_DailyActive_Req, claim}};

}  // namespace
