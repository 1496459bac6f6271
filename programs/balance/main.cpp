// Plays the campaign without a screen, day by day, and tells how hard it is and how fast its players grow.
#include <cstdio>

#include "localserver/ServerTime.h"
#include "platform/Log.h"
#include "programs/balance/Journey.h"
#include "tables/common/qyDataConfig.h"

namespace {

constexpr std::string_view kUsage =
    R"(./run balance                 a month of somebody who follows the tasks and raises five heroes
  --days N                    so many days
  --finger                    who only follows the finger: heroes grow by their victories alone
  --levels                    every level, not only the chapters' sums
)";

struct Wishes {
    int days = 30;
    bool finger = false;
    bool levels = false;
};

std::optional<Wishes> readWishes(int count, char** words) {
    Wishes wishes;
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        if (word == "--finger") {
            wishes.finger = true;
        } else if (word == "--levels") {
            wishes.levels = true;
        } else if (word == "--days" && i + 1 < count) {
            wishes.days = std::max(std::atoi(words[++i]), 1);
        } else {
            fmt::print(stderr, "{}", kUsage);
            return {};
        }
    }
    return wishes;
}

double percent(double share) { return std::round(share * 100); }

/// A line of the table: several levels as one.
void tell(const Journey& journey, std::string_view name, const std::vector<const FirstTry*>& tries) {
    if (tries.empty()) return;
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
        waits = std::max(waits, (one->wonOn ? one->wonOn : journey.days().back().day + 1) - one->day);
        const auto share = one->isBoss() ? journey.ahead(*one) : std::nullopt;
        met += share.has_value();
        ahead += share.value_or(0);
    }
    fmt::print("{:<9}{:>5}{:>5}{:>7.0f}{:>6.1f}{:>8.0f}{:>8.1f}{:>6.0f}{:>8.0f}{:>8.0f}{:>8}{:>7}\n", name,
               tries.back()->day, tries.back()->playerLevel, percent(odds(&Odds::won)),
               odds(&Odds::heroesLost), percent(odds(&Odds::close)), odds(&Odds::rounds),
               odds(&Odds::seconds), percent(odds(&Odds::firstRound)), percent(mean(&FirstTry::alone)),
               met > 0 ? fmt::format("{:.0f}", percent(ahead / met)) : "", waits);
}

void tellLevels(const Journey& journey, bool each) {
    fmt::print("{:<9}{:>5}{:>5}{:>7}{:>6}{:>8}{:>8}{:>6}{:>8}{:>8}{:>8}{:>7}\n", "chapter", "day", "level",
               "won %", "lost", "close %", "rounds", "s", "blow %", "alone %", "ahead %", "waits");
    std::map<std::string, std::vector<const FirstTry*>> lines;
    for (const FirstTry& one : journey.tries()) {
        const char difficulty = " en"[static_cast<int>(one.level.LevelType) - 1];
        std::string name = fmt::format("{}{:>2}", difficulty, one.level.ForceId);
        if (each) name += fmt::format("-{}", numberInChapter(one.level.LevelId));
        lines[name + (one.isBoss() ? " boss" : "")].push_back(&one);
    }
    for (const auto& [name, tries] : lines) tell(journey, name, tries);
}

void tellDays(const Journey& journey) {
    fmt::print("\n{:>4}{:>6}{:>8}{:>9}{:>11}{:>11}{:>9}{:>9}{:>10}\n", "day", "level", "chapter", "stamina",
               "gold", "food", "diamond", "fight", "newcomer");
    for (const DayEnd& day : journey.days())
        fmt::print("{:>4}{:>6}{:>8}{:>9.0f}{:>11.0f}{:>11.0f}{:>9.0f}{:>9.0f}{:>10}\n", day.day, day.level,
                   day.chapter, day.staminaSpent, day.gold, day.food, day.diamonds, day.fightValue,
                   fmt::format("{}/{}", day.newcomerDone, day.newcomerTasks));
}

}  // namespace

int main(int count, char** words) {
    const auto wishes = readWishes(count, words);
    if (!wishes) return 2;
    platform::setLogSink([](platform::LogLevel level, std::string_view line) {
        if (level >= platform::LogLevel::Warning) fmt::print(stderr, "{}\n", line);
    });
    g_DataConfig = std::make_unique<qyDataConfig>();
    Journey journey({.raisesHeroes = !wishes->finger});
    for (int day = 0; day < wishes->days; ++day) journey.playDay();
    tellLevels(journey, wishes->levels);
    tellDays(journey);
}
