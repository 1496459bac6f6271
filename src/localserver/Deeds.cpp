/*
 * Keeps two sums for each deed in the player's notes, today's and all-time, and hands each report
 * with a count above 0 on to the hooks of OnDeed.
 */
#include "localserver/Deeds.h"

#include "localserver/NewDay.h"
#include "localserver/Note.h"
#include "localserver/entryOf.h"

namespace {

struct Tally {
    Deed Kind{};
    std::int64_t Today = 0;
    std::int64_t Ever = 0;
};
BOOST_DESCRIBE_STRUCT(Tally, (), (Kind, Today, Ever))

const Note<std::vector<Tally>> kTallies{"Deeds"};

// Returns a copy, with zeros for a deed never reported, so that asking adds no entry.
Tally tallyOf(const Role& role, Deed deed) {
    const auto& tallies = kTallies.of(role);
    const auto found = std::ranges::find(tallies, deed, &Tally::Kind);
    return found == tallies.end() ? Tally{} : *found;
}

void forgetYesterday(Role& role) {
    for (Tally& tally : kTallies.of(role)) tally.Today = 0;
}

// The sums are cleared before the other steps of a new day, so that StartDay, reported last,
// counts for the new day.
const OnNewDay cleanSlate{forgetYesterday, Turn::First};
const OnNewDay firstDeed{[](Role& role) { reportDeed(role, Deed::StartDay); }, Turn::Last};

}  // namespace

void reportDeed(Role& role, Deed deed, int count) { reportDeed(role, {deed, count}); }

void reportDeed(Role& role, const Done& done) {
    if (done.count <= 0) return;
    Tally& tally = entryOf(kTallies.of(role), &Tally::Kind, done.deed);
    // A late deed, such as a recharge ordered yesterday, raises only the all-time sum.
    if (!done.isLate()) tally.Today += done.count;
    tally.Ever += done.count;
    OnDeed::run(role, done);
}

std::int64_t deedsToday(const Role& role, Deed deed) { return tallyOf(role, deed).Today; }

std::int64_t deedsEver(const Role& role, Deed deed) { return tallyOf(role, deed).Ever; }
