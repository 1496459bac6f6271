#include "programs/balance/Targets.h"

#include <fmt/format.h>

#include "programs/balance/Ways.h"

namespace {

/// From here on one hero alone isn't enough.
constexpr int kFirstHardLevel = levelIdOf(1, 4);
/// So many days without anything new to win at most.
constexpr int kLongestStay = 10;

}  // namespace

bool areFirstChaptersForNewcomers(const Journey& finger) {
    constexpr int kFirst = levelIdOf(2, 1), kLast = levelIdOf(4, 9), kMostTries = 2;
    // Who loses there twice had bad luck.
    constexpr double kMostlyWon = 0.75;
    bool holds = true;
    for (const FirstTry& one : finger.tries()) {
        if (one.level.LevelType != ELevelType::Normal || one.level.LevelId < kFirst ||
            one.level.LevelId > kLast || one.tries <= kMostTries || one.odds.won >= kMostlyWon)
            continue;
        fmt::print("{}-{} takes {} tries for who only follows the finger\n", one.level.ForceId,
                   numberInChapter(one.level.LevelId), one.tries);
        holds = false;
    }
    return holds;
}

bool isCampaignAsItShouldBe(const std::list<Journey>& firstDays) {
    std::vector<const FirstTry*> ordinary, bosses, all;
    std::vector<double> ahead;
    double level = 0;
    for (const Journey& journey : firstDays) {
        level += static_cast<double>(journey.days().front().level) / static_cast<double>(firstDays.size());
        for (const FirstTry& one : journey.tries()) {
            if (one.level.LevelType != ELevelType::Normal || one.level.LevelId < kFirstHardLevel) continue;
            (one.isBoss() ? bosses : ordinary).push_back(&one);
            all.push_back(&one);
            const auto wonAhead = one.isBoss() ? journey.ahead(one) : std::nullopt;
            if (wonAhead) ahead.push_back(*wonAhead);
        }
    }
    const auto mean = [](const auto& tries, auto value) {
        double sum = 0;
        for (const auto& one : tries) sum += value(one);
        return sum / static_cast<double>(std::max<std::size_t>(tries.size(), 1));
    };
    const auto odds = [](double Odds::* share) {
        return [share](const FirstTry* one) { return one->odds.*share; };
    };
    // Shares are known the better, the more levels have been met.
    const struct {
        std::string_view what;
        double is, least, most;
        std::size_t shareOf = 0;
    } targets[] = {
        {"ordinary levels won", mean(ordinary, odds(&Odds::won)), 0.95, 1, ordinary.size()},
        {"bosses won", mean(bosses, odds(&Odds::won)), 0.6, 0.95, bosses.size()},
        {"heroes lost to bosses", mean(bosses, odds(&Odds::heroesLost)), 0.5, 3},
        {"levels won by one hero alone", mean(all, [](const FirstTry* one) { return one->alone; }), 0, 0.25,
         all.size()},
        {"bosses won two chapters ahead", mean(ahead, std::identity()), 0, 0.4, ahead.size()},
        {"rounds", mean(all, odds(&Odds::rounds)), 2.5, 10},
        {"seconds", mean(all, odds(&Odds::seconds)), 20, 70},
        {"fights over in the first round", mean(all, odds(&Odds::firstRound)), 0, 0.1, all.size()},
        {"level in the evening", level, 20, 25},
    };
    bool holds = true;
    for (const auto& [what, is, least, most, shareOf] : targets) {
        const Range likely = shareOf > 0 ? likelyShare(is, shareOf) : Range{is, is};
        const bool isRight = likely.most >= least && likely.least <= most;
        fmt::print("{:<32}{:>7.2f}  {}\n", what, is,
                   isRight ? "" : fmt::format("should be between {} and {}", least, most));
        holds &= isRight;
    }
    return holds;
}

namespace {

/// What is wrong with a way to play; nothing for most.
std::string_view faultOf(const ModeLog& mode, const Chances& first, const Chances& later, int today) {
    constexpr double kLeast = 0.4, kMostAgainstThem = 0.75, kLeastLater = 0.5;
    constexpr double kStronger = 2;
    // Where the opponents stay the same, only the dice differ, and those were thrown often enough.
    const auto likely = [&](const Chances& chances, const std::vector<Bout>& bouts) {
        return mode.isFixed ? Range{chances.won, chances.won} : likelyShare(chances.won, bouts.size());
    };
    if (likely(first, mode.first).most < kLeast) return "is lost where it opens";
    // At the foot of the ladder stand the weakest, and players choose among them. Whoever climbs ends among
    // equals.
    const bool isLadder = mode.name == "arena";
    // What was won with all stars is won for its awards.
    const bool isKnown = mode.name.ends_with("again");
    if (!isLadder && !isKnown &&
        likely(chancesOf(mode.first, kStronger), mode.first).least > kMostAgainstThem)
        return "hardly resists where it opens";
    if (!mode.later.empty() && likely(later, mode.later).most < (isLadder ? kLeast : kLeastLater))
        return "is lost ten levels later";
    if (mode.name == "tower" && mode.longestStay(today) > kLongestStay) return "stands still";
    return "";
}

}  // namespace

bool areModesAsTheyShouldBe(const Journey& journey) {
    // Bosses for many fall by and by, and the convoy only loses its load.
    constexpr std::array<std::string_view, 5> kNeverLost = {"legion bosses", "world boss", "operators' boss",
                                                            "friends' bosses", "trial 5"};
    // One or two fights tell more about an opponent than about the way to play.
    constexpr std::size_t kTelling = 3;
    const int today = journey.days().back().day, longest = longestChapter(journey);
    bool holds = longest <= kLongestStay;
    fmt::print("{:<32}{:>7}  {}\n", "most days in one chapter", longest, holds ? "" : "nothing new to win");
    for (const ModeLog& mode : journey.modes()) {
        const auto isMeant = [&](std::string_view name) { return mode.name.starts_with(name); };
        if (mode.first.size() < kTelling || std::ranges::any_of(kNeverLost, isMeant)) continue;
        const Chances first = chancesOf(mode.first), later = chancesOf(mode.later);
        const std::string_view fault = faultOf(mode, first, later, today);
        fmt::print("{:<32}{:>7.2f}{:>7}  {}\n", mode.name, first.won,
                   mode.later.empty() ? "" : fmt::format("{:.2f}", later.won), fault);
        holds &= fault.empty();
    }
    return holds;
}
