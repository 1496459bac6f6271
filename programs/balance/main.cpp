// Plays the campaign without a screen, day by day, and tells how hard it is and how fast its players grow.
#include <fmt/format.h>

#include <cstdio>

#include "base/data/Json.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "programs/balance/Steps.h"
#include "programs/balance/Stocks.h"
#include "programs/balance/Tables.h"
#include "programs/balance/Targets.h"
#include "programs/balance/Ways.h"
#include "programs/balance/Worth.h"
#include "tables/common/qyDataConfig.h"

namespace {

constexpr std::string_view kUsage =
    R"(./run balance                 a month of somebody who follows the tasks and raises five heroes
  --days N                    so many days
  --finger                    who only follows the finger, and raises heroes when a defeat advises it
  --veteran                   the role of --veteran in the chapters that no month reaches
  --seed N                    another player, who draws other heroes
  --levels                    every level, not only the chapters' sums
  --modes                     a row for each way to play beside the campaign
  --growth                    what each way to grow takes and brings after those days
  --stocks                    what lies unused after those days, and where diamonds came from
  --steps                     whether every step that costs still changes a battle after those days, and fails
                              where one doesn't; also together with --check
  --untrained                 who raises heroes only as the tasks ask for, and neither sells nor buys
  --check                     plays the first two days, and some fights of later months, and fails unless they
                              are as they should be; whole months with --days 90 behind it
  --players FOLDER            keeps who they are in some evenings, for tests/gamelogic/players
  --records FOLDER            keeps each level's first fight for ./run battle, and the one of a hero alone
  --tune                      how many times as strong the enemies may be ("room"), for tools/tables/campaign
)";

// As it stands, without any option, a month is played and the tables of levels and days are
// printed.
struct Wishes {
    int days = 30;
    int seed = 1;
    bool finger = false;
    bool veteran = false;
    bool levels = false;
    bool modes = false;
    bool growth = false;
    bool stocks = false;
    bool steps = false;
    bool untrained = false;
    bool check = false;
    bool tune = false;
    // Folders to write to; empty means that nothing is kept.
    std::string records;
    std::string players;
};

// Reads from left to right, so where an option is repeated the last one holds. Nothing comes back
// if a word can't be used, and main then ends with 2.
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
        } else if (word == "--modes") {
            wishes.modes = true;
        } else if (word == "--growth") {
            wishes.growth = true;
        } else if (word == "--stocks") {
            wishes.stocks = true;
        } else if (word == "--steps") {
            wishes.steps = true;
        } else if (word == "--untrained") {
            wishes.untrained = true;
        } else if (word == "--check") {
            wishes.check = true;
            // Set at once, so the order of the words counts: "--check --days 90" plays 90 days,
            // "--days 90 --check" only 2.
            wishes.days = 2;
        } else if (word == "--tune") {
            wishes.tune = true;
        } else if (word == "--seed" && i + 1 < count) {
            // Moves on to the value, so the loop doesn't read it as an option. atoi makes 0 of
            // text that is no number, and max turns that into 1.
            wishes.seed = std::max(std::atoi(words[++i]), 1);
        } else if (word == "--records" && i + 1 < count) {
            wishes.records = words[++i];
        } else if (word == "--players" && i + 1 < count) {
            wishes.players = words[++i];
        } else if (word == "--days" && i + 1 < count) {
            wishes.days = std::max(std::atoi(words[++i]), 1);
        } else {
            // An option that needs a value but stands last gets here too, as its branch asks for a
            // word behind it.
            fmt::print(stderr, "{}", kUsage);
            return {};
        }
    }
    return wishes;
}

/// The chapters from where a month ends to the last that the veteran's level opens.
constexpr int kFirstLate = 21, kLastLate = 28;

// Level 7 of chapter 3 goes to a file named by the mark of its type and "3-7", and a second file
// with "-alone" holds the same fight with the strongest only. The names depend on nothing else, so
// another run into the same folder writes over them.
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
    // A mode that has no first bout is skipped, as front() needs one.
    for (const ModeLog& mode : journey.modes())
        if (!mode.first.empty()) keep(mode.name, mode.first.front().record);
}

/// Without what is counted anew as the player is taken up, and what is nought by itself.
Value shortened(const Value& written) {
    constexpr std::string_view kCounted[] = {"HeroAttr", "PartnerAttr", "AttrInfo", "FV"};
    if (written.isList()) {
        Value list = Value::list();
        // Items of a list are shortened but never dropped, even blank ones, so each keeps its
        // place.
        for (const Value& item : written.items()) list.changeItems().push_back(shortened(item));
        return list;
    }
    if (!written.isRecord()) return written;
    Value record = Value::record();
    for (const auto& [name, member] : written.members()) {
        const Value value = shortened(member);
        // Tested after the member itself was shortened. A record that has lost all its members
        // isn't among the blanks and stays as an empty record, while a list is dropped only if it
        // had no items from the start.
        const bool isBlank = value == Value(0) || value == Value("") || value == Value::list();
        if (!isBlank && !std::ranges::count(kCounted, name)) record.set(name, value);
    }
    return record;
}

/// What they own and have raised.
void keepPlayer(Journey& journey, const std::string& folder) {
    constexpr std::array kDays = {1, 5, 7, 14, 20, 30, 45};
    // main calls this after each day, and only the evenings listed above leave a file: day 7
    // becomes day7.json, day 8 nothing.
    const int day = journey.days().back().day;
    if (folder.empty() || !std::ranges::count(kDays, day)) return;
    // Written out whole, then only the parts named below are taken over, each shortened by itself.
    const Value all = journey.player().role().game.written();
    Value kept = Value::record();
    for (const std::string_view part :
         {"BaseInfo", "Wealth", "HeroList", "BagItemList", "BagEquipList", "HeroFragList", "EquipFragList",
          "Formation", "GodInfo", "TechList", "ArtifactInfo", "TempleInfo"})
        kept.set(part, shortened(all[part]));
    platform::writeFile(fmt::format("{}/day{}.json", folder, day), writeJson(kept));
}

bool isAsItShouldBe(const Journey& journey, Raises raises, int seed) {
    using enum Journey::Measures;
    // The first day again, with each level's odds, and that of others: one may have drawn somebody strong.
    // The latest player's clock holds.
    constexpr int kFirstDays = 3, kApart = 1000;
    std::list<Journey> firstDays;
    // Seeds lie far apart: from seed 1 come 1, 1001 and 2001, so that runs with neighbouring seeds
    // don't share players. The first has the seed of the journey itself. A list never moves its
    // elements, so each Journey stays where it was built.
    for (int player = 0; player < kFirstDays; ++player)
        firstDays.emplace_back(raises, Odds, seed + player * kApart).playDay();
    // Always raises after defeats, whatever way the journey under test was told to follow.
    Journey finger(Raises::AfterDefeats, Odds, seed);
    finger.playDay();
    // Each answer is kept in a variable of its own, so that every check runs and prints its
    // findings even if an earlier one fails.
    const bool isCampaignRight = isCampaignAsItShouldBe(firstDays);
    const bool isStartRight = areFirstChaptersForNewcomers(finger);
    // Only a journey longer than one span is judged by its own ways; for a shorter one, such as
    // the two days of a plain --check, the cast stands in.
    const bool isLaterRight =
        journey.days().size() > kSpan ? areWaysAsTheyShouldBe(journey) : areLaterWeeksAsTheyShouldBe();
    const bool isMoneyRight = isMoneyWorthSomething(journey);
    // The call stands first because && would skip it behind an answer that is already false.
    return areModesAsTheyShouldBe(journey) && isCampaignRight && isStartRight && isLaterRight && isMoneyRight;
}

}  // namespace

int main(int count, char** words) {
    const auto wishes = readWishes(count, words);
    if (!wishes) return 2;
    // Lines below Warning are dropped, and the others go to stderr, apart from the tables on
    // stdout.
    platform::setLogSink([](platform::LogLevel level, std::string_view line) {
        if (level >= platform::LogLevel::Warning) fmt::print(stderr, "{}\n", line);
    });
    g_DataConfig = std::make_unique<qyDataConfig>();
    // If both are given, --finger outweighs --untrained.
    const Raises raises = wishes->finger      ? Raises::AfterDefeats
                          : wishes->untrained ? Raises::ByTheTasks
                                              : Raises::ByEveryWay;
    using enum Journey::Measures;
    // These wishes need the days played but not the odds of each level.
    const bool onlyPlays =
        wishes->modes || wishes->growth || wishes->stocks || wishes->steps || !wishes->players.empty();
    // A check needs no measures here either, since isAsItShouldBe plays journeys of its own with
    // odds. So --tune brings Room only without these wishes; together with --modes it is passed on
    // to the tables instead.
    const auto measures = onlyPlays || wishes->check ? Nothing : wishes->tune ? Room : Odds;
    Journey journey(raises, measures, wishes->seed, wishes->veteran ? Start::Veteran : Start::Beginner);
    // A veteran meets the late chapters directly, and the loop below then ends before its first
    // day, so keepPlayer isn't reached. With --modes or --growth the veteran plays day by day like
    // anybody else.
    const bool onlyMeets = wishes->veteran && !wishes->modes && !wishes->growth;
    if (onlyMeets) journey.meet(kFirstLate, kLastLate);
    for (int day = 0; day < wishes->days && !onlyMeets; ++day) {
        journey.playDay();
        keepPlayer(journey, wishes->players);
    }
    if (!wishes->records.empty()) keepRecords(journey, wishes->records);
    if (wishes->modes) {
        tellModes(journey, wishes->tune);
        tellWays(journey, wishes->tune);
        tellIncome(journey);
    }
    // Worked out before the check can return, so its findings are printed even if the check fails.
    // Without --steps it is true and nothing is tried.
    const bool doStepsCount = !wishes->steps || doAllStepsCount(journey);
    if (wishes->check && !isAsItShouldBe(journey, raises, wishes->seed)) return 1;
    // Both wishes end here with 0 or 1 for scripts to read, and no other table follows.
    if (wishes->check || wishes->steps) return doStepsCount ? 0 : 1;
    if (wishes->growth) {
        // Plays further days on the same journey, so it ends the program instead of letting later
        // tables count them.
        tellGrowth(journey);
        return 0;
    }
    if (wishes->stocks) tellStocks(journey);
    // Modes and stocks can be asked for together, the modes being printed first; either one
    // replaces the tables of levels and days.
    if (wishes->modes || wishes->stocks) return 0;
    tellLevels(journey, wishes->levels);
    tellDays(journey);
}
