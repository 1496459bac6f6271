/*
 * Plays battles with treasures and combos and checks what the player gets to see of them.
 * `Witness` is the view that a battle reports to, and `runUntil` steps the battle until those
 * notes, or its own state, show the awaited moment. The treasure tests differ in the gods they
 * write into the record. The combo tests share a fixture that stops at the first ring, and go on
 * from there with taps, deaths or orders.
 */
#include "tables/god/qyGodSkillTable.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/FightOptions.h"

// What the player has a hand in: treasures, what the fallen leave, and combos.

namespace {

// Both gods have a power of 1000 and three skills, numbered from the god's id: god 1 has 101, 102
// and 103. The tests pass 0 for a side whose treasure should play no part. Energy is left as it
// is, so a test that needs more sets it afterwards.
BattleInfo recordWithGods(int left, int right, std::string_view enemies = "2:80,2:80") {
    BattleInfo record = recordOf({"2:80,2:80"}, {enemies});
    const auto godOf = [](int id) {
        BattleInfo::God god;
        god.GodId = id;
        god.Power = 1000;
        god.SkillList = {{1, id * 100 + 1, 0, 0}, {2, id * 100 + 2, 1, 0}, {3, id * 100 + 3, 1, 0}};
        return god;
    };
    record.SelfFormation[0].BattleGod = godOf(left);
    record.EnemyFormation[0].BattleGod = godOf(right);
    return record;
}

/// Notes the rounds in which treasures struck, and what was dropped.
struct Witness final : BattleView {
    void roundBegan(int began) override { round = began; }
    // Dated with the round that was announced last, which is why `roundBegan` keeps it.
    void legendBegan(const qyCombatLegend& legend) override { strikes.emplace_back(legend.forceType, round); }
    void ballDropped(const EnergyBall& ball) override { balls.push_back(ball); }
    void ringShown(const qyHero&, const qyHero&, BattleTime lasts) override { rings.push_back(lasts); }
    void ringTapped(const qyHero&, EQTEEval grade) override { grades.push_back(grade); }
    // Each count replaces the one before, so the last one stays; 0 means that no blow was counted.
    void comboCounted(const qyHero&, int count) override { blows = count; }
    int round = 0;
    std::vector<std::pair<ForceType, int>> strikes;
    std::vector<EnergyBall> balls;
    std::vector<BattleTime> rings;
    std::vector<EQTEEval> grades;
    int blows = 0;
};

// Asks before each step, so it does nothing if the test already holds. It also stops when the
// battle ends, without telling which of the two happened; callers check that themselves.
template <class Test>
void runUntil(Battle& battle, Test test) {
    while (!battle.isFinished() && !test()) battle.advance();
}

}  // namespace

TEST(Treasure, StrikesByItselfAgainstOtherPlayers) {
    Witness seen;
    Battle battle(recordWithGods(1, 5), pvp(), seen);
    // Ten for each round after the first make 70 into 100 in round 4. Both sides get there
    // together, and the left one strikes first.
    runUntil(battle, [&] { return seen.strikes.size() == 2; });
    EXPECT_EQ(seen.strikes,
              (std::vector<std::pair<ForceType, int>>{{ForceType::Left, 4}, {ForceType::Right, 4}}))
        << "70 to begin with and ten a round";
}

TEST(Treasure, WaitsForThePlayerOtherwise) {
    Witness seen;
    BattleInfo record = recordWithGods(1, 5);
    // The ten of round 2 already fill it up, so in round 3 only the missing order holds it back.
    record.SelfFormation[0].BattleGod.Energy = 95;
    Battle battle(record, {.combatType = COMBAT_TYPE_LEVEL}, seen);
    runUntil(battle, [&] { return seen.round == 3; });
    EXPECT_TRUE(seen.strikes.empty());
    qyHero& enemy = *battle.getHeros(ForceType::Right)[0];
    // Enough hit points to outlive the strike, so that the whole loss can be read.
    enemy.maxHp = enemy.curHp = 1e6;
    battle.order(BattleOrder::Kind::Legend);
    // A strike is noted when it begins, before its damage is certain to have landed; so its end is
    // awaited too.
    runUntil(battle, [&] { return seen.strikes.size() == 1 && !battle.isLegendActing(); });
    EXPECT_NEAR(enemy.curHp, 1e6 - 1000, 50);
    EXPECT_EQ(battle.leftPlayer.legend.getEnergy(), 0);
}

/// Everybody stands still while a treasure shows its power. The blows of the last two tear their targets out
/// of that, in the middle of a swing.
TEST(Treasure, MayWakeWhomItStrikes) {
    for (const auto& [god, wakes] : {std::pair(1, false), {4, true}, {5, true}}) {
        BattleInfo record = recordWithGods(god, 0);
        record.SelfFormation[0].BattleGod.Energy = 100;
        BattleView nobody;
        Battle battle(record, {.combatType = COMBAT_TYPE_LEVEL}, nobody);
        qyHero& enemy = *battle.getHeros(ForceType::Right)[0];
        enemy.maxHp = enemy.curHp = 1e6;
        // The order has to come while the enemy is in the middle of a skill, or there would be no
        // swing to finish.
        runUntil(battle, [&] { return enemy.curSkill && enemy.curSkill->isActioning(); });
        battle.order(BattleOrder::Kind::Legend);
        // First the beginning, then the end: the second wait alone would be over at once, before
        // the strike had begun.
        runUntil(battle, [&] { return battle.isLegendActing(); });
        runUntil(battle, [&] { return !battle.isLegendActing(); });
        // An enemy that stood still throughout has dealt nothing by now; one that was woken has
        // landed its blow.
        EXPECT_EQ(enemy.damageStat > 0, wakes) << god;
    }
}

TEST(Treasure, IsLessenedByTheGuardsOfItsTarget) {
    // Returns the hit points lost. Each call makes a new fight and asks the formula directly, so
    // that two results differ by the guards alone.
    const auto taken = [](ChanceReduce ofMagic, ChanceReduce ofBoth) {
        Fight fight("1", "1");
        qyHero& target = fight.right(1);
        target.maxHp = target.curHp = 1e6;
        target.damageOf(EAttackType::Magic).reduce = ofMagic;
        target.pmReduce = ofBoth;
        fight.battle.formula.calcLegendDamage(target, EAttackType::Magic, 1000);
        return 1e6 - target.curHp;
    };
    const double plain = taken({}, {});
    EXPECT_EQ(taken({.rate = 1, .abs = 300}, {}), plain - 300);
    // A guard against magic may take all but a single point.
    EXPECT_EQ(taken({.rate = 1, .abs = 5000}, {}), 1);
    // The ratio comes before the fixed part: 1000 would become 500 and then 400, not 900 and then
    // 450.
    EXPECT_NEAR(taken({}, {.rate = 1, .ratio = 0.5, .abs = 100}), plain / 2 - 100, 1);
    // This guard leaves at least a fifth, 200 of 1000, however much it could take.
    EXPECT_NEAR(taken({}, {.rate = 1, .abs = 5000}), plain / 5, 1);
}

TEST(Treasure, GivesToItsSideAndTakesFromTheOther) {
    const auto magicAttackWith = [](int left, int right, ForceType side) {
        BattleView nobody;
        Battle battle(recordWithGods(left, right), {}, nobody);
        battle.advance();
        return static_cast<double>(battle.getHeros(side)[0]->magicAttack);
    };
    const double plain = magicAttackWith(0, 0, ForceType::Left);
    const auto amount = [](int skill) { return 1000 * 1.1 * g_GodSkillTable.getRecord(skill)->powerFactor; };
    EXPECT_DOUBLE_EQ(magicAttackWith(1, 0, ForceType::Left), plain + amount(102));
    // Skill 103 belongs to the right side's god and takes from the left; the attack stops at zero
    // instead of going below.
    EXPECT_DOUBLE_EQ(magicAttackWith(0, 1, ForceType::Left), std::max(plain - amount(103), 0.0));
}

TEST(Treasure, TakesOffAGuardWhatTheOtherAddedOnEitherSide) {
    // The same two treasures meet both ways round, so the result may not hang on which side comes
    // first. The third pair shows the 70 that stays when nobody takes it off.
    for (const auto& [left, right] : {std::pair{1, 5}, {5, 1}, {1, 0}}) {
        BattleInfo record = recordOf({"1"}, {"1"});
        record.SelfFormation[0].BattleGod = fullTreasure(left);
        record.EnemyFormation[0].BattleGod = fullTreasure(right);
        Fight fight(record);
        fight.runToRound(1);
        EXPECT_EQ((left == 1 ? fight.left(1) : fight.right(1)).block.bonus, right ? 0 : 70);
    }
}

TEST(Treasure, GrowsWithWhatTheFallenLeave) {
    BattleInfo record = recordWithGods(3, 0, "2:1,2:1");
    int dropped = 0;
    // The seed is the counter, so each of the 20 battles rolls differently.
    for (record.RandomSeed = 1; record.RandomSeed <= 20; ++record.RandomSeed) {
        Witness seen;
        Battle battle(record, {.combatType = COMBAT_TYPE_LEVEL}, seen);
        battle.run();
        // Ten for each ball and for each round after the first: one ball in a battle of three
        // rounds makes 30.
        EXPECT_EQ(battle.result.energy, 10.0 * (std::ssize(seen.balls) + battle.round.getAccumRound() - 1));
        dropped += static_cast<int>(seen.balls.size());
    }
    // Twenty battles with two enemies each leave 40 fallen, and two in five of them are 16.
    EXPECT_NEAR(dropped, 16, 9) << "two in five";
}

/// An ultimate of force against a weak boss of intelligence begins a combo for certain.
struct ComboTest : testing::Test {
    // Leaves the battle at the moment when the first ring appears, so each test starts with that
    // ring open. The boss is brought down to 40 per cent and the attacker's `curMp` up to 100
    // before the ultimate is ordered.
    explicit ComboTest(std::string_view attacker = "1:10") {
        BattleInfo record = recordOf({attacker}, {"7:80,7:80"});
        record.EnemyFormation[0].HeroList[0].HeroBaseInfo.Boss = 1;
        battle.emplace(record, BattleOptions{.combatType = COMBAT_TYPE_LEVEL, .withCombos = true}, seen);
        runUntil(*battle, [&] { return seen.round == 1; });
        qyHero& boss = *battle->getHeros(ForceType::Right)[0];
        boss.curHp = boss.maxHp * 0.4;
        battle->getHeros(ForceType::Left)[0]->curMp = 100;
        battle->order(BattleOrder::Kind::Ultimate, 1);
        runUntil(*battle, [&] { return seen.rings.size() == 1; });
    }
    /// Every ring, late enough for more than a good blow.
    void tapAll() {
        tapAfter(2_s);
        // Starts at 2 because the constructor has already waited for the first ring.
        for (std::size_t ring = 2; ring <= 4; ++ring) {
            runUntil(*battle, [&] { return seen.rings.size() == ring; });
            tapAfter(0.7_s);
        }
        runUntil(*battle, [&] { return !battle->qte.isRunning(); });
    }
    // Counts from the moment of the call, so call it just as a ring appears. The step after the
    // tap lets the battle move on before the caller looks.
    void tapAfter(BattleTime time) {
        const BattleTime end = battle->clock.tick() + time;
        runUntil(*battle, [&] { return battle->clock.tick() >= end; });
        battle->order(BattleOrder::Kind::Tap);
        battle->advance();
    }

    // Declared before the battle, and so destroyed after it, because the battle keeps reporting to
    // it.
    Witness seen;
    std::optional<Battle> battle;
};

TEST_F(ComboTest, HasFiveBlowsForGoodTaps) {
    tapAll();
    using enum EQTEEval;
    // The first ring closes in 2.2 seconds and is tapped after 2; the others close in 1.2 and are
    // tapped after 0.7, which is earlier in proportion and earns less.
    EXPECT_EQ(seen.grades, (std::vector{Perfect, Great, Great, Great}));
    EXPECT_EQ(seen.rings, (std::vector<BattleTime>{2.2_s, 1.2_s, 1.2_s, 1.2_s}));
    EXPECT_EQ(seen.blows, 5);
    EXPECT_EQ(battle->lostCasts, 0);
}

/// ZhangliaoSP's blow goes on for two seconds after it has landed, and a ring closes in 1.2.
struct LongBlowComboTest : ComboTest {
    LongBlowComboTest() : ComboTest("1101:10") {}
};

// `tapAll` waits for each ring to appear and only then counts, so its times suit a longer blow as
// well.
TEST_F(LongBlowComboTest, HasFiveBlowsToo) {
    tapAll();
    EXPECT_EQ(seen.blows, 5);
    EXPECT_EQ(battle->lostCasts, 0);
}

TEST_F(ComboTest, GoesOnAtOnceOverTheLastEnemysDeath) {
    // Everybody on the right dies while the first ring is open, yet the tap must still bring a
    // second ring.
    for (qyHero* enemy : battle->getHeros(ForceType::Right)) enemy->addHp(nullptr, -enemy->maxHp, {});
    tapAfter(2_s);
    runUntil(*battle, [&] { return seen.rings.size() == 2; });
    battle->run();
    EXPECT_TRUE(battle->result.isWon());
    EXPECT_EQ(battle->lostCasts, 0);
}

TEST_F(ComboTest, LetsADeadTargetFallAsSoonAsItEnds) {
    qyHero& target = *battle->qte.getTarget();
    target.addHp(nullptr, -target.maxHp);
    // Stops at whichever comes first, and then both must hold. A target that fell during the combo
    // would fail the first check, and one still standing after it the second.
    runUntil(*battle, [&] { return target.state == HeroState::Die || !battle->qte.isRunning(); });
    EXPECT_FALSE(battle->qte.isRunning());
    EXPECT_EQ(target.state, HeroState::Die);
}

TEST_F(ComboTest, EndsWithTheAttackersLife) {
    tapAfter(2_s);
    qyHero& attacker = *battle->getHeros(ForceType::Left)[0];
    attacker.addHp(nullptr, -attacker.maxHp, {});
    runUntil(*battle, [&] { return !battle->qte.isRingShown(); });
    EXPECT_FALSE(battle->qte.isRunning());
}

TEST_F(ComboTest, EndsAfterItsNextBlowOnceCombosAreSwitchedOff) {
    // The ring that is already open can still be tapped; what must not come is a second one.
    battle->order(BattleOrder::Kind::Combos, 0);
    tapAfter(2_s);
    battle->run();
    EXPECT_EQ(seen.rings.size(), 1U);
    EXPECT_EQ(battle->lostCasts, 0);
}

TEST_F(ComboTest, EndsWithARingThatNobodyTaps) {
    runUntil(*battle, [&] { return !battle->qte.isRunning(); });
    EXPECT_EQ(seen.grades, std::vector{EQTEEval::Bad});
    EXPECT_EQ(seen.blows, 0);
    runUntil(*battle, [&] { return seen.round == 2; });
    EXPECT_EQ(battle->lostCasts, 0);
}
