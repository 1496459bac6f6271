#include "localserver/NewDay.h"

#include "localserver/Calendar.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Note.h"
#include "localserver/mail/Mailbox.h"

namespace {

struct Refreshed {
    std::int64_t Day = 0;
};
BOOST_DESCRIBE_STRUCT(Refreshed, (), (Day))

const Note<Refreshed> kRefreshed{"DailyRefresh"};

/// A day that is still to come was seen by a clock that was wrong: the next one begins as usual.
template <class Moment>
bool startOnce(Role& role, std::int64_t& last, std::int64_t today) {
    last = std::min(last, today);
    if (last == today) return false;
    last = today;
    Moment::run(role);
    return true;
}

}  // namespace

std::int64_t dayOfRefresh() { return kCalendar.dayOf(serverTime() - kRefreshTime); }

int boughtFightsLeft(int left, int freeADay, int boughtToday) {
    return std::max(std::min(boughtToday, left), left - freeADay);
}

bool startDay(Role& role) {
    if (role.notes.Day > 0 && role.notes.Day < serverDay()) OnDayOver::run(role);
    const bool isNewDay = startOnce<OnNewDay>(role, role.notes.Day, serverDay());
    return startOnce<OnDailyRefresh>(role, kRefreshed.of(role).Day, dayOfRefresh()) || isNewDay;
}
