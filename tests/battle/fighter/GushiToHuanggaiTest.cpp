/*
 * Checks the fighters from Gushi to Huanggai by cast scripts, and in two fights the answer
 * HanxiandiSP gives to a critical hit. That answer is a passive cast which starts after the
 * attacker's blow, so one test lets it play out and the other interrupts the battle while it is
 * under way.
 */
#include "tests/battle/BattleFixture.h"

TEST(Gushi, Casts) {
    expectCasts("Gushi", {
        {"0", "@12 ~1 >1x0.7"},
        {"1", "@33 >1x1 >2x1 >3x1 >4x1 >9x1"},
        {"3 hp=0", ">1x0.5 >2x0.5 >3x0.5 >4x0.5 >9x0.5"},
    });
}

// Slot 3 frees him from HUNMI against the usual foe, but does nothing when the foe is Guojia.
TEST(HanxiandiSP, Casts) {
    expectCasts("HanxiandiSP", {
        {"0 alone", "@33 ~1 >1x1 1+CHAOFENG*"},
        {"1 ally=Guanyu", "@37 a2+IMMUNE_ALLDAMAGE:1 a2+DAMAMGE_PHYSICMAGIC:2"},
        {"2", "@23 >1x2/2 1+HUNLUAN:2 @31 >1x2/2 ..."},
        {"3 buff=HUNMI", "@20 a1-HUNMI"},
        {"3 buff=HUNMI foe=Guojia", ""},
    });
}

TEST(HanxiandiSP, ShrugsOffACriticalHitAndAnswersItStunned) {
    Fight fight("991", "4107");
    fight.battle.round.suspended = true;
    fight.begin();
    qyHero& attacker = fight.left(1);
    qyHero& emperor = fight.right(1);
    attacker.physicAttack = {.base = 1e6};
    attacker.nextMustViolent = true;
    // Stunned beforehand: the answer has to come even from a hero who can't act on his own turn.
    emperor.set(EStatus::Hunmi);
    fight.cast(*attacker.skill(0));
    playOut(fight.battle);
    // The product is 100'000; the 30'000 either way leaves room for the random spread of the hit.
    EXPECT_NEAR(emperor.maxHp - emperor.curHp, 1e6 * 2 * 0.5 * 0.1, 3e4);
    EXPECT_TRUE(attacker.is(EStatus::Hunluan));
}

TEST(HanxiandiSP, StrikesNobodyForAnAttackerWhoHasFallen) {
    Fight fight("991@1,991@2", "4107");
    fight.battle.round.suspended = true;
    fight.begin();
    qyHero& attacker = fight.left(1);
    qyHero& emperor = fight.right(1);
    attacker.nextMustViolent = true;
    emperor.set(EStatus::Hunmi);
    // Only starts the blow. The battle is then advanced step by step to the moment when the
    // emperor begins his answer.
    attacker.skill(0)->execSkill();
    while (!emperor.casting.busy() && fight.battle.clock.now() < 60_s) fight.battle.advance();
    // The loop above also ends after 60 seconds of battle time, so this tells a real answer from a
    // wait in vain.
    ASSERT_TRUE(emperor.casting.busy());
    // The attacker falls when the answer is already aimed at him. It must come to nothing and not
    // pass to the ally beside him, who has to keep full HP and stay unconfused.
    attacker.curHp = 0;
    playOut(fight.battle);
    EXPECT_EQ(fight.left(2).curHp, fight.left(2).maxHp);
    EXPECT_FALSE(fight.left(2).is(EStatus::Hunluan));
}

TEST(Huaman, Casts) {
    expectCasts("Huaman", {
        {"0", "@12 ~1 >1x1.2"},
        {"0 without=2", "@12 ~1 >1x1"},
        {"1", "@51 >3x2 3+CHENMO*"},
    });
}

TEST(Huangjinlishi, Casts) {
    expectCasts("Huangjinlishi", {
        {"0 alone", "@7 >1x1 1+CHAOFENG*"},
        {"1 hp=10", "@53 a1hp+60000"},
    });
}

// Awake, his bonus isn't in proportion to the HP lost: 40 percent missing gives 0.12, but 50
// percent gives 0.3.
TEST(Huanggai, Casts) {
    expectCasts("Huanggai", {
        {"0 alone", "@8 ~1 >1x1 1+CHAOFENG*"},
        {"0 alone hp=60 awake", "@15 a1+DAMAMGE_PHYSIC(0.12):1 @8 ~1 ..."},
        {"0 alone hp=50 awake", "@15 a1+DAMAMGE_PHYSIC(0.3):1 @8 ~1 ..."},
        {"1 alone", "@29 ~ @36 ~ @42 ~ ... @59 ~ ... >1x1/5 ..."},
        {"1 alone awake", "... >1x1/5 1+CHAOFENG* 1mp-30 ... >1x1/5 ... 1+CHAOFENG*"},
        {"2 alone awake", "@15 >1x2 1+CHAOFENG* 1mp-20 a1mp+20"},
        {"3 alone awake hp=0", ">1x1 1+SUODING*:2"},
    });
}

// What slot 2 adds depends on the foe: Daodunbing gets JIANGZHI and DIANRAN, while Guojia at half
// HP gets CHENMO instead.
TEST(HuanggaiSP, Casts) {
    expectCasts("HuanggaiSP", {
        {"0 alone foe=Guojia without=3", "@23 ~1 >1x1 1+CHAOFENG*"},
        {"0 alone foe=Daodunbing foebuff=IMMUNE_ALLDAMAGE", "~1 >1x0 ~1 >1x0 ~1 >1x0"},
        {"1 buff=ZUZHOU", "@10 a1-ZUZHOU a1+SHIELD_HUOYANDUN(30010):*"},
        {"2 alone foe=Daodunbing", "@48 ~1 >1x1 1+JIANGZHI:2 1+CHAOFENG* 1+DIANRAN:2"},
        {"2 alone foe=Guojia foehp=50", "@48 ~1 >1x1 1+CHAOFENG* 1+CHENMO*"},
        {"4 hp=0 without=3", "@10 a1hp+30000 @35 >1x0 1+DIANRAN:2"},
    });
}
