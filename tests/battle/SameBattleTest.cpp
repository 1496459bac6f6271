/*
 * Runs seeded battles to their end and compares them by the hash of their log, or by their final
 * tick, winner or rules kept. One fight stepped in different ways must give one hash, and so must
 * one replayed from the orders given while it was played. In both a log is made first, handed to
 * the battle's constructor, and read once the battle is over. The last tests drive battles into
 * endings that are hard to reach: both sides fallen, a death at the entrance, a round that won't
 * stop.
 */
#include <numeric>

#include "tests/Warnings.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/FightOptions.h"

// One record, one battle: however it is watched, and to its proper end.

namespace {

// The names are also the switch in fight(). One without a branch there, such as "speed 1", gets
// speed 1 and 60 frames a second. "headless" is run against itself, which shows that two equal
// runs agree.
constexpr std::string_view kFrames[] = {"headless", "every tick", "speed 1",
                                        "speed 2",  "speed 4.5",  "uneven frames"};

/// RANDOM_BATTLES=10000 for a thorough look.
int countBattles(int usually) {
    const char* wanted = std::getenv("RANDOM_BATTLES");
    return wanted ? std::atoi(wanted) : usually;
}

std::uint64_t fight(const BattleInfo& record, const BattleOptions& options, std::string_view how) {
    BattleLog log;
    Battle battle(record, options, log);
    log.setClock(battle.clock);
    BattlePump pump(battle);
    pump.speed = how == "speed 2" ? 2 : how == "speed 4.5" ? 4.5 : 1;
    if (how == "headless") battle.run();
    // After a headless run the battle is finished, so this loop does nothing.
    for (int frame = 0; !battle.isFinished(); ++frame) {
        if (how == "every tick") {
            battle.advance();
        } else {
            // The remainder jumps about between 0 and 10: frame 0 lasts 0.003 s, frame 1 0.063 s,
            // frame 5 0.303 s.
            pump.frame(how == "uneven frames" ? 0.003 + 0.03 * (frame * 13 % 11) : 1 / 60.0);
        }
    }
    EXPECT_EQ(battle.lostCasts, 0);
    return log.getHash();
}

/// How it ended, in words.
std::string lastLines(const BattleInfo& record, const BattleOptions& options,
                      std::vector<BattleOrder> orders) {
    // Declared before the log, whose callback writes to it. Only the last 60 lines are kept.
    std::deque<std::string> lines;
    BattleLog log([&](std::string_view line) {
        lines.emplace_back(line);
        if (lines.size() > 60) lines.pop_front();
    });
    Battle battle(record, options, log);
    log.setClock(battle.clock);
    battle.replay(std::move(orders));
    battle.run();
    return std::accumulate(lines.begin(), lines.end(), std::string(),
                           [](std::string text, const std::string& line) { return text + line + '\n'; });
}

}  // namespace

TEST(SameBattle, HoweverItIsWatched) {
    // In the first ones a turn waits until its hero has answered a blow.
    std::vector<std::int64_t> seeds{159, 1912, 6863};
    for (std::int64_t seed = 1; seed <= countBattles(25); ++seed) seeds.push_back(seed);
    for (const std::int64_t seed : seeds) {
        const BattleInfo record = randomRecord(seed);
        const std::uint64_t expected = fight(record, randomOptions(seed), "headless");
        for (const std::string_view how : kFrames)
            EXPECT_EQ(fight(record, randomOptions(seed), how), expected) << how << ", seed " << seed;
    }
}

/// Both sides fall as another wave is due: nobody acts any more, and still the battle comes to its end.
TEST(SameBattle, EndsAtOnceWhereNobodyRises) {
    const auto length = [](bool headless) {
        BattleView view;
        Battle battle(recordOf({"1"}, {"1", "1"}), {.combatType = COMBAT_TYPE_LEVEL}, view);
        const auto fells = [&](ForceType side) {
            // The side is copied, as the parameter is gone by the time the clock calls this. The
            // battle outlives the call and is held by reference.
            return [&battle, side] { battle.getHeros(side).first()->addHp(nullptr, -1e9); };
        };
        battle.later(6_s, fells(ForceType::Right));
        battle.later(6.5_s, fells(ForceType::Left));
        if (headless) battle.run();
        while (!battle.isFinished()) battle.advance();
        return toSeconds(battle.clock.tick());
    };
    EXPECT_EQ(length(true), length(false));
}

TEST(SameBattle, WithTheSameOrders) {
    const BattleOptions options{.combatType = COMBAT_TYPE_LEVEL, .withCombos = true};
    int changed = 0;
    for (std::int64_t seed = 1; seed <= countBattles(40); ++seed) {
        const BattleInfo record = randomRecord(seed);
        BattleLog played;
        Battle battle(record, options, played);
        for (int tick = 0; !battle.isFinished(); ++tick) {
            // A battle that doesn't end fails here instead of hanging the test.
            ASSERT_LT(tick, 100'000) << "No end, seed " << seed;
            using enum BattleOrder::Kind;
            // Ticks 50, 150 and so on up to 850 order 1 to 9, then 950 starts again with 1.
            if (tick % 100 == 50) battle.order(Ultimate, tick / 100 % 9 + 1);
            if (tick % 400 == 300) battle.order(Focus, tick / 400 % 9 + 1);
            // The seed sets the pace, from 20 to 59 ticks: seed 1 taps every 21.
            if (tick % (20 + seed % 40) == 0) battle.order(Tap);
            if (tick % 700 == 0 && seed % 3 == 0) battle.order(AutoCombat, tick / 700 % 2);
            if (tick == seed % 2000 && seed % 7 == 0) battle.order(Skip);
            if (tick % 300 == 0) battle.order(Legend);
            if (tick % 200 == 0) battle.order(Gather, tick / 200);
            battle.advance();
        }
        EXPECT_EQ(battle.lostCasts, 0) << "seed " << seed;

        BattleLog replayed;
        Battle again(record, options, replayed);
        // Orders go in before the run, under the same record and options, or the hashes couldn't
        // match.
        again.replay(battle.getOrders());
        again.run();
        EXPECT_EQ(replayed.getHash(), played.getHash()) << "seed " << seed;

        BattleLog alone;
        Battle(record, options, alone).run();
        changed += alone.getHash() != played.getHash();
    }
    // Of 40 battles at least 31 must differ from the one without orders, or equal replays would
    // prove little.
    EXPECT_GT(changed, countBattles(40) * 3 / 4) << "The orders do nothing.";
}

TEST(SameBattle, EndsByTheRules) {
    // --gtest_random_seed=N takes other battles, so that several processes can share a thorough look.
    const std::int64_t first = 1000 + std::int64_t{GTEST_FLAG_GET(random_seed)} * 1'000'000;
    // Seed 0 takes 1000 to 1299, seed 2 starts at 2001000. The product is 64 bits wide, as large
    // seeds would overflow an int.
    for (std::int64_t seed = first; seed < first + countBattles(300); ++seed) {
        EagerPlayer player;
        Battle battle(randomRecord(seed), randomOptions(seed), player);
        player.battle = &battle;
        battle.run();
        // The message is built only on failure, so the second battle, which replays the player's
        // orders, costs nothing otherwise.
        ASSERT_TRUE(endedByTheRules(battle)) << "seed " << seed << '\n'
                                             << lastLines(battle.record, battle.options, battle.getOrders());
    }
}

/// Who falls as it enters hasn't taken its stand, and another wave awaits everybody.
TEST(SameBattle, GoesOnWithWhoRoseFromADeathAtTheEntrance) {
    // SimayiSP rises while Jiaxu is still showing off.
    BattleView nobody;
    Battle battle(recordOf({"1105:80"}, {"4002:1", "1:1"}), {.combatType = COMBAT_TYPE_LEVEL}, nobody);
    battle.later(0.5_s, [&] { battle.getHeros(ForceType::Left).first()->addHp(nullptr, -1e9); });
    battle.run();
    EXPECT_EQ(battle.rightPlayer.getCurSection(), 2);
    EXPECT_EQ(battle.result.winForce, ForceType::Left);
}

TEST(SameBattle, EndsEvenIfARoundNeverDoes) {
    BattleView nobody;
    Battle battle(randomRecord(1), {}, nobody);
    battle.round.suspended = true;
    // It names itself, hence the std::function held by reference, which must live until run()
    // returns. Something is thus due every 10 s for as long as the clock goes on.
    std::function<void()> forEver = [&] { battle.later(10_s, forEver); };
    forEver();
    expectWarning("never ends");
    battle.run();
    EXPECT_TRUE(battle.isFinished());
}
