#include "programs/balance/Targets.h"

#include <fmt/format.h>

namespace {

/// From here on one hero alone isn't enough.
constexpr int kFirstHardLevel = levelIdOf(1, 4);

}  // namespace

bool isCampaignAsItShouldBe(const Journey& journey) {
    std::vector<const FirstTry*> ordinary, bosses, followed, all;
    for (const FirstTry& one : journey.tries()) {
        if (one.level.LevelType != ELevelType::Normal || one.level.LevelId < kFirstHardLevel) continue;
        (one.isBoss() ? bosses : ordinary).push_back(&one);
        all.push_back(&one);
        if (one.isBoss() && journey.ahead(one)) followed.push_back(&one);
    }
    const auto mean = [](const std::vector<const FirstTry*>& tries, auto value) {
        double sum = 0;
        for (const FirstTry* one : tries) sum += value(*one);
        return sum / static_cast<double>(std::max<std::size_t>(tries.size(), 1));
    };
    const auto won = [](const FirstTry& one) { return one.odds.won; };
    const struct {
        std::string_view what;
        double is, least, most;
    } targets[] = {
        {"ordinary levels won", mean(ordinary, won), 0.95, 1},
        {"bosses won", mean(bosses, won), 0.6, 0.95},
        {"heroes lost to bosses", mean(bosses, [](const FirstTry& one) { return one.odds.heroesLost; }), 0.5,
         3},
        {"levels won by one hero alone", mean(all, [](const FirstTry& one) { return one.alone; }), 0, 0.25},
        {"bosses won two chapters ahead",
         mean(followed, [&](const FirstTry& one) { return *journey.ahead(one); }), 0, 0.4},
        {"rounds", mean(all, [](const FirstTry& one) { return one.odds.rounds; }), 2.5, 10},
        {"seconds", mean(all, [](const FirstTry& one) { return one.odds.seconds; }), 20, 70},
        {"fights over in the first round", mean(all, [](const FirstTry& one) { return one.odds.firstRound; }),
         0, 0.1},
        {"level in the evening", static_cast<double>(journey.days().front().level), 20, 25},
    };
    bool holds = true;
    for (const auto& [what, is, least, most] : targets) {
        const bool isRight = is >= least && is <= most;
        fmt::print("{:<32}{:>7.2f}  {}\n", what, is,
                   isRight ? "" : fmt::format("should be between {} and {}", least, most));
        holds &= isRight;
    }
    return holds;
}

bool areModesAsTheyShouldBe(const Journey& journey) {
    // Enough to tell a mode that nobody wins, or that nobody can lose.
    constexpr std::size_t kFights = 24;
    constexpr double kLeast = 0.2, kMuchStronger = 3.5, kMostAgainstThem = 0.85;
    // Bosses for many fall by and by, and the convoy only loses its load.
    constexpr std::array<std::string_view, 4> kNeverLost = {"legion bosses", "world boss", "operators' boss",
                                                            "trial 5"};
    bool holds = true;
    for (const ModeLog& mode : journey.modes()) {
        const auto isMeant = [&](std::string_view name) { return mode.name.starts_with(name); };
        if (mode.first.empty() || std::ranges::any_of(kNeverLost, isMeant)) continue;
        const double won = chancesOf(mode.first, 1, kFights).won;
        const double resisted = chancesOf(mode.first, kMuchStronger, kFights).won;
        const std::string_view fault = won < kLeast                  ? "is lost where it opens"
                                       : resisted > kMostAgainstThem ? "hardly resists where it opens"
                                                                     : "";
        fmt::print("{:<32}{:>7.2f}{:>7.2f}  {}\n", mode.name, won, resisted, fault);
        holds &= fault.empty();
    }
    return holds;
}
