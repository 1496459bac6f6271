#include "localserver/rank/DayResults.h"

#include "localserver/NewDay.h"
#include "localserver/Note.h"

namespace {

/// So long the others may be away and still be ranked by the right day.
constexpr std::int64_t kDaysKept = 30;

/// The same at the end of all days from the first to the last.
struct DayResult {
    std::string What;
    std::int64_t FirstDay = 0, LastDay = 0;
    double Value = 0;
    std::int64_t Since = 0;
};
BOOST_DESCRIBE_STRUCT(DayResult, (), (What, FirstDay, LastDay, Value, Since))

/// The latest first.
const Note<std::vector<DayResult>> kResults{"DayResults"};

}  // namespace

DayResults::DayResults(std::string what, Reached (*now)(const Role&)) : what_(std::move(what)), now_(now) {
    const OnDayOver noted{
        [what = what_, now](Role& role, std::vector<Award>&) { keepResult(role, what, now(role)); },
        Turn::First};
}

Reached DayResults::of(const Role& person, std::int64_t day, std::int64_t firstDay) const {
    return resultOf(person, what_, now_(person), day, firstDay);
}

void keepResult(Role& role, const std::string& what, Reached now) {
    std::vector<DayResult>& results = kResults.of(role);
    const std::int64_t day = role.notes.Day;
    std::erase_if(results, [=](const DayResult& old) { return old.LastDay < day - kDaysKept; });
    const auto last = std::ranges::find(results, what, &DayResult::What);
    if (last != results.end() && last->Value == now.Value && last->Since == now.Since)
        last->LastDay = day;
    else if (now.Value > 0 || last != results.end())
        results.insert(results.begin(), {what, day, day, now.Value, now.Since});
}

Reached resultOf(const Role& person, const std::string& what, Reached now, std::int64_t day,
                 std::int64_t firstDay) {
    // Who hasn't been here since stands as they did.
    if (person.notes.Day <= day) return person.notes.Day >= firstDay ? now : Reached{};
    for (const DayResult& result : kResults.of(person)) {
        if (result.What == what && result.FirstDay <= day)
            return result.LastDay >= firstDay ? Reached{result.Value, result.Since} : Reached{};
    }
    return {};
}
