/*
 * Pins down what these fighters do when they cast. A table row pairs a setup, which opens with a
 * skill's slot and may add conditions, with the text expected of the cast; x is the damage ratio,
 * and x1.7/2 is a ratio of 1.7 split over two blows. Where one cast from a simple setup can't show
 * a rule, a Fight is built by hand and its heroes and spoken lines are read directly.
 */
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Mifuren, Casts) {
    expectCasts("Mifuren", {
        {"0", "@16 >1x1 @19 a2hp+110"},
        {"0 combo", "@16 >1x1"},
        {"1 awake", "@48 >2x1.5 a2hp+* a2+SHIELD_ROUNDREDUCE(0.5):2 @19 a2hp+110 a2mp+20"},
        {"1 without=3 foebuff=IMMUNE_ALLDAMAGE", ">2x0 ..."},
        {"2 awake without=3", "@0 a2+HP_UP(510):2"},
        {"2 awake without=3 hp=49", "@0 a1+HP_UP(1020):2"},
    });
}

TEST(Mizhu, Casts) {
    expectCasts("Mizhu", {
        {"0 alone", "@6 >1x1 1+CHAOFENG* @18 a1hp+2010"},
        {"1 fallen without=2", "@27 a2hp+160 a2+IMMUNE_ALLDAMAGE:1 a1hp+160 a1+IMMUNE_ALLDAMAGE:1"},
    });
}

TEST(Pangde, Casts) {
    // The rows with hp=31 and hp=30 hold the limit from both sides: 30 already brings the healing
    // and the buff before the blow, 31 doesn't.
    expectCasts("Pangde", {
        {"0 alone hp=31", "@14 >1x1 1+CHAOFENG*"},
        {"0 alone hp=30", "@18 a1hp+110 a1+DAMAMGE_PHYSICMAGIC(0.5):1 @14 >1x1 1+CHAOFENG*"},
        {"1 fallen", "@27 a1+SHIELD_PHYSICMAGIC(20010):* a2+SHIELD_PHYSICMAGIC(20010):*"},
        {"2 buff=ZUZHOU", "@15 a1-ZUZHOU a1hp+1010"},
    });
}

TEST(PangdeSP, Casts) {
    expectCasts("PangdeSP", {
        {"0 hp=55", "@14 >1x1.8"},
        {"1 alone hp=90", "@50 >1x1.7/2 a1+SHIELD_PHYSICMAGIC* @60 >1x1.7/2"},
        {"2", "@51 >1x2/2 1+CHAOFENG* @57 >1x2/2 ... 1+CHAOFENG* ..."},
    });
}

TEST(Pangtong, Casts) {
    expectCasts("Pangtong", {
        {"0", "@5 a1hp+110 a2hp+110 a3hp+110 @10 a2hp+510"},
        {"1 without=3", "@45 a2hp+1510"},
        {"1 without=3 fallen", "@43 a3hp+1510"},
        {"2 without=3", "@0 a2hp+810 a2+HP_UP(162):3"},
        {"4 hp=0", "@20 a2hp+510 a2+IMMUNE_ALLDAMAGE:1"},
    });
}

TEST(PangtongSP, Casts) {
    expectCasts("PangtongSP", {
        {"0 energy=2", "@19 a2mp+20 a2hp+1230"},
        {"0 hp=10 mp=50", "@19 a1hp+1010"},
        {"1", "@62 a1hp+1010 a2hp+1010 a3hp+1010 a*+FENGMING(1000):2 e1"},
        {"2 fallen", "@24 a3hp+2010 a3+FENGMING(1000):2 e1"},
        {"3 hp=0", "@14 a1hp+1010"},
    });
}

TEST(Panzhang, Casts) {
    expectCasts("Panzhang", {
        {"0", "@22 ~1 >1x1.2 ?100 1+CHENMO*"},
        {"0 without=2", "@22 ~1 >1x1"},
        {"1", "@26 ~1 ... @32 ~* ... @40 ~* ... >*x3/3"},
    });
}

TEST(PangdeSP, GetsNoShieldFromTheBlowThatKillsHim) {
    Fight fight("4106@1", "991@1");
    fight.beginQuietly();
    fight.left(1).curHp = 1;
    fight.cast(*fight.right(1).skill(0));
    // The next check looks for a line that must be missing, which would also hold if the blow had
    // not killed him. His death has to be certain first.
    EXPECT_TRUE(fight.left(1).isDie());
    EXPECT_TRUE(fight.said("PangdeSP is given buff 4001").empty());
}

TEST(PangdeSP, WoundsShieldHimAndHeSpendsTheShieldToGrowFiveTimes) {
    Fight fight("4106@1", "991@1");
    fight.beginQuietly();
    qyHero& pangde = fight.left(1);
    // Six turns are one more than the growth allows. In the sixth the shield is still spent, but
    // maxHp stays as it was.
    for (int turn = 1; turn <= 6; ++turn) {
        fight.cast(*fight.right(1).skill(0));
        EXPECT_GT(pangde.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC), 0);
        // Read after the enemy's blow, so that only a change made by his own cast counts as
        // growth.
        const double before = pangde.maxHp;
        fight.cast(*pangde.skill(0));
        EXPECT_EQ(pangde.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC), 0);
        EXPECT_EQ(pangde.maxHp != before, turn <= 5) << turn;
    }
}
