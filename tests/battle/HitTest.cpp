/*
 * Sends single hits through the combat formula and checks the dice they throw, the order of the
 * steps and the damage that comes out. The fixture sets one unit against another with round
 * numbers and teaches the attacker a Blow that tests can tune. Tests either give a fixed damage,
 * which skips attack, defence and spread, or replay the dice on a copy to predict the result. The
 * dice are shared state: a strike moves them on, so they are loaded right before the strike they
 * are meant for.
 */
#include "battle/buff/kind/FrostBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/FightOptions.h"

// What becomes of one hit: which dice it throws, and how its damage comes about.

namespace {

struct Blow final : qyBaseNormalAttack {
    double getDamageAbs(const qyHero&) override { return flat; }
    bool isMustHit(const qyHero&) override { return mustHit; }
    double flat = 0;
    bool mustHit = false;
};

/// One unit against another, whose numbers are round.
struct HitTest : testing::Test {
    // Attack 1000 against defence 100 makes 900 before the spread. The other attributes are
    // cleared so that a test adds just the one it is about. A critical chance of 50 per mille
    // remains even then, and tests that replay the dice count on it.
    explicit HitTest(BattleOptions options = pvp()) : fight("1@1", "1@1", options) {
        attacker.physicAttack.base = 1000;
        target.physicDefend.base = 100;
        target.maxHp = target.curHp = 100000;
        for (qyHero* hero : {&attacker, &target}) hero->violent.base = hero->dodge.base = hero->hit.base = 0;
        attacker.pierceDamage.base = target.block.base = 0;
    }
    Hit strike(std::optional<double> fixed = {}) {
        return fight.battle.formula.calcDamage(attacker, target, blow, fixed);
    }
    /// Throws the dice on until their next throws are such.
    template <class Test>
    void loadDice(Test test) {
        // The test draws from a copy, and the real dice move on by a single throw after each
        // failure. When the loop ends, the next strike meets exactly the throws that were
        // accepted. A condition that no throws can meet would loop forever.
        for (BattleDice next = fight.battle.dice; !test(next); next = fight.battle.dice)
            fight.battle.dice.draw();
    }
    void give(int buffId, double param1, double param2 = 0) {
        // A failed assertion leaves only this helper; the test that called it goes on.
        ASSERT_TRUE(fight.battle.buffs.createBuff(&target, target, buffId, param1, param2, 2));
    }

    // The order of the members matters: the two heroes are references into the fight, and the blow
    // is taught through one of them.
    Fight fight;
    qyHero& attacker = fight.left(1);
    qyHero& target = fight.right(1);
    Blow& blow = fight.teach<Blow>(attacker, 0);
};

struct CampaignHitTest : HitTest {
    CampaignHitTest() : HitTest(BattleOptions{.combatType = COMBAT_TYPE_LEVEL}) {}
};

struct BossHitTest : HitTest {
    BossHitTest() : HitTest(BattleOptions{.combatType = COMBAT_TYPE_FRIENDBOSS}) {}
};

}  // namespace

TEST_F(HitTest, AsksAndThrowsInOrder) {
    /// Notes each question with the throws that were made before it.
    struct Curious final : qyBaseNormalAttack {
        bool note(char question) {
            // Draws from a copy of the starting dice until it stands where the battle's dice stand
            // now; the number of draws is the number of throws made since. Returning false answers
            // each question with no, and turns the damage ratio into 1 + 0.
            int thrown = 0;
            for (BattleDice from = start; !isSameRow(from, hero->battle.dice); from.draw()) ++thrown;
            asked += fmt::format("{}{} ", question, thrown);
            return false;
        }
        bool canClearImmuneShield(const qyHero&) override { return note('s'); }
        bool isMustViolent(const qyHero&) override { return note('v'); }
        bool isMustHit(const qyHero&) override { return note('h'); }
        double getDamageRatio(const qyHero&) override { return 1 + note('r'); }
        BattleDice start{0};
        std::string asked;
    };
    auto& skill = fight.teach<Curious>(attacker, 1);
    for (const auto& [step, letter] :
         {std::pair{EHitStep::Extra, 'e'}, {EHitStep::RoundShield, 't'}, {EHitStep::Landed, 'l'}}) {
        fight.battle.formula.addRule(step, EHitRole::Target, target, [&, letter](double damage, Hit&) {
            return damage + skill.note(letter);
        });
    }
    // A chance of 1 is enough to make the formula throw for a dodge. The rates of 0.5 below make
    // both guards uncertain, so each of them costs a throw as well.
    target.dodge.base = 1;
    target.damageOf(EAttackType::Physic).reduce.rate = target.pmReduce.rate = 0.5;
    give(BUFF_TYPE_MISC_DONGSHANG, 0);
    // The second throw decides the dodge, and a chance of 1 per mille succeeds on a 0 alone. Any
    // other value lets the hit land, so that the later steps are reached.
    loadDice([](BattleDice& dice) { return dice.draw(), dice.draw() > 0; });
    // Must come after the dice are loaded, or the throws spent on loading would be counted too.
    skill.start = fight.battle.dice;
    fight.battle.formula.calcDamage(attacker, target, skill);
    EXPECT_EQ(skill.asked, "s0 v0 h1 v2 r2 e3 t5 l6 ") << "critical, dodge, spread, two guards, frost";
}

TEST_F(HitTest, ThrowsTheSameDiceWhateverComesOfIt) {
    const auto draws = [&] { return fight.countDraws([&] { strike(); }); };
    EXPECT_EQ(draws(), 2) << "critical and spread; nobody dodges by chance 0";
    target.dodge.base = 100;
    EXPECT_EQ(draws(), 3);
    EXPECT_EQ(fight.countDraws([&] { strike(5); }), 3) << "a fixed damage throws for nothing";
    fight.battle.buffs.createBuff(&attacker, attacker, BUFF_TYPE_MISC_SHALU);
    // The buff on the attacker saves the critical's throw, which leaves dodge and spread. A sure
    // hit then saves the dodge's throw too, and only the spread is left.
    EXPECT_EQ(draws(), 2) << "certain things cost no throw";
    blow.mustHit = true;
    EXPECT_EQ(draws(), 1);
    target.set(EStatus::ImmunePhysic);
    EXPECT_EQ(draws(), 0);
}

TEST_F(CampaignHitTest, OnlyPlayersAreLucky) {
    target.dodge.base = attacker.dodge.base = 100000;
    // Critical and spread. The blow back, from the enemy to the player, also costs two throws, but
    // there they are dodge and spread.
    EXPECT_EQ(fight.countDraws([&] { strike(); }), 2) << "the enemy can't dodge";
    Blow& back = fight.teach<Blow>(target, 0);
    EXPECT_EQ(fight.countDraws([&] { fight.battle.formula.calcDamage(target, attacker, back); }), 2)
        << "the enemy strikes no critical hits";
}

TEST_F(HitTest, TheTowersBuffsRaiseAttributesWhileTheyStand) {
    // The values are ids of rows in the buff table, from which the parameters and the turns are
    // read.
    enum Buff { MaxHp = 10015, Violent = 10018, Tough = 10021, Sure = 10024, Dodge = 10027 };
    double violentRate = 0, dodge = 0;
    const auto bless = [&](qyHero& hero, Buff buff) {
        const qyBuffRecord& row = *g_BuffTable.getRecord(buff);
        ASSERT_TRUE(fight.battle.buffs.createBuff(&hero, hero, buff, row.param1, row.param2, row.round));
    };
    // Adds a rule that only listens: it stores the value that reaches this step and hands it on
    // unchanged.
    const auto listen = [&](EHitStep step, double& heard) {
        fight.battle.formula.addRule(step, EHitRole::Target, target,
                                     [&heard](double value, Hit&) { return heard = value; });
    };
    attacker.hit.base = 40;
    target.dodge.base = 100;
    attacker.violent.base = 100000;
    bless(attacker, Violent);
    bless(target, Tough);
    bless(attacker, Sure);
    bless(target, Dodge);
    listen(EHitStep::ViolentRate, violentRate);
    listen(EHitStep::Dodge, dodge);
    strike();
    // However high the attribute, the chance stops at 350. What buffs give or take comes after
    // that limit, so 350 + 150 can go beyond it.
    EXPECT_DOUBLE_EQ(violentRate, 350 + 150 - 150) << "one helps the attacker, the other the target";
    EXPECT_DOUBLE_EQ(dodge, 100 - 6 + 15);
    // Only the target's buffs go. Its 15 of dodge and its 150 against criticals vanish, while what
    // the attacker was given still counts in the next strike.
    fight.battle.buffs.removeHeroAllBuff(target);
    strike();
    EXPECT_DOUBLE_EQ(violentRate, 350 + 150);
    EXPECT_DOUBLE_EQ(dodge, 100 - 6);

    const double maxHp = attacker.maxHp;
    bless(attacker, MaxHp);
    EXPECT_DOUBLE_EQ(attacker.maxHp, maxHp * 1.15);
    fight.battle.buffs.removeHeroAllBuff(attacker);
    EXPECT_DOUBLE_EQ(attacker.maxHp, maxHp);
}

TEST_F(HitTest, NobodyDodgesTwiceInARow) {
    // So high a value is still held to a chance of 250 per mille, or every other strike would be
    // dodged.
    target.dodge.base = 100000;
    int dodges = 0;
    bool dodgedBefore = false;
    for (int i = 0; i < 500; ++i) {
        const bool dodged = strike().result == EDamageResult::Unhit;
        EXPECT_FALSE(dodged && dodgedBefore);
        dodges += dodged;
        dodgedBefore = dodged;
    }
    // About a hundred are to be expected: a chance near a quarter, with a dodge barring the next
    // one. The bound lies far enough below that to leave room for luck.
    EXPECT_GT(dodges, 50);
}

TEST_F(HitTest, ADodgeThatACriticalHitUndoesCountsAsOne) {
    target.dodge.base = 100000;
    // Replays the strike's first two throws in their order, the critical at 50 per mille and then
    // the dodge at 250.
    loadDice([](BattleDice& dice) { return dice.isSucceedRate(50) && dice.isSucceedRate(250); });
    EXPECT_EQ(strike().result, EDamageResult::Hit) << "they cancel each other";
    const auto dodges = [](BattleDice& dice) { return !dice.isSucceedRate(50) && dice.isSucceedRate(250); };
    // The dice now promise a dodge, but the cancelled one before counts as a dodge, and two in a
    // row are barred. The throw is made all the same, so the dice stay in step. The strike after
    // this one may dodge again.
    loadDice(dodges);
    EXPECT_EQ(fight.countDraws([&] { EXPECT_EQ(strike().result, EDamageResult::Hit); }), 3)
        << "thrown for, and lost";
    loadDice(dodges);
    EXPECT_EQ(strike().result, EDamageResult::Unhit);
}

TEST_F(HitTest, ModifiersFollowEachOther) {
    // Two sections halve the flat parts, which is where the divisions by 2 below come from.
    blow.damageSectionCount = 2;
    attacker.targetDebuffDamageAddRatio = 0.5;
    // The added 0.5 is for targets under a debuff; this status makes the target one.
    target.set(EStatus::Chenmo);
    attacker.addExtraDamage(0.25, 100);
    // A rate of 1 makes the guard certain, so the result doesn't hang on the dice.
    target.pmReduce = {.rate = 1, .ratio = 0.5, .abs = 40};
    give(BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC, 0.5, 20);
    give(BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.25, 11);
    // 1000, 1500, 1500 * (1 + 0.25 - 0.5) + 80 / 2, halved less 40 / 2, three quarters less 11 / 2, rounded
    // up.
    EXPECT_EQ(strike(1000).damage, 417);
    // The steps run 1000, 1500, 1165, 562.5 and 416.375, which was rounded up to 417. Times 1.1
    // the last is 458.01, hence 459.
    attacker.fv = 1;
    EXPECT_EQ(strike(1000).damage, 459) << "a tenth more for the stronger player, before the rounding";
    // 562.5 * 0.75 - 2500 is far below zero and is lifted to 1; a tenth more makes 1.1, rounded up
    // to 2.
    give(BUFF_TYPE_SHIELD_ROUNDREDUCE, 0.25, 5000);
    EXPECT_EQ(strike(1000).damage, 2) << "a floor of 1, and then that tenth";
}

TEST_F(HitTest, NoAttackAgainstNoDefenceStillScratches) {
    attacker.physicAttack.base = target.physicDefend.base = 0;
    EXPECT_GE(strike().damage, 1);
    EXPECT_LT(target.curHp, target.maxHp);
}

TEST_F(HitTest, ADamageBelowNothingFillsNoShield) {
    fight.battle.formula.addRule(EHitStep::RoundShield, EHitRole::Target, target,
                                 [](double, Hit&) { return -500; });
    // The shield must stay at 100: a negative damage taken from it as it is would make it 600. The
    // least damage of 1 gets past it as well.
    give(BUFF_TYPE_SHIELD_PHYSICMAGIC, 100);
    EXPECT_EQ(strike().damage, 1);
    EXPECT_EQ(target.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC), 100);
}

TEST_F(BossHitTest, WhatComesOnTopIsBeyondTheCapAndCounts) {
    // Attack less defence is 900, and five times that is the cap of 4500, however large the fixed
    // damage.
    EXPECT_EQ(strike(1e6).damage, 4500) << "five times what attack and skill give";
    fight.battle.formula.addRule(EHitStep::LandingExtra, EHitRole::Attacker, attacker,
                                 [](double, Hit&) { return 9999.5; });
    target.curMp = 0;
    // 4500 + 9999.5 is rounded up to 14500. With the first strike's 4500 that makes the 19000
    // missing below.
    EXPECT_EQ(strike(1e6).damage, 14500);
    EXPECT_EQ(target.curHp, target.maxHp - 19000);
    EXPECT_EQ(target.curMp, 3) << "for the capped part alone";
}

TEST_F(HitTest, NamedShieldsDoMoreThanAbsorb) {
    qyBuffSystem& buffs = fight.battle.buffs;
    give(BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN, 5000);
    EXPECT_EQ(strike(400).absorbed, 400);
    // The attacker is now taunted by the bearer of the shield. Once the shield is cleared the
    // taunt alone halves nothing, as the full 400 shows.
    attacker.chaofengSrc = &target;
    EXPECT_EQ(strike(400).absorbed, 200) << "the taunted strike half as hard";
    buffs.clearHeroShield(target);
    EXPECT_EQ(strike(400).damage, 400);

    give(BUFF_TYPE_SHIELD_HUOYANDUN, 100);
    // The shield takes a fifth off the whole strike, not just off the part it absorbs, and sets
    // the attacker alight.
    EXPECT_EQ(strike(400).damage, 320);
    EXPECT_TRUE(attacker.is(EStatus::Dianran));

    give(BUFF_TYPE_SHIELD_PHYSICMAGIC, 300);
    give(BUFF_TYPE_MISC_LIUCHAN, 3);
    give(BUFF_TYPE_MISC_LIUCHAN, 3);
    EXPECT_EQ(strike(800).damage, 400) << "halved once, however often it was given";
    // 800 is halved to 400, the shield takes 300 of it, and half of the remaining 100 goes back to
    // the attacker.
    EXPECT_EQ(attacker.behitStat, 50) << "half of what got through comes back";

    buffs.clearHeroShield(target);
    // One point of shield, so that any strike breaks it.
    give(BUFF_TYPE_SHIELD_BINGJIA, 1);
    strike(400);
    EXPECT_TRUE(attacker.has(BUFF_TYPE_MISC_DONGSHANG)) << "who breaks the ice is bitten";
}

TEST_F(HitTest, DamageGoesThroughItsStepsInOrder) {
    // Presses the critical chance down to its lower limit of 50 per mille, the number used in the
    // replay below.
    target.tough.base = 100000;
    const auto expectDamage = [&](double beforeSpread, std::string_view why) {
        // Foretells the strike on a copy of the dice, critical first and spread second, just as
        // the formula throws them. No throw for a dodge comes between, because the target's dodge
        // is 0. Rounding up is the last step, after the spread and the doubling.
        BattleDice dice = fight.battle.dice;
        const bool critical = dice.isSucceedRate(50);
        const double spread = dice.randomRange(0.98, 1.02);
        const Hit hit = strike();
        EXPECT_EQ(hit.result, critical ? EDamageResult::Violent : EDamageResult::Hit);
        EXPECT_DOUBLE_EQ(hit.damage, std::ceil(beforeSpread * spread * (critical ? 2 : 1))) << why;
    };
    expectDamage(900, "attack less defence");
    target.physicDefend.base = 800;
    // With a defence of 800 this gives 1000000 / 3400, about 294, where plain subtraction would
    // leave 200.
    expectDamage(1000.0 * 1000 / (800 * 4.25), "a defence of more than 0.6 of the attack counts otherwise");
    target.physicDefend.base = 100;
    attacker.pierceDamage.base = 100000;
    expectDamage(900 * 1.25, "piercing adds a quarter at most");
    attacker.pierceDamage.base = 0;
    blow.damageRatio = 2;
    blow.flat = 90;
    expectDamage(900 * 2 + 90, "ratio, then the flat part");
    blow.damageSectionCount = 3;
    expectDamage(900.0 / 3 * 2 + 90.0 / 3, "a third of both in each of three sections");
}

TEST_F(HitTest, ShieldsTakeTheirPartAndOnePointGetsThrough) {
    // The strike is physical, so this shield must stay out of it, large as it is. The other two
    // give 100 + 30 = 130, and 70 reach the hp.
    give(BUFF_TYPE_SHIELD_MAGIC, 5000);
    give(BUFF_TYPE_SHIELD_PHYSIC, 100);
    give(BUFF_TYPE_SHIELD_PHYSICMAGIC, 30);
    const Hit hit = strike(200);
    EXPECT_EQ(hit.absorbed, 130);
    EXPECT_EQ(hit.damage, 200) << "what shields took counts";
    EXPECT_EQ(target.curHp, target.maxHp - 70);
    give(BUFF_TYPE_SHIELD_PHYSICMAGIC, 5000);
    // The shield swallows the whole 200 and one point still goes through; both count, which makes
    // 201. The hp have lost 70 + 1 by now.
    EXPECT_EQ(strike(200).damage, 201);
    EXPECT_EQ(target.curHp, target.maxHp - 71);
}

TEST_F(HitTest, KillingPaysAndIsToldOnce) {
    const double before = attacker.curMp;
    EXPECT_TRUE(strike(target.curHp).killed);
    EXPECT_EQ(attacker.curMp, before + 30);
    // The target is dead already, so a further strike must not report the kill again.
    EXPECT_FALSE(strike(5).killed);
}

/// The rules of heroes run at their place in the chain, for whom they concern.
TEST_F(HitTest, HeroesJoinTheChain) {
    std::string order;
    const auto note = [&](char letter, double factor) {
        // The comma notes the letter first and then returns the changed damage.
        return [&order, letter, factor](double damage, Hit&) { return order += letter, damage * factor; };
    };
    qyCombatFormula& formula = fight.battle.formula;
    // The number after the step orders the rules within it: this one is added first but runs after
    // the rule with 6.
    formula.addRule({EHitStep::RoundShield, 7}, EHitRole::Target, target, note('c', 0.5));
    formula.addRule({EHitStep::RoundShield, 6}, EHitRole::TargetSide, target, note('g', 0.5));
    // Returns 0, yet the strike below still deals 400 * 0.5 * 0.5 = 100: at this step the damage
    // has been dealt, and the returned value no longer changes it.
    formula.addRule(EHitStep::Landed, EHitRole::Attacker, attacker, note('l', 0));
    // Never runs in these strikes, since it waits for the target to be the one who attacks.
    formula.addRule({EHitStep::RoundShield, 6}, EHitRole::Attacker, target, note('x', 0));
    EXPECT_EQ(strike(400).damage, 100);
    EXPECT_EQ(order, "gcl");
    // Takes the halving rules away. The attacker's own rule stays, and the full 400 shows again
    // that its 0 changes nothing.
    formula.removeRulesOf(target);
    EXPECT_EQ(strike(400).damage, 400);
}

TEST(BattleDice, ChancesArePerMilleInStepsOfAHundredth) {
    // Throws 100000 times and divides by 1000, so the result says how many of the hundred possible
    // values succeed.
    const auto successes = [](double perMille) {
        // Every value comes up often enough to be told from its neighbours.
        BattleDice dice(3);
        int count = 0;
        for (int i = 0; i < 100000; ++i) count += dice.isSucceedRate(perMille);
        return static_cast<int>(std::lround(count / 1000.0));
    };
    EXPECT_EQ(successes(0), 0);
    EXPECT_EQ(successes(1), 1);
    EXPECT_EQ(successes(9.9), 1);
    // A throw succeeds up to and including a tenth of the chance: 300 covers the values 0 to 30,
    // which are 31. For 500 / 3 the limit is 16.67, so 0 to 16 make 17. A chance of 0 is the
    // exception and covers none.
    EXPECT_EQ(successes(300), 31);
    EXPECT_EQ(successes(500 / 3.0), 17);
    EXPECT_EQ(successes(1000), 100);
}
