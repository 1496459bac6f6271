// Fights battles by their rules alone and tells how they went.
#include <cstdio>

#include "base/data/Json.h"
#include "battle/BattleLog.h"
#include "battle/BattlePump.h"
#include "battle/ECombatType.h"
#include "battle/qyCombatTest.h"
#include "battle/skill/qySkillSystem.h"
#include "platform/Files.h"
#include "tables/common/qyDataConfig.h"

namespace {

constexpr std::string_view kUsage = R"(./run battle                  the developers' test battle
./run battle RECORD.json      a battle record, or an answer that holds one
  --left 1001,5@7:30          teams by template id, each with @slot and :level if it matters
  --right 1,1,2
  --level, --pvp              by the rules of the campaign, or of the arena
  --seed N                    other dice
  --times N                   so many battles, each with the next seed
  --speed X                   as a screen would play it at that speed, in uneven frames
  --log                       every event in words
)";

struct Wishes {
    std::string left;
    std::string right;
    std::string record;
    // Without it, a record keeps the seed that it came with.
    std::optional<std::int64_t> seed;
    int times = 1;
    /// 0 fights without a screen.
    double speed = 0;
    ECombatType rules = COMBAT_TYPE_LOCALTEST;
    bool log = false;
};

std::optional<Wishes> readWishes(int count, char** words) {
    Wishes wishes;
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        const std::string next = i + 1 < count ? words[i + 1] : "";
        // Takes an option together with its value: for "--seed 7" it moves i onto the 7, and the
        // loop then steps past it. next was copied before, so it still holds the value. The ++i
        // also serves as the last condition, which is true because i is never 0 here.
        const auto take = [&](std::string_view name) { return word == name && !next.empty() && ++i; };
        if (word == "--log") {
            wishes.log = true;
        } else if (word == "--pvp") {
            wishes.rules = COMBAT_TYPE_ARENA;
        } else if (word == "--level") {
            wishes.rules = COMBAT_TYPE_LEVEL;
        } else if (take("--left")) {
            wishes.left = next;
        } else if (take("--right")) {
            wishes.right = next;
        } else if (take("--seed")) {
            wishes.seed = std::atoll(next.c_str());
        } else if (take("--times")) {
            wishes.times = std::max(std::atoi(next.c_str()), 1);
        } else if (take("--speed")) {
            // Text that is no number gives 0 and is raised to 0.1, so the option always leads to
            // watch(), as only a speed of 0 fights without it.
            wishes.speed = std::clamp(std::atof(next.c_str()), 0.1, 100.0);
        } else if (!word.starts_with("--")) {
            wishes.record = word;
        } else {
            // An option without its value ends here too, because take refuses it. A plain --help
            // gets the usage without the question, but also makes main return 2.
            if (word != "--help") fmt::print(stderr, "What is \"{}\"?\n", word);
            fmt::print(stderr, "{}", kUsage);
            return {};
        }
    }
    return wishes;
}

// A file outweighs teams given by hand. Without either, the built-in test battle is fought.
std::optional<BattleInfo> findRecord(const Wishes& wishes) {
    if (!wishes.record.empty()) {
        const auto text = platform::readFile(wishes.record);
        // A file that can't be read or isn't JSON becomes an empty Value, which has no
        // SelfFormation and so ends in the same message as any other wrong file.
        const Value file = (text ? readJson(*text) : std::nullopt).value_or(Value());
        // An answer holds its record under "BattleInfo"; otherwise the file is taken as the record
        // itself.
        const Value& record = file.has("BattleInfo") ? file["BattleInfo"] : file;
        if (record.has("SelfFormation")) return readAs<BattleInfo>(record);
        fmt::print(stderr, "{} is no battle record\n", wishes.record);
        return {};
    }
    if (wishes.left.empty() && wishes.right.empty()) return qyCombatTest::createRecord();
    // Stands in for the side that wasn't given, so that naming one team is enough.
    const std::string usual = "1,1,1,5,5";
    return qyCombatTest::createRecord(qyCombatTest::readTeam(wishes.left.empty() ? usual : wishes.left),
                                      qyCombatTest::readTeam(wishes.right.empty() ? usual : wishes.right), 1);
}

/// As a screen would, with frames of every length.
void watch(Battle& battle, double speed) {
    BattlePump pump(battle);
    pump.speed = speed;
    // The factor runs through 0, 2, 4, 1, 3 and begins again, which makes frames of 0.005, 0.031,
    // 0.057, 0.018 and 0.044. They are uneven, yet the same in each run, so a fight can be
    // repeated.
    for (int frame = 0; !battle.isFinished(); ++frame) pump.frame(0.005 + 0.013 * (frame * 7 % 5));
}

void tell(const Battle& battle) {
    for (std::size_t side = 0; side < 2; ++side) {
        fmt::print("{:<16}{:>9}{:>9}{:>9}{:>7}\n", side ? "right" : "left", "damage", "healing", "taken",
                   "kills");
        for (const auto& row : battle.result.resultInfo[side]) {
            fmt::print("  {:<14}{:>9.0f}{:>9.0f}{:>9.0f}{:>7}{}{}\n",
                       qySkillSystem::getUnitName(row.templateId), row.damage, row.cure, row.behit, row.kills,
                       row.mvp ? "  best" : "", row.dead ? "  dead" : "");
        }
    }
}

}  // namespace

int main(int count, char** words) {
    const auto wishes = readWishes(count, words);
    if (!wishes) return 2;
    // Nothing below names it, but it lives until main ends and so outlasts every battle.
    const qyDataConfig tables;
    auto record = findRecord(*wishes);
    if (!record) return 1;
    if (wishes->seed) record->RandomSeed = *wishes->seed;

    int won = 0;
    // Each fight counts the record's seed up by one: --seed 7 --times 3 fights with 7, 8 and 9.
    // The seed printed for a fight is thus enough to fight that one alone.
    for (int fight = 0; fight < wishes->times; ++fight, ++record->RandomSeed) {
        // Without --log it gets no function to write with, but it is still handed to the battle,
        // as its hash is printed for every fight.
        BattleLog log(wishes->log ? [](std::string_view line) { fmt::print("{}\n", line); }
                                  : BattleLog::Write{});
        Battle battle(*record, {.combatType = wishes->rules, .autoCombat = true}, log);
        // The battle needs the log when it is built, and the clock belongs to the battle, so the
        // two can be joined only now.
        log.setClock(battle.clock);
        wishes->speed > 0 ? watch(battle, wishes->speed) : battle.run();
        won += battle.result.isWon();
        fmt::print("seed {}: {} with {} stars in {} rounds, {:.1f} s, log {:016x}\n", record->RandomSeed,
                   battle.result.isWon() ? "won" : "lost", static_cast<int>(battle.result.result),
                   battle.round.getAccumRound(), toSeconds(battle.clock.tick()), log.getHash());
        // The table of units is for a single battle; a series gets a line for each fight and the
        // sum at the end.
        if (wishes->times == 1) tell(battle);
    }
    if (wishes->times > 1) fmt::print("{} of {} won\n", won, wishes->times);
}
