#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/GmGifts.h"
#include "tables/common/addAward.h"

// A gift for each word spoken through a horn, so many a day.
namespace {

void earn(Role& role, const Done& done) {
    if (done.deed != Deed::SpeakWithHorn) return;
    changeRunning(role, [&](ChatHornGift& horn) {
        if (deedsToday(role, done.deed) > horn.Limit) return false;
        ++horn.TotalCount;
        return true;
    });
}

/// The request says how many were taken before, so that one that comes twice is paid once.
Reply take(const Request& request) {
    return changeShownActivity(request, [&](ChatHornGift& horn) -> std::optional<EErrorCode> {
        if (request.body["Count"].integer() != horn.AwardCount) return EErrorCode::AwardTaken;
        if (horn.waiting() <= 0) return EErrorCode::TaskNotDone;
        ++horn.AwardCount;
        giveAwards(request.role, horn.AwardList);
        return std::nullopt;
    });
}

/// Beside a day's limit stand that day's gifts, and those that still wait.
void countAnew(Role& role) {
    changeAll(role, [](ChatHornGift& horn) { horn.TotalCount -= std::exchange(horn.AwardCount, 0); });
}

const OnDeed spoken{earn};
const OnNewDay counted{countAnew};
const auto mailed = whenOver<ChatHornGift>([](Role&, ChatHornGift& horn, std::vector<Award>& left) {
    if (horn.waiting() > 0)
        std::ranges::copy(timesOver(horn.AwardList, horn.waiting()), std::back_inserter(left));
    horn.AwardCount = horn.TotalCount;
});
const RegisterActivity<ChatHornGift> services{{MSG_ID::WS_ActivityGm_GetChatHornGift_Req, take}};

}  // namespace
