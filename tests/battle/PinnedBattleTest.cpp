#include <filesystem>
#include <fstream>

#include "base/data/Json.h"
#include "battle/ECombatType.h"
#include "platform/Files.h"
#include "tests/battle/BattleFixture.h"

// Battles that were fought and stored must end as they did. Each file of the folder `pinned` is one, with the
// hash of its log. Whoever adds one, or changes the rules and means to, runs its test with REPIN=1.

namespace {

const std::filesystem::path kFolder = "tests/battle/pinned";

struct PinnedBattle {
    /// The waves of each side, as `./run battle` takes teams.
    std::vector<std::string> left;
    std::vector<std::string> right;
    bool awake = false;
    /// Of the left side, and of the right.
    std::vector<int> treasures;
    bool boss = false;
    /// The battle is fought with the seeds from 1 to this.
    int seeds = 4;
    BattleOptions options{.combatType = COMBAT_TYPE_ARENA, .autoCombat = true};
    std::string hash;
};
BOOST_DESCRIBE_STRUCT(PinnedBattle, (), (left, right, awake, treasures, boss, seeds, options, hash))

BattleInfo recordFor(const PinnedBattle& pinned) {
    BattleInfo record =
        recordOf({pinned.left.begin(), pinned.left.end()}, {pinned.right.begin(), pinned.right.end()});
    auto treasure = pinned.treasures.begin();
    for (auto* side : {&record.SelfFormation, &record.EnemyFormation}) {
        if (treasure != pinned.treasures.end()) side->at(0).BattleGod = fullTreasure(*treasure++);
        for (BattleInfo::Hero& hero : side->at(0).HeroList) hero.HeroBaseInfo.AwakeLevel = pinned.awake;
    }
    record.EnemyFormation.back().HeroList.at(0).HeroBaseInfo.Boss = pinned.boss;
    return record;
}

std::string hashOf(const PinnedBattle& pinned) {
    BattleInfo record = recordFor(pinned);
    BattleLog log;
    for (record.RandomSeed = 1; record.RandomSeed <= pinned.seeds; ++record.RandomSeed) {
        Battle battle(record, pinned.options, log);
        log.setClock(battle.clock);
        battle.run();
        EXPECT_TRUE(endedByTheRules(battle)) << "seed " << record.RandomSeed;
    }
    return fmt::format("{:016x}", log.getHash());
}

std::set<std::string> pinnedNames() {
    std::set<std::string> names;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(kFolder, missing))
        names.insert(file.path().stem());
    return names;
}

class Battles : public testing::TestWithParam<std::string> {};

}  // namespace

TEST_P(Battles, EndAsEverBefore) {
    const std::filesystem::path path = kFolder / (GetParam() + ".json");
    std::optional<Value> file = readJson(platform::readFile(path).value_or(""));
    ASSERT_TRUE(file) << path;
    const auto pinned = readAs<PinnedBattle>(*file);
    const std::string hash = hashOf(pinned);
    if (std::getenv("REPIN")) {
        file->set("hash", hash);
        std::ofstream(path) << writeJson(*file) << '\n';
    } else {
        EXPECT_EQ(hash, pinned.hash) << "If that is meant, run this test with REPIN=1.";
    }
}

INSTANTIATE_TEST_SUITE_P(Pinned, Battles, testing::ValuesIn(pinnedNames()),
                         [](const auto& name) { return name.param; });
