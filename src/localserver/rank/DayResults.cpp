/*
 * Remembers how a player stood in each ranking as runs of days with an unchanged result, and
 * rebuilds from them how people stood at the end of a given day. As a day ends keepResult extends
 * the newest run or begins another. The runs are shown to others as a page with today's standing
 * in front, and peopleAt reads these pages for the player and everybody else alike. The functions
 * rely on the runs of a ranking being ordered from newest to oldest. Sorting and finding a rank
 * are separate steps on the places that result.
 */
#include "localserver/rank/DayResults.h"

#include "localserver/NewDay.h"
#include "localserver/Note.h"

namespace {

/// So long the others may be away and still be ranked by the right day.
constexpr std::int64_t kDaysKept = 30;

/// The same at the end of all days from the first to the last.
struct DayResult {
    std::string What;
    // Both days are included.
    std::int64_t FirstDay = 0, LastDay = 0;
    double Value = 0;
    // When the value was reached; among equal values the earlier one ranks higher.
    std::int64_t Since = 0;
};
BOOST_DESCRIBE_STRUCT(DayResult, (), (What, FirstDay, LastDay, Value, Since))

/// The latest first.
const Note<std::vector<DayResult>> kResults{"DayResults"};

/// What a player shows of one ranking: how they stand, on which day that was, and how they stood before.
Value page(const Role& role, const std::string& what, Reached now) {
    // Who has neither a value nor a past shows nothing. With a past, a present 0 is still shown,
    // or the old value would seem to stand.
    if (now.Value <= 0 && !std::ranges::count(kResults.of(role), what, &DayResult::What)) return {};
    // The positions are first day, value, since and last day, and atEndOf reads them by index.
    // Today goes in front to keep the newest first.
    Value days = Value::list({Value::list({role.notes.Day, now.Value, now.Since, role.notes.Day})});
    for (const DayResult& past : kResults.of(role)) {
        if (past.What == what) days.push(Value::list({past.FirstDay, past.Value, past.Since, past.LastDay}));
    }
    return days;
}

/// Who hasn't been here since stands as they did.
Reached atEndOf(std::int64_t day, const Value& shown, std::int64_t firstDay) {
    for (const Value& result : shown.items()) {
        // Takes the newest run that had begun by then. With runs 12 to 12, 8 to 10 and 3 to 7, day
        // 11 finds 8 to 10. If firstDay is 11, that run ended too early and counts as nothing.
        if (result[0].whole() <= day)
            return result[3].whole() >= firstDay ? Reached{result[1].number(), result[2].whole()} : Reached{};
    }
    return {};
}

}  // namespace

DayResults::DayResults(std::string what, Reached (*now)(const Role&)) : what_(std::move(what)), now_(now) {
    // The steps capture copies and not the object itself, so they don't depend on its lifetime.
    // Turn::First notes the result before later steps of the day's end can change what is read.
    const OnDayOver noted{[what = what_, now](Role& role) { keepResult(role, what, now(role)); },
                          Turn::First};
    const OnShown shown{
        [what = what_, now](const Role& role, Value& pages) { showResult(role, what, now(role), pages); }};
}

std::vector<Place> DayResults::of(const Role& role, std::int64_t day, std::int64_t firstDay) const {
    // The player's own standing is read at this moment, as today's isn't kept yet.
    return peopleAt(day, role, what_, now_(role), firstDay);
}

void keepResult(Role& role, const std::string& what, Reached now) {
    std::vector<DayResult>& results = kResults.of(role);
    const std::int64_t day = role.notes.Day;
    // Clears old runs of all rankings, not just this one. On day 100 a run that ended on day 69
    // goes and one that ended on day 70 stays.
    std::erase_if(results, [=](const DayResult& old) { return old.LastDay < day - kDaysKept; });
    const auto last = std::ranges::find(results, what, &DayResult::What);
    // An unchanged standing only lengthens its run. A value of 0 begins a run only if there was
    // one before: a fall to 0 is noted, but who never took part leaves no entry.
    if (last != results.end() && last->Value == now.Value && last->Since == now.Since)
        last->LastDay = day;
    else if (now.Value > 0 || last != results.end())
        results.insert(results.begin(), {what, day, day, now.Value, now.Since});
}

void raiseResults(Role& role, const std::string& what, std::int64_t day, Reached more) {
    std::vector<DayResult>& results = kResults.of(role);
    const auto standing = std::ranges::find_if(
        results, [&](const DayResult& result) { return result.What == what && result.FirstDay <= day; });
    // That day gets a result of its own.
    if (standing == results.end()) {
        // All other runs of this ranking begin later, so the end of the list is the right place.
        // The value starts at 0 and is raised below.
        results.push_back({what, day, day});
    } else if (standing->FirstDay < day) {
        // Splits the run at the day. For day 7 and a run from 5 to 10, this becomes 7 to 10 and
        // the old one 5 to 6. If the run had ended on day 6 and the day is 8, the new run is 8 to
        // 8 and the old one stays as it was.
        const DayResult since{what, day, std::max(day, standing->LastDay), standing->Value};
        standing->LastDay = std::min(standing->LastDay, day - 1);
        // Goes in front of the older part to keep the order. The iterator isn't valid afterwards,
        // so the older part has to be shortened first.
        results.insert(standing, since);
    }
    for (DayResult& result : results) {
        if (result.What != what || result.FirstDay < day) continue;
        result.Value += more.Value;
        // Later runs keep their own time, as they reached their value after this day.
        if (result.FirstDay == day) result.Since = more.Since;
    }
}

void showResult(const Role& role, const std::string& what, Reached now, Value& pages) {
    pages.set("Results of " + what, page(role, what, now));
}

std::vector<Place> peopleAt(std::int64_t day, const Role& role, const std::string& what, Reached now,
                            std::int64_t firstDay) {
    const ToldId ownId = role.game.BaseInfo.PlayerId;
    // The player's own page is read by the same rule as those of others.
    std::vector<Place> people{{ownId, atEndOf(day, page(role, what, now), firstDay)}};
    if (!role.server) return people;
    for (const auto& [id, shown] : role.server->shown("Results of " + what))
        if (id != ownId) people.push_back({id, atEndOf(day, shown, firstDay)});
    return people;
}

std::vector<Place> ranked(std::vector<Place> places) {
    std::erase_if(places, [](const Place& place) { return place.reached.Value <= 0; });
    std::ranges::sort(places, {}, [](const Place& place) {
        // The value is negated to put the highest first. For equal values the earlier time wins,
        // then people before the cast, as false sorts before true. The id settles the rest, so the
        // order doesn't depend on how the list was gathered.
        return std::tuple(-place.reached.Value, place.reached.Since, place.cast != nullptr, place.playerId);
    });
    return places;
}

std::vector<Place> rankedWith(std::vector<Place> people, const std::vector<GameData>& cast,
                              const std::function<Reached(const GameData&)>& reachedBy) {
    // Places point into the cast, which has to outlive them.
    for (const GameData& other : cast) people.push_back({other.BaseInfo.PlayerId, reachedBy(other), &other});
    return ranked(std::move(people));
}

int rankOf(const Role& role, const std::vector<Place>& places) {
    const auto own = std::ranges::find(places, role.game.BaseInfo.PlayerId, &Place::playerId);
    return own == places.end() ? 0 : static_cast<int>(own - places.begin()) + 1;
}
