/*
 * Checks how waves follow each other, what happens when the rounds run out, and how the result is
 * worked out. Some tests play a battle to its end or to a certain moment. Others set hit points
 * and statistics by hand and call the calculation directly, which makes the exact borders between
 * grades reachable. The last ones cover skipping and who is credited with damage and kills.
 */
#include "battle/ECombatType.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "tests/battle/BattleFixture.h"

// Waves, the limit of rounds, and how a battle is graded.

TEST(Waves, ComeInOneAfterTheOther) {
    Fight fight(recordOf({"1001:60"}, {"1:1", "5:1,5:1"}));
    Battle& battle = fight.battle;
    fight.runToRound(1);
    qyHero& caocao = fight.left(1);
    // This buff and the next get the same numbers, so if only one is left in the second wave, its
    // kind made the difference and not its time.
    battle.buffs.createBuff(nullptr, caocao, BUFF_TYPE_CONTROL_CHENMO, 0, 0, 100);
    battle.buffs.createBuff(nullptr, caocao, BUFF_TYPE_IMMUNE_ALLDAMAGE, 0, 0, 100);
    // Pretends that a combo was had in round 1. The count of rounds starts again with the new
    // wave, so a mark left standing would match its first round too.
    caocao.lastQteLeftRound = 1;
    ASSERT_TRUE(fight.runUntil([&] { return battle.rightPlayer.getCurSection() == 2; }));
    EXPECT_NE(caocao.lastQteLeftRound, 1) << "it may begin a combo in the new wave's first round";
    EXPECT_EQ(battle.round.getCurRound(), 1);
    EXPECT_GT(battle.round.getAccumRound(), 1);
    EXPECT_FALSE(caocao.is(EStatus::Chenmo)) << "who stays is rid of its debuffs";
    EXPECT_TRUE(caocao.is(EStatus::ImmunePhysic));
    battle.run();
    EXPECT_EQ(battle.result.result, EBattleResult::Win3);
    // The right side's list holds the two of the second wave, not all three enemies.
    EXPECT_EQ(battle.result.resultInfo[1].size(), 2);
    EXPECT_EQ(battle.lostCasts, 0);
}

TEST(Waves, OfASurvivalTrialComeUntilTheRoundsAreOver) {
    BattleInfo record = recordOf({"1001:80"}, {"1:1", "2:1"});
    record.MaxRound = 9;
    Fight fight(record, {.combatType = COMBAT_TYPE_TRIAL, .trialType = ETrialType::LimitRoundSurvival});
    fight.battle.run();
    // Only two waves are listed, so hearing of the first one again shows that they start over.
    EXPECT_GT(fight.said("wave 1 of the right side").size(), 1);
    EXPECT_EQ(fight.battle.round.getAccumRound(), 9);
    EXPECT_EQ(fight.battle.result.result, EBattleResult::Win3);
}

TEST(Waves, GiveWayWhenTheirRoundsRunOut) {
    const struct {
        ETrialType trial;
        double ownHp;
        // The waves that the left and the right side have reached once the rounds are over.
        // Outside a trial the left side gives way however healthy it is; in NarrowMeet its hit
        // points decide, 5e6 being too few and 1e7 enough.
        std::pair<int, int> waves;
    } cases[] = {
        {{}, 1e7, {2, 1}},
        {ETrialType::NarrowMeet, 5e6, {2, 1}},
        {ETrialType::NarrowMeet, 1e7, {1, 2}},
    };
    for (const auto& [trial, ownHp, waves] : cases) {
        BattleInfo record = recordOf({"1", "1"}, {"1", "1"});
        record.MaxRound = 2;
        Fight fight(record, {.combatType = COMBAT_TYPE_TRIAL, .trialType = trial});
        Battle& battle = fight.battle;
        fight.begin();
        fight.left(1).curHp = ownHp;
        ASSERT_TRUE(fight.runUntil([&] { return !battle.isInRounds(); }));
        EXPECT_EQ(std::pair(battle.leftPlayer.getCurSection(), battle.rightPlayer.getCurSection()), waves);
    }
}

TEST(Result, IsADefeatWhenTheRoundsRunOut) {
    Fight fight("1", "1");
    fight.begin();
    fight.battle.run();
    EXPECT_EQ(fight.battle.round.getCurRound(), 20);
    EXPECT_EQ(fight.said("right 1 Daobing's turn").size(), 20);
    // The enemy wins without having killed anybody: lasting through all 20 rounds is enough.
    EXPECT_EQ(fight.battle.result.winForce, ForceType::Right);
}

TEST(Result, IsGradedByTheKindOfBattle) {
    using enum EBattleResult;
    using enum ETrialType;
    struct Case {
        BattleOptions options;
        /// Of four; and of the enemy's hit points, in per cent.
        int ownDead;
        int enemyLeft;
        // The wave the left side is fighting with; a later one means that earlier ones are used
        // up.
        int ownWave;
        EBattleResult expected;
    };
    // Without options each of the first two deaths costs a grade, while `gradedByWaves` ignores
    // three deaths in the first wave. In NarrowMeet two dead of four leave half the hit points, so
    // an enemy at 50 per cent is not beaten and one at 49 is. A survival trial is won even against
    // an unhurt enemy.
    const Case cases[] = {
        {{}, 0, 0, 1, Win3},
        {{}, 1, 0, 1, Win2},
        {{}, 2, 0, 1, Win1},
        {{}, 4, 0, 1, Fail},
        {{}, 0, 1, 1, Fail},
        {{.gradedByWaves = true}, 3, 0, 1, Win3},
        {{.gradedByWaves = true}, 0, 0, 2, Win2},
        {{.gradedByWaves = true}, 0, 0, 3, Win1},
        {{.trialType = LimitRoundSurvival}, 2, 100, 1, Win2},
        {{.trialType = LimitRoundSurvival}, 3, 100, 1, Win1},
        {{.trialType = NarrowMeet}, 2, 50, 1, Fail},
        {{.trialType = NarrowMeet}, 2, 49, 1, Win1},
        {{.trialType = NarrowMeet}, 3, 0, 2, Win2},
        {{.trialType = GoldCopy}, 4, 50, 1, Win2},
        {{.trialType = GoldCopy}, 0, 49, 1, Win1},
        {{.trialType = GoldCopy}, 0, 0, 1, Win3},
        {{.trialType = static_cast<ETrialType>(9)}, 0, 0, 1, Fail},
    };
    for (const Case& each : cases) {
        Fight fight(recordOf({"1,1,1,1", "1,1,1,1", "1,1,1,1"}, {"1"}), each.options);
        // Has to come before the deaths, which are meant for the heroes of this wave.
        fight.battle.leftPlayer.initHeros(each.ownWave);
        for (int slot = 1; slot <= each.ownDead; ++slot) fight.left(slot).curHp = 0;
        fight.right(1).curHp *= each.enemyLeft / 100.0;
        // Set by hand, because no battle runs here that would do it.
        fight.right(1).isRealDied = each.enemyLeft == 0;
        fight.battle.result.calcFightResult(fight.battle);
        EXPECT_EQ(fight.battle.result.result, each.expected) << "case " << &each - cases;
    }
}

TEST(Result, NamesTheFirstOfTheBest) {
    Fight fight("1,2,5", "1");
    fight.left(1).damageStat = 149;
    fight.left(2).behitStat = 100;
    fight.left(3).cureStat = 125;
    qyCombatResult& result = fight.battle.result;
    result.calcHeroFightData(fight.battle);
    const auto& own = result.resultInfo[0];
    // The second wins with the smallest number, so the statistics weigh differently: 100 taken
    // beat 149 dealt, and are worth no less than 125 healed.
    EXPECT_EQ(std::tuple(own[0].mvp, own[1].mvp, own[2].mvp), std::tuple(false, true, false));
    EXPECT_FALSE(result.resultInfo[1][0].mvp) << "nobody of a side that did nothing";
}

TEST(Result, OfASkipGoesToTheStrongerPlayer) {
    for (const auto& [enemies, isSkiped] : {std::pair{"1,1", true}, {"1,1,1", false}}) {
        Fight fight(recordOf({"1,1,1"}, {enemies, "1"}));
        fight.begin();
        fight.battle.order(BattleOrder::Kind::Skip);
        // A refused skip lets the battle go on, so the wait ends with round 2 at the latest.
        fight.runUntil([&] { return fight.battle.round.getCurRound() == 2; });
        EXPECT_EQ(fight.battle.isFinished() && fight.battle.result.isWon(), isSkiped) << enemies;
    }
}

/// Whatever plays, flies or rises again at that moment.
TEST(Result, OfASkipIsNeverADefeat) {
    // A hundred battles, each skipped at another moment: after 8 seconds for seed 0, after 27.8
    // for seed 198.
    for (std::int64_t seed = 0; seed < 200; seed += 2) {
        BattleInfo record = randomRecord(seed);
        for (auto& wave : record.EnemyFormation) {
            for (BattleInfo::Hero& enemy : wave.HeroList) enemy.HeroBaseInfo.FV = 0;
        }
        BattleView nobody;
        Battle battle(record, {.combatType = COMBAT_TYPE_LEVEL, .autoCombat = true}, nobody);
        while (!battle.isFinished() && battle.clock.tick() < 8_s + seed * 0.1_s) battle.advance();
        // There is nothing to skip once the battle is over, and no win to expect when the left
        // side is dead.
        if (battle.isFinished() || battle.leftPlayer.isAllDied()) continue;
        for (qyHero* enemy : battle.getLivedHeros(ForceType::Right))
            battle.buffs.createBuff(enemy, *enemy, BUFF_TYPE_MISC_FENGMING, 100, 0, 2);
        battle.order(BattleOrder::Kind::Skip);
        // The skip may take some steps to finish, but no more than 100.
        for (int ticks = 0; ticks < 100 && !battle.isFinished(); ++ticks) battle.advance();
        EXPECT_TRUE(battle.isFinished() && battle.result.isWon()) << "seed " << seed;
    }
}

/// What they take from their own side is no damage that they dealt.
TEST(Result, CreditsDamageToWhoHurtAnEnemy) {
    Fight fight("1@1,1@2", "1@1");
    fight.begin();
    qyHero& hero = fight.left(1);
    hero.addHp(&hero, -100);
    fight.left(2).addHp(&hero, -100);
    EXPECT_EQ(hero.damageStat, 0);
    fight.right(1).addHp(&hero, -100);
    EXPECT_EQ(hero.damageStat, 100);
    fight.right(1).addHp(&hero, -1e9);
    // The kill must be credited, and just once, even if the last attacker is no longer known after
    // the deadly blow.
    fight.right(1).lastAttacker = nullptr;
    // The condition is never met, so the fight runs on until it stops by itself.
    fight.runUntil([] { return false; });
    EXPECT_EQ(hero.killStat, 1);
}
