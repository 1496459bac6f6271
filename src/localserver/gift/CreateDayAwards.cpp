/*
 * Offers awards for day 15 and day 30 of a role's life, open until day 45 is over. Both the
 * new-day hook and the answers go through tell, which rebuilds the whole record from the table and
 * the creation time and carries over which days were taken. That record is the memory of claims:
 * isTaken reads it and tell writes it. Once the period is over, the day-over hook hands out what
 * was reached and left unclaimed.
 */
#include "base/data/entryWith.h"
#include "localserver/Calendar.h"
#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"

// Awards for who still plays on the fifteenth and the thirtieth day.
namespace {

using enum ECommonAwardType;

struct Jubilee {
    int day;
    std::vector<Award> awards;
};
const std::vector<Jubilee> kJubilees = {
    {15, {{HeroFrag, 2014, 20}, {Diamond, 0, 500}, {Item, 2040501, 20}, {Gold, 0, 500000}}},
    {30, {{HeroFrag, 2014, 50}, {Diamond, 0, 1000}, {Item, 2040501, 50}, {Gold, 0, 1000000}}},
};
constexpr int kLastDay = 45;

const StandingActivity<CreateDayAward> kAwards{"CreateDayAward"};

std::int64_t startOf(const Role& role, int day) {
    return startOfDaySince(role.game["CreateTime"].whole(), day);
}

// A day without an entry in the record counts as not taken.
bool isTaken(const Role& role, int day) {
    const CreateDayAward told = kAwards.of(role);
    const auto* known = entryWith(told.DayList, &CreateDayAward::Day::Day, day);
    return known && known->isTaken();
}

// A day passed as takenNow is marked as taken in the same pass. The default 0 matches no jubilee,
// so a plain call just refreshes the states.
Value tell(Role& role, int takenNow = 0) {
    CreateDayAward all;
    for (const auto& [day, awards] : kJubilees) {
        const bool taken = day == takenNow || isTaken(role, day);
        const std::int64_t start = startOf(role, day);
        all.DayList.push_back({day, start, claimState(serverTime() >= start, taken), awards});
    }
    // The start of day 46 is the end of day 45, so the last day counts in full.
    const std::int64_t end = startOf(role, kLastDay + 1);
    all.ActLeftTm = serverTime() < end ? end : 0;
    return kAwards.keep(role, all);
}

/// Whoever has played on that day and taken nothing until the end.
const OnDayOver mailed{"createDays", [](Role& role, std::vector<Award>& left) {
                           const std::int64_t end = startOf(role, kLastDay + 1);
                           // Goes on only if the clock has reached the end while the day noted for
                           // the role began before it. A role whose noted day is already past the
                           // end gets nothing more.
                           if (serverTime() < end || startOfDay(role.notes.Day) >= end) return;
                           for (const auto& [day, awards] : kJubilees) {
                               // If the noted day is the one before a jubilee, the day after it
                               // starts exactly when the jubilee does, and the comparison skips
                               // it.
                               if (isTaken(role, day) || startOfDay(role.notes.Day + 1) <= startOf(role, day))
                                   continue;
                               std::ranges::copy(awards, std::back_inserter(left));
                               tell(role, day);
                           }
                       }};
const OnNewDay told{[](Role& role) { tell(role); }};

Reply show(const Request& request) { return tell(request.role)["CreateDayAward"]; }

Reply claim(const Request& request) {
    Role& role = request.role;
    const auto jubilee = std::ranges::find(kJubilees, request.body["Day"].integer(), &Jubilee::day);
    if (jubilee == kJubilees.end()) return EErrorCode::NotOffered;
    // The end needs its own check, since claimState is told about the start of the day but not
    // about the end of the period.
    if (serverTime() >= startOf(role, kLastDay + 1)) return EErrorCode::ActivityOver;
    const bool isReached = serverTime() >= startOf(role, jubilee->day);
    if (const auto refusal = refusalOf(claimState(isReached, isTaken(role, jubilee->day)))) return *refusal;
    giveAwards(role, jubilee->awards);
    return tell(role, jubilee->day);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_ActivityAct_GetCreateDayAward_Req, show},
    {MSG_ID::WS_ActivityAct_CreateDayAward_Req, claim},
};

}  // namespace
