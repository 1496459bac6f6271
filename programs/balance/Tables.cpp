/*
 * Prints a journey as tables of its levels, its days and the other ways to play. Headings and rows
 * have format strings of their own with the same widths, so a column must be changed in both.
 * tellLevels groups the first tries by name and hands each group to tell, which makes one line of
 * it. The journey needs at least one day, as the last one is read for levels and modes.
 */
#include "programs/balance/Tables.h"

#include <fmt/format.h>

namespace {

double percent(double share) { return std::round(share * 100); }

/// A line of the table: several levels as one.
void tell(const Journey& journey, std::string_view name, const std::vector<const FirstTry*>& tries) {
    if (tries.empty()) return;
    // std::invoke takes members and lambdas alike, which is how odds reaches into the nested
    // struct. The return for empty tries keeps this from dividing by zero.
    const auto mean = [&](auto member) {
        double sum = 0;
        for (const FirstTry* one : tries) sum += std::invoke(member, *one);
        return sum / static_cast<double>(tries.size());
    };
    const auto odds = [&](double Odds::* share) {
        return mean([share](const FirstTry& one) { return one.odds.*share; });
    };
    int waits = 0;
    double ahead = 0, met = 0;
    for (const FirstTry* one : tries) {
        // wonOn is 0 as long as a level isn't won, and the wait then runs to the day after the
        // last. Tried on day 3 with day 10 the last, that is 11 - 3 = 8 days; a win on day 5 makes
        // it 2. The longest wait is shown.
        waits = std::max(waits, (one->wonOn ? one->wonOn : journey.days().back().day + 1) - one->day);
        // Only bosses for whom ahead has an answer count in met: shares of 0.5, 0 and none give
        // 25, and without any answer the column stays blank.
        const auto share = one->isBoss() ? journey.ahead(*one) : std::nullopt;
        met += share.has_value();
        ahead += share.value_or(0);
    }
    fmt::print(
        "{:<9}{:>5}{:>5}{:>8.0f}{:>7.0f}{:>6.1f}{:>8.0f}{:>8.1f}{:>6.0f}{:>8.0f}{:>8.0f}{:>8}{:>7}{:>7.2f}\n",
        name, tries.back()->day, tries.back()->playerLevel, mean(&FirstTry::fightValue),
        percent(odds(&Odds::won)), odds(&Odds::heroesLost), percent(odds(&Odds::close)), odds(&Odds::rounds),
        odds(&Odds::seconds), percent(odds(&Odds::firstRound)), percent(mean(&FirstTry::alone)),
        met > 0 ? fmt::format("{:.0f}", percent(ahead / met)) : "", waits, mean(&FirstTry::room));
}

}  // namespace

std::string_view markOf(ELevelType difficulty) {
    constexpr std::array<std::string_view, 3> kMarks = {"", "e", "n"};
    // The values count from 1, so 1 has no mark, 2 is "e" and 3 is "n".
    return kMarks[static_cast<std::size_t>(difficulty) - 1];
}

void tellLevels(const Journey& journey, bool each) {
    fmt::print("{:<9}{:>5}{:>5}{:>8}{:>7}{:>6}{:>8}{:>8}{:>6}{:>8}{:>8}{:>8}{:>7}{:>7}\n", "chapter", "day",
               "level", "fight", "won %", "lost", "close %", "rounds", "s", "blow %", "alone %", "ahead %",
               "waits", "room");
    std::map<std::string, std::vector<const FirstTry*>> lines;
    for (const FirstTry& one : journey.tries()) {
        // The map sorts by name, and the padding makes that the order of chapters: a space comes
        // before digits and letters, so 9 stands before 10 and unmarked levels before the others.
        std::string name = fmt::format("{:1}{:>2}", markOf(one.level.LevelType), one.level.ForceId);
        if (each) name += fmt::format("-{}", numberInChapter(one.level.LevelId));
        lines[name + (one.isBoss() ? " boss" : "")].push_back(&one);
    }
    for (const auto& [name, tries] : lines) tell(journey, name, tries);
}

void tellDays(const Journey& journey) {
    fmt::print("\n{:>4}{:>6}{:>8}{:>9}{:>11}{:>11}{:>9}{:>9}  {}\n", "day", "level", "chapter", "stamina",
               "gold", "food", "diamond", "fight", "newcomers' tasks of the day that are left");
    for (const DayEnd& day : journey.days())
        fmt::print("{:>4}{:>6}{:>8}{:>9.0f}{:>11.0f}{:>11.0f}{:>9.0f}{:>9.0f}  {}\n", day.day, day.level,
                   day.chapter, day.staminaSpent, day.gold, day.food, day.diamonds, day.fightValue,
                   fmt::join(day.missedTasks, ", "));
}

namespace {

// --- the other ways to play -------------------------------------------------------------------------------

/// The three most telling gains of a fight.
std::string gainsOf(const ModeLog& mode) {
    if (mode.fights == 0) return {};
    std::vector<std::string> gains;
    for (const auto& [kind, count] : mode.gains) {
        // Gains under 0.05 a fight would show as 0.0 and are dropped. 3 in 40 fights are 0.075,
        // shown as 0.1, and 520 are 13, shown without decimals.
        const double each = count / mode.fights;
        if (each >= 0.05) gains.push_back(fmt::format("{} {:.{}f}", kind, each, each < 10 ? 1 : 0));
    }
    return fmt::format("{}", fmt::join(gains, ", "));
}

std::string reachedOn(const ModeLog& mode, int day) {
    // One step back from the first entry after the day is the latest up to it: with entries for
    // days 3 and 8, day 5 reads that of day 3. Before the first entry there is nothing to show.
    const auto after = mode.reached.upper_bound(day);
    return after == mode.reached.begin() ? "" : fmt::format("{:.0f}", std::abs(std::prev(after)->second));
}

}  // namespace

void tellModes(const Journey& journey, bool tunes) {
    const int last = journey.days().back().day;
    fmt::print("{:<24}{:>5}{:>6}{:>7}{:>7}{:>7}{:>7}{:>7}{:>7}{:>7}{:>6}{:>8}  {}\n", "way to play", "day",
               "level", "won %", "hurt %", "+10: %", "hurt %", "a day", "10", fmt::format("{}", last),
               "stays", "fights", "a fight brings");
    for (const ModeLog& mode : journey.modes()) {
        if (mode.fights == 0 && mode.reached.empty()) continue;
        const Chances first = chancesOf(mode.first), later = chancesOf(mode.later);
        const auto room = [&](const std::vector<Bout>& bouts) {
            if (!tunes || bouts.empty()) return std::string();
            return fmt::format(
                " {:.2f}", roomFor(0.75, [&](double strength) { return chancesOf(bouts, strength).won; }));
        };
        // Without bouts the cell stays blank, since a 0 would read as always lost.
        const auto share = [](const std::vector<Bout>& bouts, double of) {
            return bouts.empty() ? std::string() : fmt::format("{:.0f}", percent(of));
        };
        fmt::print("{:<24}{:>5}{:>6}{:>7}{:>7}{:>7}{:>7}{:>7}{:>7}{:>7}{:>6}{:>8}  {}\n", mode.name,
                   mode.since, mode.opened, share(mode.first, first.won), share(mode.first, first.hurt),
                   share(mode.later, later.won), share(mode.later, later.hurt), reachedOn(mode, mode.since),
                   reachedOn(mode, 10), reachedOn(mode, last), mode.longestStay(last), mode.fights,
                   gainsOf(mode) + room(mode.first) + room(mode.later));
    }
}
