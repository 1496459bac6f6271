// Plays the campaign without a screen, day by day, and tells how hard it is and how fast its players grow.
#include <fmt/format.h>

#include <cstdio>

#include "base/data/Json.h"
#include "localserver/ServerTime.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "programs/balance/Journey.h"
#include "tables/common/qyDataConfig.h"

namespace {

constexpr std::string_view kUsage =
    R"(./run balance                 a month of somebody who follows the tasks and raises five heroes
  --days N                    so many days
  --finger                    who only follows the finger, and raises heroes when a defeat advises it
  --veteran                   the role of --veteran in the chapters that no month reaches
  --seed N                    another player, who draws other heroes
  --levels                    every level, not only the chapters' sums
  --check                     plays the first day, and fails unless it is as hard and as long as it should be
  --records FOLDER            keeps each level's first fight for ./run battle, and the one of a hero alone
  --tune                      how many times as strong the enemies may be ("room"), for tools/tables/campaign
)";

struct Wishes {
    int days = 30;
    int seed = 1;
    bool finger = false;
    bool veteran = false;
    bool levels = false;
    bool check = false;
    bool tune = false;
    std::string records;
};

std::optional<Wishes> readWishes(int count, char** words) {
    Wishes wishes;
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        if (word == "--finger") {
            wishes.finger = true;
        } else if (word == "--veteran") {
            wishes.veteran = true;
        } else if (word == "--levels") {
            wishes.levels = true;
        } else if (word == "--check") {
            wishes.check = true;
            wishes.days = 1;
        } else if (word == "--tune") {
            wishes.tune = true;
        } else if (word == "--seed" && i + 1 < count) {
            wishes.seed = std::max(std::atoi(words[++i]), 1);
        } else if (word == "--records" && i + 1 < count) {
            wishes.records = words[++i];
        } else if (word == "--days" && i + 1 < count) {
            wishes.days = std::max(std::atoi(words[++i]), 1);
        } else {
            fmt::print(stderr, "{}", kUsage);
            return {};
        }
    }
    return wishes;
}

/// From here on one hero alone isn't enough.
constexpr int kFirstHardLevel = levelIdOf(1, 4);

/// The chapters from where a month ends to the last that the veteran's level opens.
constexpr int kFirstLate = 21, kLastLate = 28;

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
    fmt::print(
        "{:<9}{:>5}{:>5}{:>8.0f}{:>7.0f}{:>6.1f}{:>8.0f}{:>8.1f}{:>6.0f}{:>8.0f}{:>8.0f}{:>8}{:>7}{:>7.2f}\n",
        name, tries.back()->day, tries.back()->playerLevel, mean(&FirstTry::fightValue),
        percent(odds(&Odds::won)), odds(&Odds::heroesLost), percent(odds(&Odds::close)), odds(&Odds::rounds),
        odds(&Odds::seconds), percent(odds(&Odds::firstRound)), percent(mean(&FirstTry::alone)),
        met > 0 ? fmt::format("{:.0f}", percent(ahead / met)) : "", waits, mean(&FirstTry::room));
}

std::string_view markOf(ELevelType difficulty) {
    constexpr std::array<std::string_view, 3> kMarks = {"", "e", "n"};
    return kMarks[static_cast<std::size_t>(difficulty) - 1];
}

void keepRecords(const Journey& journey, const std::string& folder) {
    const auto keep = [&](const std::string& name, const BattleInfo& record) {
        platform::writeFile(fmt::format("{}/{}.json", folder, name), writeJson(toValue(record)));
    };
    for (const FirstTry& one : journey.tries()) {
        const std::string name = fmt::format("{}{}-{}", markOf(one.level.LevelType), one.level.ForceId,
                                             numberInChapter(one.level.LevelId));
        keep(name, one.record);
        keep(name + "-alone", withStrongestOnly(one.record));
    }
}

void tellLevels(const Journey& journey, bool each) {
    fmt::print("{:<9}{:>5}{:>5}{:>8}{:>7}{:>6}{:>8}{:>8}{:>6}{:>8}{:>8}{:>8}{:>7}{:>7}\n", "chapter", "day",
               "level", "fight", "won %", "lost", "close %", "rounds", "s", "blow %", "alone %", "ahead %",
               "waits", "room");
    std::map<std::string, std::vector<const FirstTry*>> lines;
    for (const FirstTry& one : journey.tries()) {
        std::string name = fmt::format("{:1}{:>2}", markOf(one.level.LevelType), one.level.ForceId);
        if (each) name += fmt::format("-{}", numberInChapter(one.level.LevelId));
        lines[name + (one.isBoss() ? " boss" : "")].push_back(&one);
    }
    for (const auto& [name, tries] : lines) tell(journey, name, tries);
}

void tellDays(const Journey& journey) {
    fmt::print("\n{:>4}{:>6}{:>8}{:>9}{:>11}{:>11}{:>9}{:>9}{:>7}{:>8}{:>12}{:>8}  {}\n", "day", "level",
               "chapter", "stamina", "gold", "food", "diamond", "fight", "tower", "trials", "expedition",
               "points", "newcomers' tasks of the day that are left");
    for (const DayEnd& day : journey.days())
        fmt::print("{:>4}{:>6}{:>8}{:>9.0f}{:>11.0f}{:>11.0f}{:>9.0f}{:>9.0f}{:>7}{:>8}{:>12}{:>8}  {}\n",
                   day.day, day.level, day.chapter, day.staminaSpent, day.gold, day.food, day.diamonds,
                   day.fightValue, day.reach.layer, day.reach.degrees, day.reach.expedition, day.reach.points,
                   fmt::join(day.missedTasks, ", "));
}

/// Whether every target holds for somebody's first day.
bool isAsItShouldBe(const Journey& journey) {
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

}  // namespace

int main(int count, char** words) {
    const auto wishes = readWishes(count, words);
    if (!wishes) return 2;
    platform::setLogSink([](platform::LogLevel level, std::string_view line) {
        if (level >= platform::LogLevel::Warning) fmt::print(stderr, "{}\n", line);
    });
    g_DataConfig = std::make_unique<qyDataConfig>();
    Journey journey(wishes->finger ? Raises::AfterDefeats : Raises::Always, wishes->tune, wishes->seed,
                    wishes->veteran ? Start::Veteran : Start::Beginner);
    if (wishes->veteran) journey.meet(kFirstLate, kLastLate);
    for (int day = 0; day < wishes->days && !wishes->veteran; ++day) journey.playDay();
    if (!wishes->records.empty()) keepRecords(journey, wishes->records);
    if (wishes->check) return isAsItShouldBe(journey) ? 0 : 1;
    tellLevels(journey, wishes->levels);
    tellDays(journey);
}
