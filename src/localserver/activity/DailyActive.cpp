#include "localserver/Calendar.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/task/activenessToday.h"

// An award for every day on which the player did enough of the day's chores.
namespace {

Reply claim(const Request& request) {
    return changeActivity(request, "DailyActive", [&](Value& activity) -> std::optional<EErrorCode> {
        if (activity["State"].truth()) return EErrorCode::AwardTaken;
        if (activenessToday(request.role) < kFullActiveness) return EErrorCode::TaskNotDone;
        activity.set("State", 1);
        giveAwards(request.role, readAwards(activity["AwardList"]));
        return std::nullopt;
    });
}

/// Also on the activity's last day.
bool ranOnLastDay(const Role& role, const Value& activity) {
    const std::int64_t begin = startOfDay(role.notes.Day);
    const auto times = readAs<GmBaseInfo>(activity["GmBaseInfo"]);
    return times.ActStartTm < startOfToday() && begin < times.ActEndTm;
}

const OnDayOver mailed{[](Role& role, std::vector<Award>& left) {
                           if (activenessToday(role) < kFullActiveness) return;
                           changeAll(role, "DailyActive", [&](Value& activity) {
                               if (activity["State"].truth() || !ranOnLastDay(role, activity)) return;
                               activity.set("State", 1);
                               std::ranges::copy(readAwards(activity["AwardList"]), std::back_inserter(left));
                           });
                       },
                       Turn::Last};

void offerAgain(Role& role) {
    changeRunning(role, "DailyActive", [](Value& activity) { return activity.set("State", 0), false; });
}

const OnNewDay freshAward{offerAgain};
const RegisterServices<"ActivityGm.DailyActive"> services{{MSG_ID::WS_ActivityGm_DailyActive_Req, claim}};

}  // namespace
