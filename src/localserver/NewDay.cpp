#include "localserver/NewDay.h"

#include "localserver/Calendar.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Note.h"
#include "localserver/SetBack.h"
#include "localserver/mail/Mailbox.h"

namespace {

/// When the latest days began for a player.
using Beginnings = std::vector<std::int64_t>;

struct Refreshed {
    std::int64_t Day = 0;
    Beginnings Days, Refreshes;
};
BOOST_DESCRIBE_STRUCT(Refreshed, (), (Day, Days, Refreshes))

const Note<Refreshed> kRefreshed{"DailyRefresh"};

/// To the second would save a player who only looks on all the time.
constexpr std::int64_t kExact = 10 * kMinute;

/// Those at moments that are still to come were seen by a clock that was wrong: the days begin as usual.
void forgetWrongDays(std::int64_t& last, Beginnings& beginnings, std::int64_t hour) {
    if (std::erase_if(beginnings, [](std::int64_t moment) { return moment > serverTime(); }) > 0)
        last = beginnings.empty() ? 0 : kCalendar.dayOf(beginnings.back() - hour);
}

void noteBeginning(Beginnings& beginnings) {
    constexpr std::size_t kKept = 8;
    if (beginnings.size() == kKept) beginnings.erase(beginnings.begin());
    beginnings.push_back(serverTime());
}

void setBack(Role& role) {
    Refreshed& refreshed = kRefreshed.of(role);
    forgetWrongDays(role.notes.Day, refreshed.Days, 0);
    forgetWrongDays(refreshed.Day, refreshed.Refreshes, kRefreshTime);
    OnSetBack::run(role);
    noteSeen(role);
}

/// A day that is still to come is none that the player has seen.
template <class Moment>
bool startOnce(Role& role, std::int64_t& last, std::int64_t today, Beginnings Refreshed::* beginnings) {
    last = std::min(last, today);
    if (last == today) return false;
    last = today;
    noteBeginning(kRefreshed.of(role).*beginnings);
    Moment::run(role);
    return true;
}

}  // namespace

std::int64_t dayOfRefresh() { return kCalendar.dayOf(serverTime() - kRefreshTime); }

int boughtFightsLeft(int left, int freeADay, int boughtToday) {
    return std::max(std::min(boughtToday, left), left - freeADay);
}

const Note<std::int64_t> kLastSeen{"LastSeen"};

void noteSeen(Role& role) { kLastSeen.of(role) = serverTime() / kExact * kExact; }

bool startDay(Role& role) {
    const bool isSetBack = kLastSeen.of(std::as_const(role)) > serverTime();
    if (isSetBack) setBack(role);
    if (role.notes.Day > 0 && role.notes.Day < serverDay()) OnDayOver::run(role);
    const bool isNewDay = startOnce<OnNewDay>(role, role.notes.Day, serverDay(), &Refreshed::Days);
    return startOnce<OnDailyRefresh>(role, kRefreshed.of(role).Day, dayOfRefresh(), &Refreshed::Refreshes) ||
           isNewDay || isSetBack;
}
