#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/activity/GmActivities.h"
#include "tables/common/addAward.h"

// A gift for each word spoken through a horn, so many a day.
namespace {

void earn(Role& role, Deed deed, int) {
    if (deed != Deed::SpeakWithHorn) return;
    changeRunning(role, "ChatHornGift", [&](Value& activity) {
        if (deedsToday(role, deed) > activity["Limit"].whole()) return false;
        activity.set("TotalCount", activity["TotalCount"].integer() + 1);
        return true;
    });
}

/// The request says how many were taken before, so that one that comes twice is paid once.
Reply take(const Request& request) {
    return changeActivity(request, "ChatHornGift", [&](Value& activity) -> std::optional<EErrorCode> {
        const int taken = activity["AwardCount"].integer();
        if (request.body["Count"].integer() != taken) return EErrorCode::AwardTaken;
        if (taken >= activity["TotalCount"].integer()) return EErrorCode::TaskNotDone;
        activity.set("AwardCount", taken + 1);
        giveAwards(request.role, readAwards(activity["AwardList"]));
        return std::nullopt;
    });
}

const OnDeed spoken{earn};
const OnActivityOver mailed = whenOver("ChatHornGift", [](Role&, Value& activity, std::vector<Award>& left) {
    const int waiting = activity["TotalCount"].integer() - activity["AwardCount"].integer();
    activity.set("AwardCount", activity["TotalCount"]);
    if (waiting > 0)
        std::ranges::copy(timesOver(readAwards(activity["AwardList"]), waiting), std::back_inserter(left));
});
const RegisterServices<"ActivityGm.ChatHornGift"> services{{MSG_ID::WS_ActivityGm_GetChatHornGift_Req, take}};

}  // namespace
