/*
 * Covers a family of fighters with tables of single casts, then with fights for the rules that
 * need a history: wounds counted up, a limit within a round, an ally killed and brought back.
 * Those fights set hp, mp or the last attacker by hand just before the cast that matters, so the
 * order of the lines is part of each test.
 */
#include "tests/battle/BattleFixture.h"

TEST(Sunce, Casts) {
    // Rows that differ in one condition show what that condition does. With foebuff=BAOFENG the
    // skill in slot 2 deals the same x1.5 but adds HUNMI, and with hp=50 slot 3 is expected to do
    // nothing.
    expectCasts("Sunce", {
        {"0 alone", "@6 >1x1 ?500 1+BAOFENG:30"},
        {"0 alone hp=40 unlucky", "@14 a1+BAWANG(0.3):1000 @6 >1x1 ?500"},
        {"0 alone buff=BAWANG", "?300 @6 >1x1 ?500 1+BAOFENG:30 @6 >1x1 ?500 ..."},
        {"1", "@26 ~1 >1x1.5"},
        {"1 alone foebuff=BAOFENG", "@26 ~1 ... @36 ~1 ... >1x1.5"},
        {"2 alone", "@17 >1x1.5"},
        {"2 alone foebuff=BAOFENG", "@17 >1x1.5 1+HUNMI*"},
        {"3 hp=50", ""},
        {"3 buff=CHAOFENG", "@14 a1-CHAOFENG a1+BAWANG(0.3):1000"},
        {"4 hp=0", "@20 >1x1 1+HUNMI*"},
    });
}

TEST(SunceSP, Casts) {
    expectCasts("SunceSP", {
        {"0 alone", "@17 >1x0.75 1mp-* a1mp+* @6 >1x1"},
        {"0 alone without=4 foebuff=CHAOFENG buff=BAWANG_SP", "@6 >1x1! @6 >1x1! a1hp+*"},
        {"0 alone combo foebuff=CHAOFENG", "@6 >1x1"},
        {"1 without=4", "@26 ~4 ... @36 ~9 ... >9x1.5"},
        {"2 without=4 buff=ZUZHOU", "@14 a1-ZUZHOU a1+BAWANG_SP(0.3):2"},
        {"3", "a1mp+20"},
    });
}

TEST(SunhaoSP, Casts) {
    // Slot 1 shows what without=4 takes away: with it the three blows share a ratio of 3, so 1
    // each, and without it they share 4 and HUNMI follows.
    expectCasts("SunhaoSP", {
        {"0 alone", "?1000 @43 >1x2.5"},
        {"1 without=4", "@43 >3x3/3 @56 >3x3/3 @86 >3x3/3 3mp-* a1mp+*"},
        {"1", "@43 >3x4/3 3+HUNMI* ..."},
        {"2", "@39 >3x3/3 3+FENGYIN* @49 >3x3/3 ... @59 >3x3/3 ... a1mp+50 a2mp+50 a3mp+50 ..."},
        {"2 without=34", "@39 >3x2/3 ... a3mp+50 @43 >3x3/3 ..."},
    });
}

TEST(Sunjian, Casts) {
    // The number after the slash matches the count of blows: 0.35/2 appears twice and 0.7/4 four
    // times, so one of those four blows has a ratio of 0.175.
    expectCasts("Sunjian", {
        {"0 alone", "@10 >1x0.35/2 1+CHAOFENG* @17 >1x0.35/2 ..."},
        {"1 alone", "@37 >1x0.7/4 @48 >1x0.7/4 @59 >1x0.7/4 @72 >1x0.7/4 1mp-30"},
        {"2", "@18 >1x2 1+DAMAMGE_PHYSIC(-0.5):2"},
        {"4 hp=0", ""},
        {"4 hp=0 ally=3023 unlucky", "@20 ?500 ?500 ... a2hp+30010"},
    });
}

TEST(SunjianSP, Casts) {
    expectCasts("SunjianSP", {
        {"0 alone", "@10 >1x1/3 1+CHAOFENG* @15 >1x1/3 ... @24 >1x1/3 ..."},
        {"1 energy=4", "@27 >3x3 3+DONGYAO:1"},
        {"2 energy=5", "@20 >3x2 3+DONGYAO:1 @20 >3x2 3mp-62 a1mp+62 ..."},
        {"4 hp=0", "@20 a1hp+30010 e4"},
    });
}

TEST(SunquanSP, Casts) {
    expectCasts("SunquanSP", {
        {"0 fallen", "@23 a1+SHIELD_PHYSICMAGIC_SUNQUAN(2010):* a1+RONGGUANG:2 a2+SHIELD_PHYSICMAGIC_SUNQUAN(2010):* a2+RONGGUANG:2"},
        {"0 without=2", "@27 >1x1 ?300 1+CHENMO*"},
        {"1 alone", "@30 >1x3 a1+SHIELD_PHYSICMAGIC*"},
        {"3 foe=3023", "@15 >1x0.3 1mp-20"},
    });
}

TEST(Sunshangxiang, Casts) {
    expectCasts("Sunshangxiang", {
        {"0 hp=50", "@13 a1+DAMAMGE_PHYSIC(0.3):1 @8 >4x1 @13 a1hp+1010"},
        {"0 combo hp=50", "@8 >4x1"},
        {"0 awake without=3 foehp=0", ">1x1 a1hp+* a1hp+*"},
        {"1 without=3", "?500 @8 >4x2 @8 >4x2"},
        {"1 without=3 unlucky", "?500 @26 >1x0.6 >2x0.6 >3x0.6 >4x0.6 >9x0.6"},
        {"1 without=23 unlucky awake", "?500 >4x2 ?500 >4x2 ?500"},
        {"2 without=3 alone awake foebuff=CHAOFENG", "@26 >1x4"},
    });
}

TEST(SunshangxiangSP, Casts) {
    // At energy=5 the ratio is 6, but it falls to 3 under without=34, which also removes the
    // healing. With foehp=0 the skill goes on to the other enemies at 3.6.
    expectCasts("SunshangxiangSP", {
        {"0", "@53 >9x3 9+POJIA:2 a1hp+3020 e1"},
        {"1 energy=5 without=34", "@53 >9x3 9+POJIA:2"},
        {"1 energy=5", "@53 >9x6 9+POJIA:2 a1hp+6070 e1"},
        {"1 foehp=0", ">9x3 ... >1x3.6 ... >2x3.6 ... >3x3.6 ... >4x3.6 ..."},
        {"2 alone", "@36 >1x1 1+POJIA:2 a1hp+1020 e1"},
        {"2 alone foebuff=POJIA", "@36 >1x1 1+HUNMI* ..."},
    });
}

TEST(SunhaoSP, KillsAnAllyInHisCrueltyBringsItBackAndLetsLoose) {
    Fight fight("3104@1,991@2", "991@1");
    fight.beginQuietly();
    qyHero& sunhao = fight.left(1);
    for (int blows = 0; blows < 5; ++blows) fight.cast(*fight.right(1).skill(0));
    // The rest depends on a full count of five, so the test stops here if the blows didn't add up.
    ASSERT_EQ(sunhao.counter->getCount(), 5);
    // One point of life makes sure that his blow on the ally kills it.
    fight.left(2).curHp = 1;
    fight.cast(*sunhao.skill(0));
    EXPECT_FALSE(fight.left(2).isDie());
    // At least three of the five must be spent. A small remainder is allowed, since the exact
    // number isn't what this test is about.
    EXPECT_LE(sunhao.counter->getCount(), 2);
    EXPECT_EQ(fight.said("left 1 SunhaoSP hits").size(), 4) << "the ally, and the three blows of the ultimate";
    EXPECT_EQ(sunhao.accumulator.value, 0);
    EXPECT_TRUE(sunhao.is(EStatus::ShedsDebuffs));
    EXPECT_FALSE(sunhao.look.turned);
}

TEST(Sunjian, GetsHalfHisWoundsBackBeforeHisNextSkill) {
    Fight fight("3002@1", "991@1");
    fight.beginQuietly();
    qyHero& sunjian = fight.left(1);
    // Half of 80 would leave 40 missing. The 20 absorbed must count too, which is why the check
    // below expects 30.
    sunjian.addHp(nullptr, -80, {.absorbed = 20});
    fight.cast(*sunjian.skill(0));
    // Casting a second time shows that the same wound isn't paid back again: the missing life must
    // still be 30 after both casts.
    fight.cast(*sunjian.skill(0));
    EXPECT_EQ(sunjian.maxHp - sunjian.curHp, 30);
}

TEST(SunquanSP, CountersTwiceARoundAndSharesWhatHeTookFromWu) {
    Fight fight("3114@1,991@2", "3023@1");
    fight.beginQuietly();
    qyHero& sunquan = fight.left(1);
    // Nobody has struck him in this fight, so the target of his counter is named by hand.
    sunquan.lastAttacker = &fight.right(1);
    fight.right(1).curMp = 90;
    for (int blows = 0; blows < 3; ++blows) fight.cast(*sunquan.skill(3));
    // Two counters take 20 each, 90 to 70 to 50. The third cast takes nothing.
    EXPECT_EQ(fight.right(1).curMp, 50);

    fight.battle.round.suspended = true;
    fight.left(2).set(EStatus::Canfei, false);
    // Starting the ally from zero makes its share plain: 20, out of the 40 that were taken from
    // the enemy.
    fight.left(2).curMp = 0;
    fight.cast(*sunquan.skill(2));
    EXPECT_EQ(fight.left(2).curMp, 20);
}
