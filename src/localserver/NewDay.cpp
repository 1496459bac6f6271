#include "localserver/NewDay.h"

#include "base/util/Durations.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/mail/Mailbox.h"

namespace {

struct Refreshed {
    std::int64_t Day = 0;
};
BOOST_DESCRIBE_STRUCT(Refreshed, (), (Day))

const Note<Refreshed> kRefreshed{"DailyRefresh"};

void mailWhatIsLeft(Role& role) {
    std::vector<Award> left;
    OnDayOver::run(role, left);
    if (!left.empty()) sendMail(role, kMailOfLeftAwards, left);
}

template <class Moment>
bool startOnce(Role& role, std::int64_t& last, std::int64_t today) {
    if (last >= today) return false;
    last = today;
    Moment::run(role);
    return true;
}

}  // namespace

std::int64_t dayOfRefresh() {
    constexpr int kFirstHour = 5;
    return (serverTime() + (kServerTimeZone - kFirstHour) * kHour) / kSecondsADay;
}

int boughtFightsLeft(int left, int freeADay, int boughtToday) {
    return std::max(std::min(boughtToday, left), left - freeADay);
}

bool startDay(Role& role) {
    if (role.notes.Day > 0 && role.notes.Day < serverDay()) mailWhatIsLeft(role);
    const bool isNewDay = startOnce<OnNewDay>(role, role.notes.Day, serverDay());
    return startOnce<OnDailyRefresh>(role, kRefreshed.of(role).Day, dayOfRefresh()) || isNewDay;
}
