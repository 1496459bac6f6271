#include "tests/battle/BattleFixture.h"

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
    /// The spread that the next hit gets when it throws that many dice before.
    double spreadAfter(int draws) {
        BattleDice dice = fight.battle.dice;
        while (draws--) dice.draw();
        return dice.randomRange(0.98, 1.02);
    }

    Fight fight;
    qyHero& attacker = fight.left(1);
    qyHero& target = fight.right(1);
    Blow& blow = fight.teach<Blow>(attacker, 0);
};

struct CampaignHitTest : HitTest {
    CampaignHitTest() : HitTest(BattleOptions{.combatType = COMBAT_TYPE_LEVEL}) {}
};

}  // namespace

TEST_F(HitTest, ThrowsTheSameDiceWhateverComesOfIt) {
    const auto draws = [&] { return fight.countDraws([&] { strike(); }); };
    EXPECT_EQ(draws(), 2) << "critical and spread; nobody dodges by chance 0";
    target.dodge.base = 100;
    EXPECT_EQ(draws(), 3);
    EXPECT_EQ(fight.countDraws([&] { strike(5); }), 3) << "a fixed damage throws for nothing";
    attacker.set(EStatus::Shalu);
    EXPECT_EQ(draws(), 2) << "certain things cost no throw";
    blow.mustHit = true;
    EXPECT_EQ(draws(), 1);
    target.set(EStatus::ImmunePhysic);
    EXPECT_EQ(draws(), 0);
}

TEST_F(CampaignHitTest, OnlyPlayersAreLucky) {
    target.dodge.base = attacker.dodge.base = 100000;
    EXPECT_EQ(fight.countDraws([&] { strike(); }), 2) << "the enemy can't dodge";
    Blow& back = fight.teach<Blow>(target, 0);
    EXPECT_EQ(fight.countDraws([&] { fight.battle.formula.calcDamage(target, attacker, back); }), 2)
        << "the enemy strikes no critical hits";
}

TEST_F(HitTest, NobodyDodgesTwiceInARow) {
    target.dodge.base = 100000;
    int dodges = 0;
    bool dodgedBefore = false;
    for (int i = 0; i < 500; ++i) {
        const bool dodged = strike().result == EDamageResult::Unhit;
        EXPECT_FALSE(dodged && dodgedBefore);
        dodges += dodged;
        dodgedBefore = dodged;
    }
    EXPECT_GT(dodges, 50);
}

TEST_F(HitTest, DamageGoesThroughItsStepsInOrder) {
    target.tough.base = 100000;
    const auto expectDamage = [&](double beforeSpread, std::string_view why) {
        BattleDice dice = fight.battle.dice;
        const bool critical = dice.isSucceedRate(50);
        const double spread = dice.randomRange(0.98, 1.02);
        const Hit hit = strike();
        EXPECT_EQ(hit.result, critical ? EDamageResult::Violent : EDamageResult::Hit);
        EXPECT_DOUBLE_EQ(hit.damage, std::ceil(beforeSpread * spread * (critical ? 2 : 1))) << why;
    };
    expectDamage(900, "attack less defence");
    target.physicDefend.base = 800;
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
    target.shields.set(EShield::Magic, 5000);
    target.shields.set(EShield::Physic, 100);
    target.shields.set(EShield::PhysicMagic, 30);
    const Hit hit = strike(200);
    EXPECT_EQ(hit.absorbed, 130);
    EXPECT_EQ(hit.damage, 200) << "what shields took counts";
    EXPECT_EQ(target.curHp, target.maxHp - 70);
    target.shields.set(EShield::PhysicMagic, 5000);
    EXPECT_EQ(strike(200).damage, 201);
    EXPECT_EQ(target.curHp, target.maxHp - 71);
}

TEST_F(HitTest, KillingPaysAndIsToldOnce) {
    const double before = attacker.curMp;
    EXPECT_TRUE(strike(target.curHp).killed);
    EXPECT_EQ(attacker.curMp, before + 30);
    EXPECT_FALSE(strike(5).killed);
}

/// The rules of heroes run at their place in the chain, for whom they concern.
TEST_F(HitTest, HeroesJoinTheChain) {
    std::string order;
    const auto note = [&](char letter, double factor) {
        return [&order, letter, factor](double damage, Hit&) { return order += letter, damage * factor; };
    };
    qyCombatFormula& formula = fight.battle.formula;
    formula.addRule(EHitStep::Caoren, EHitRole::Target, target, note('c', 0.5));
    formula.addRule(EHitStep::Guanyu, EHitRole::TargetSide, target, note('g', 0.5));
    formula.addRule(EHitStep::Landed, EHitRole::Attacker, attacker, note('l', 0));
    formula.addRule(EHitStep::Guanyu, EHitRole::Attacker, target, note('x', 0));
    EXPECT_EQ(strike(400).damage, 100);
    EXPECT_EQ(order, "gcl");
    formula.removeRulesOf(target);
    EXPECT_EQ(strike(400).damage, 400);
}

TEST(BattleDice, ChancesArePerMilleInStepsOfAHundredth) {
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
    EXPECT_EQ(successes(300), 31);
    EXPECT_EQ(successes(500 / 3.0), 17);
    EXPECT_EQ(successes(1000), 100);
}
