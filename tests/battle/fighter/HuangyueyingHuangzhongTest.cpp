/*
 * Pins down what the skills of four fighters do, mainly through tables handed to expectCasts. A
 * row pairs a setup, which starts with a skill number and may add conditions, with the record
 * expected from that cast. Rows that share a skill number but differ in conditions show what a
 * passive or a buff changes. The cap on the loss from a single hit has a test of its own, which
 * sets up a Fight by hand.
 */
#include "tests/battle/BattleFixture.h"

TEST(Huangyueying, Casts) {
    expectCasts("Huangyueying", {
        {"0 without=34", "@15 >1x1 1mp-20"},
        {"0", "@15 >1x1.5 ?200 1+JIAOXIE:1 1mp-20 @5 a1+DAMAMGE_MAGIC(0.2):2 @25 a1mp+30"},
        {"1 alone without=4", "@38 >1x0.7 1+ZUZHOU(-0.25):2"},
        {"2 fallen without=4", "@22 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.5):2 a2+DAMAMGE_DEFEND_PHYSICMAGIC(0.5):2"},
    });
}

TEST(HuangyueyingSP, Casts) {
    expectCasts("HuangyueyingSP", {
        {"0", "@10 ~1 >1x1 1+CANFEI*"},
        {"0 foebuff=SHIELD_ROUNDREDUCE", "@10 ~1 >1x1 ... 1+RONGJIE:2 ..."},
        {"1 alone", "@28 ~1 >1x2.3 1+RONGJIE:2 1+CANFEI* ?700"},
        {"1 without=3", "@28 ~* >*x2 ?700 ~* >*x2 ?700 ~* >*x2 ?700 ~* >*x2 ?700 ~* >*x2 ?700 1+HUNMI* 2+HUNMI* 3+HUNMI* 4+HUNMI* 9+HUNMI*"},
        {"1", "... 9+HUNMI* @19 a1+DAMAMGE_MAGIC(1.3):2 a1+KANPO:2"},
        {"4", "@6 a1+DAMAMGE_MAGIC(0.2):2 a1mp+20"},
    });
}

TEST(Huangzhong, Casts) {
    expectCasts("Huangzhong", {
        {"0 alone", "@15 a1+DAMAMGE_PHYSIC(0.2):1 1+SUODING*:2 @21 ~1 >1x1! ?300 1+CHENMO*"},
        {"0 combo unlucky", "@21 ~1 >1x1 ?300"},
        {"1 alone without=4 foebuff=SHIELD_ROUNDREDUCE", "@30 ~1 >1x1 1-SHIELD_ROUNDREDUCE"},
        {"2 without=34 foebuff=SUODING", "@21 ~1 >1x2!"},
    });
}

// The two rows of skill 1 with buff=ZUZHOU differ only in the foe's SHIELD_ROUNDREDUCE. With it
// the same blow comes twice, and ZUZHOU leaves him after the second.
TEST(HuangzhongSP, Casts) {
    expectCasts("HuangzhongSP", {
        {"0 alone hp=50", "@12 a1+DAMAMGE_PHYSIC(0.4):1 @31 ~1 >1x1 1+SUODING*:2"},
        {"0 alone hp=50 combo foebuff=SUODING", "@31 ~1 >1x1! a1hp+310 ..."},
        {"0 without=3 foehp=0 foebuff=ZUZHOU", "@31 ~* >*x1 ... @31 ~* >*x1 ..."},
        {"1 alone without=3 buff=ZUZHOU", "@27 ~1 >1x2"},
        {"1 alone without=3 buff=ZUZHOU foebuff=SHIELD_ROUNDREDUCE", "@27 ~1 >1x2 1-SHIELD_ROUNDREDUCE @27 ~1 >1x2 a1-ZUZHOU"},
        {"1 without=3 foehp=0", "@27 ~* >*x2 ... @31 ~* >*x1 ..."},
        {"2 without=3 foehp=0", "@46 >1x2 ... a1+DAMAMGE_PHYSIC(1):1 ... @31 ~* >*x1 ..."},
    });
}

TEST(HuangyueyingSP, LosesNoMoreThanThreeTenthsToAHit) {
    Fight fight("2106", "991");
    fight.beginQuietly(1000);
    // A base of a million puts the raw damage far above 1000 hit points, so the result shows the
    // cap alone: 1000 - 300 = 700.
    fight.right(1).physicAttack = {.base = 1e6};
    fight.cast(*fight.right(1).skill(0));
    EXPECT_EQ(fight.left(1).curHp, 700);
}
