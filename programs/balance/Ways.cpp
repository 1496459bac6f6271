/*
 * Condenses the logs of a journey into a row for each way to play, and holds these rows against
 * limits. waysToPlay merges the degrees of a mode into one Way; faultsOf judges it, and both the
 * checks and the printed table go through these two, so they can't disagree on what a way is. The
 * functions on income and money work instead from the running totals of each evening, of which
 * they take differences by thirty days. The tables and waysToPlay read the last day, so at least
 * one must have been played.
 */
#include "programs/balance/Ways.h"

#include <fmt/format.h>

#include "localserver/Cast.h"
#include "tables/common/Currency.h"

namespace {

constexpr int kFullStars = 3;

/// Until all its stars are won, which open the next degree.
int daysFor(const ModeLog& degree, int today) {
    // A degree open since day 4 and full on day 9 took 5 days. One that isn't full yet counts
    // until today: on day 30 that makes 26.
    const auto full =
        std::ranges::find_if(degree.reached, [](const auto& day) { return day.second == kFullStars; });
    return (full == degree.reached.end() ? today : full->first) - degree.since;
}

constexpr std::size_t kMonth = 30;

/// By how much what was counted each evening grew in the month that ends with that day.
double grownInMonth(const std::vector<DayEnd>& days, std::size_t end,
                    std::map<std::string_view, double> DayEnd::* counted, std::string_view wealth) {
    // The totals run on from evening to evening, and index 0 holds the evening of day 1. Day 0,
    // before the journey, counts as nothing, and so does a currency that isn't listed yet.
    const auto until = [&](std::size_t day) {
        if (day == 0) return 0.0;
        const auto& then = days[day - 1].*counted;
        const auto had = then.find(wealth);
        return had == then.end() ? 0 : had->second;
    };
    // For the end 60 this is evening 60 less evening 30. The end must be at least kMonth, as the
    // unsigned difference would wrap round below it, and at most the number of days.
    return until(end) - until(end - kMonth);
}

// Adds span by span under the same number. A number that the sum lacks starts as an empty Span, so
// a way that has just been made needs no preparation. The bouts are gathered too, because tellWays
// fights them again.
void add(std::map<int, Span>& spans, const std::map<int, Span>& more) {
    for (const auto& [number, span] : more) {
        Span& sum = spans[number];
        sum.fights += span.fights;
        sum.won += span.won;
        sum.undecided += span.undecided;
        sum.levels += span.levels;
        std::ranges::copy(span.bouts, std::back_inserter(sum.bouts));
    }
}

}  // namespace

int longestChapter(const Journey& journey) {
    int longest = 0, days = 0, chapter = 0;
    for (const DayEnd& day : journey.days()) {
        // exchange stores today's chapter and hands back yesterday's, so the count starts anew on
        // the first day of a chapter. Chapters 3, 3, 3, 4 with a closed second day count 1, 1, 2,
        // 1, which makes 2 the longest.
        if (std::exchange(chapter, day.chapter) != day.chapter) days = 0;
        days += day.mayGoOn;
        longest = std::max(longest, days);
    }
    return longest;
}

// Adds up only what the shares are made of; the levels and bouts of the sum stay as a new Span has
// them.
Span Way::total() const {
    Span sum;
    for (const auto& [number, span] : spans) {
        sum.fights += span.fights;
        sum.won += span.won;
        sum.undecided += span.undecided;
    }
    return sum;
}

std::vector<Way> waysToPlay(const Journey& journey) {
    constexpr std::array<std::string_view, 5> kNeverLost = {"legion bosses", "world boss", "operators' boss",
                                                            "friends' bosses", "trial 5"};
    const int today = journey.days().back().day;
    std::vector<Way> ways{{"campaign", true, journey.campaign().spans, longestChapter(journey)}};
    for (const ModeLog& log : journey.modes()) {
        // Compares beginnings, so an entry of the list also covers names that go on after it, such
        // as those with a degree behind a comma.
        const auto isMeant = [&](std::string_view name) { return log.name.starts_with(name); };
        if (log.fights == 0 || log.name.ends_with("again") || std::ranges::any_of(kNeverLost, isMeant))
            continue;
        const bool isTrial = log.name.starts_with("trial");
        // Names that differ only behind the first comma share a row: "x, 1" and "x, 2" both become
        // "x". Without a comma find gives npos, and substr keeps the whole name.
        const std::string name = log.name.substr(0, log.name.find(','));
        if (std::ranges::find(ways, name, &Way::name) == ways.end())
            ways.push_back({name, log.isFixed || isTrial, {}, 0});
        // Looked up only after push_back, which may move the elements and would leave an earlier
        // reference dangling.
        Way& way = *std::ranges::find(ways, name, &Way::name);
        add(way.spans, log.spans);
        // The slowest degree stands for the whole way. Trials count the days until all stars are
        // won, the others their longest stay.
        if (way.isFixed)
            way.standstill = std::max(way.standstill, isTrial ? daysFor(log, today) : log.longestStay(today));
    }
    return ways;
}

std::vector<std::string> faultsOf(const Way& way, double mostWon) {
    constexpr int kTellingOfTime = 40, kLongestStay = 10;
    constexpr double kLeast = 0.4, kMostUndecided = 0.1;
    std::vector<std::string> faults;
    if (way.isFixed && way.standstill > kLongestStay)
        faults.push_back(fmt::format("stands still for {} days", way.standstill));
    const auto judge = [&](const Span& span, const std::string& when) {
        // Held against the limits as a range: only if all of it lies below the least or above the
        // most is it a fault, so a share slightly outside may still pass. Fixed ways are spared
        // this, as their standstill is judged instead.
        const Range won = likelyShare(span.share(), static_cast<std::size_t>(span.fights));
        if (!way.isFixed && (won.most < kLeast || won.least > mostWon))
            faults.push_back(fmt::format("{:.0f} % won {}", 100 * span.share(), when));
    };
    // Spans are numbered from 0: with ten days each, number 2 starts on day 21.
    for (const auto& [number, span] : way.spans)
        judge(span, fmt::format("from day {} on", number * kSpan + 1));
    const Span all = way.total();
    judge(all, "in all");
    // Too few fights tell nothing, hence the least of 40. Of these, 4 without a decision are 10 %
    // and still pass; 5 are 12.5 % and don't.
    if (all.fights >= kTellingOfTime && all.undecidedShare() > kMostUndecided)
        faults.push_back(fmt::format("{:.0f} % end by time or rounds", 100 * all.undecidedShare()));
    return faults;
}

bool areWaysAsTheyShouldBe(const Journey& journey, double mostWon) {
    bool holds = true;
    for (const Way& way : waysToPlay(journey)) {
        const auto faults = faultsOf(way, mostWon);
        if (!faults.empty()) fmt::print("{:<24}{}\n", way.name, fmt::join(faults, ", "));
        // Goes on after a fault, so that the faults of all ways are printed before the answer is
        // given.
        holds &= faults.empty();
    }
    return holds;
}

bool areLaterWeeksAsTheyShouldBe() {
    constexpr std::array kLevels = {60, 90};
    constexpr int kDays = 4;
    bool holds = true;
    for (const int level : kLevels) {
        // Each level gets a journey of its own, played for four days as the first that castNear
        // finds; front needs it to find somebody.
        Journey later(Raises::ByTheTasks, Journey::Measures::Nothing, level);
        for (int day = 0; day < kDays; ++day) later.playDayAs(*castNear(level, 1).front());
        // The cast has fewer ways to grow, which count the more: it may win all.
        constexpr double kAll = 1.01;
        // No share reaches 1.01, so this lifts the upper limit alone. The lower one, the
        // standstill and the undecided fights are judged as before.
        holds &= areWaysAsTheyShouldBe(later, kAll);
    }
    return holds;
}

void tellWays(const Journey& journey, bool tunes) {
    const int lastDay = journey.days().back().day, lastSpan = spanOf(lastDay);
    fmt::print("\n{:<24}", "won %, until day");
    for (int number = 0; number <= lastSpan; ++number) fmt::print("{:>7}", (number + 1) * kSpan);
    fmt::print("{:>9}{:>7}\n", "clock %", "stays");
    const auto tellDay = [&](std::string_view what, auto value) {
        fmt::print("{:<24}", what);
        // The last column may reach past the journey: after 34 days the one headed 40 shows day
        // 34, where the index without min would run over the end.
        for (int number = 0; number <= lastSpan; ++number)
            fmt::print("{:>7.0f}", value(journey.days()[std::min((number + 1) * kSpan, lastDay) - 1]));
        fmt::print("\n");
    };
    tellDay("level", [](const DayEnd& day) { return double(day.level); });
    tellDay("chapter", [](const DayEnd& day) { return double(day.chapter); });
    tellDay("fight value / 1000", [](const DayEnd& day) { return day.fightValue / 1000; });
    for (const Way& way : waysToPlay(journey)) {
        fmt::print("{:<24}", way.name);
        for (int number = 0; number <= lastSpan; ++number) {
            const auto span = way.spans.find(number);
            // A span without fights stays blank, to be told apart from one in which every fight
            // was lost, which prints 0.
            const bool isPlayed = span != way.spans.end() && span->second.fights > 0;
            fmt::print("{:>7}", isPlayed ? fmt::format("{:.0f}", 100 * span->second.share()) : "");
        }
        fmt::print("{:>9.0f}{:>7}  {}\n", 100 * way.total().undecidedShare(),
                   way.isFixed ? fmt::format("{}", way.standstill) : "", fmt::join(faultsOf(way), ", "));
        // For each span a pair such as 40:1.30, the first being the sum of levels divided by the
        // fights. For the second, roomFor tries strengths, at each of which the span's bouts are
        // fought again.
        if (!tunes) continue;
        // Level, and how many times as strong they may be for seven victories in ten.
        for (const auto& [number, span] : way.spans)
            fmt::print("    {}:{:.2f}", span.levels / span.fights, roomFor(0.7, [&](double strength) {
                           return chancesOf(span.bouts, strength, 40).won;
                       }));
        fmt::print("\n");
    }
}

void tellIncome(const Journey& journey) {
    const auto& days = journey.days();
    fmt::print("\n{:<24}", "comes in, goes out");
    // Whole months only: after 75 days there are columns until day 30 and day 60, and the last 15
    // days don't show.
    for (std::size_t end = kMonth; end <= days.size(); end += kMonth)
        fmt::print("{:>24}", fmt::format("until day {}", end));
    fmt::print("\n");
    for (const Currency& currency : currencies()) {
        // Leaves out what was never earned. at() throws for a currency that the last day has no
        // entry for, so earned has to list all of them.
        if (days.back().earned.at(currency.wealth) <= 0) continue;
        fmt::print("{:<24}", currency.wealth);
        for (std::size_t end = kMonth; end <= days.size(); end += kMonth) {
            // What went out is what came in less the growth of what is owned: 500 earned while the
            // purse rose from 100 to 250 means 350 spent.
            const double earned = grownInMonth(days, end, &DayEnd::earned, currency.wealth);
            fmt::print("{:>12.0f}{:>12.0f}", earned,
                       earned - grownInMonth(days, end, &DayEnd::owned, currency.wealth));
        }
        fmt::print("\n");
    }
}

bool isMoneyWorthSomething(const Journey& journey) {
    // Both month cards cost 396.
    constexpr double kMost = 1200;
    bool holds = true;
    // Begins with the second month, so a journey of fewer than 60 days prints nothing and passes.
    // The limit of 1200 is just above three times 396, which is 1188.
    for (std::size_t end = 2 * kMonth; end <= journey.days().size(); end += kMonth) {
        const double earned = grownInMonth(journey.days(), end, &DayEnd::earned, "PurpleDiamond");
        const bool isRight = earned <= kMost;
        fmt::print("{:<32}{:>7.0f}  {}\n", fmt::format("red diamonds until day {}", end), earned,
                   isRight ? "" : "buy the shop");
        holds &= isRight;
    }
    return holds;
}
