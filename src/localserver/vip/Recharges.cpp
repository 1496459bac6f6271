/*
 * Keeps a sum and a greatest single amount for each day of recharging, fed by the `Recharge` deeds
 * that `deliver` reports. The readers search these entries and change nothing.
 */
#include "localserver/vip/Recharges.h"

#include "localserver/Deeds.h"
#include "localserver/Note.h"
#include "localserver/entryOf.h"

namespace {

const Note<std::vector<RechargeDay>> kDays{"Recharges"};

const OnDeed noted{[](Role& role, const Done& done) {
    if (done.deed != Deed::Recharge) return;
    RechargeDay& day = entryOf(kDays.of(role), &RechargeDay::Day, done.day());
    day.Diamonds += done.count;
    day.Greatest = std::max<std::int64_t>(day.Greatest, done.count);
}};

}  // namespace

RechargeDay rechargedOn(const Role& role, std::int64_t day) {
    const auto& days = kDays.of(role);
    const auto found = std::ranges::find(days, day, &RechargeDay::Day);
    // A day without an entry yields zeros under the day that was asked for.
    return found == days.end() ? RechargeDay{day} : *found;
}

std::int64_t lastRechargeDay(const Role& role) {
    std::int64_t last = 0;
    for (const RechargeDay& each : kDays.of(role)) last = std::max(last, each.Day);
    return last;
}

std::int64_t rechargedBy(const Role& role, std::int64_t day) {
    // Counts back from the total of all time: with 500 ever and 200 of it on later days, 300 had
    // been reached by the end of `day`.
    std::int64_t sum = deedsEver(role, Deed::Recharge);
    for (const RechargeDay& later : kDays.of(role)) {
        if (later.Day > day) sum -= later.Diamonds;
    }
    return sum;
}
