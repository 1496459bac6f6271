/*
 * Checks the skills of these fighters against cast scripts, in which e followed by a number is the
 * energy left at the end. Separate fights cover what one cast can't show: a bonus that mustn't
 * stack, a heal that is doubled once, a skill that repeats after a kill and a heal at the start of
 * a turn. Those fights set HP and energy by hand immediately before the cast, since the skills
 * choose their effect by them.
 */
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(DaqiaoSP, Casts) {
    expectCasts("DaqiaoSP", {
        {"0", "@20 a*hp+510 a*hp+510 a1mp+10 e2"},
        {"1", "@35 a*+SHIELD_CANGHAIDUN(1010)* a*+SHIELD_CANGHAIDUN(1010)* a*+SHIELD_CANGHAIDUN(1010)*"},
        {"2 fallen", "@15 a3hp+2010 a3+SHIELD_PHYSICMAGIC_DAQIAO(2010)* e1"},
        {"2 energy=4 hp=60 buff=ZUZHOU", "@15 a2hp+2010 a2+SHIELD* @15 a1hp+1010 a1-ZUZHOU e0"},
        {"4 hp=0 foebuff=KANPO", "@35 1-KANPO a1hp+2010 @35 a*+SHIELD_CANGHAIDUN* ..."},
    });
}

// Slot 4 needs a control effect on herself: it gives the foe the same one, frees her and then
// strikes for 0.2. Without such an effect the script is empty.
TEST(Daqiao, Casts) {
    expectCasts("Daqiao", {
        {"0", "@11 ~1 >1x0.8 1mp-10"},
        {"0 awake", "@11 ~1 >1x0.8 1mp-10 a1mp+10"},
        {"0 combo", "@11 ~1 >1x0.8"},
        {"1", "@33 a*+SHIELD_PHYSICMAGIC_DAQIAO(510)* ..."},
        {"2 alone", "@10 >1x1.5 1+HUNMI:1"},
        {"3", "1mp-10"},
        {"4", ""},
        {"4 alone buff=HUNMI", "@17 1+HUNMI:1 a1-HUNMI >1x0.2"},
        {"4 alone buff=CHENMO awake hp=50", "@17 1+CHENMO:2 a1-CHENMO >1x0.2 a1hp+10000"},
    });
}

TEST(Dengai, Casts) {
    expectCasts("Dengai", {
        {"0 without=2", "@17 ~1 >1x1"},
        {"0 alone foebuff=IMMUNE_ALLDAMAGE", "@17 ~1 1-IMMUNE_ALLDAMAGE >1x1.2"},
        {"1", "@27 ~4 >4x2"},
    });
}

// Coming back from 0 HP costs three points of energy. With two the script stays empty; with three
// he is healed and the store ends at 0.
TEST(DianweiSP, Casts) {
    expectCasts("DianweiSP", {
        {"0 alone", "@9 ~1 >1x0.7 ?* 1+HUNMI:1"},
        {"0 unlucky", "@9 ~4 ... >*x0.7 ?* e1"},
        {"0 unlucky energy=3 hp=50", "@10 a1hp+1010 @9 ~4 ... @9 ~4 ..."},
        {"1 without=3", "@47 a1+SHIELD_PHYSICMAGIC(3010)* e1"},
        {"1 energy=1", "@47 a1+SHIELD_PHYSICMAGIC(3010)* @70 a1+SHALU:2 e3"},
        {"2", "@49 >4x2 e1"},
        {"4 hp=0 energy=2", ""},
        {"4 hp=0 energy=3", "@12 a1hp+3010 e0"},
    });
}

TEST(Diaochan, Casts) {
    expectCasts("Diaochan", {
        {"0 hp=50", "@8 >1x0.9 1mp-20 ?200 1+HUNMI:1 @19 a1hp+110"},
        {"0 without=4", "@8 >1x0.7 1mp-20"},
        {"0 awake unlucky", "@8 >1x1.35 1mp-20 ?500"},
        {"0 combo", "@8 >1x0.9"},
        {"1 awake unlucky", "@63 >*x1 ?200 ... 3+CHENMO:2"},
        {"2 alone", "@27 >1x1.5 1+HUNMI:1"},
    });
}

TEST(Dingfeng, Casts) {
    expectCasts("Dingfeng", {
        {"0 alone awake", "@14 >1x1 1+CHAOFENG:2"},
        {"0 alone awake combo buff=SHIELD_ROUNDREDUCE_DINGFENG", "@14 >1x1.5"},
        {"1 alone buff=SHIELD_ROUNDREDUCE_DINGFENG", "@37 >1x2 1+HUNMI:1"},
        {"1 alone awake buff=SHIELD_ROUNDREDUCE_DINGFENG", "@37 >1x4 1+HUNMI:1"},
        {"2 awake hp=50", "@11 a1mp+20 a1+SHIELD_ROUNDREDUCE_DINGFENG(0.7):3 a1hp+20000"},
        {"3", ""},
        {"3 buff=ZUZHOU hp=50", "@17 a1+DAMAMGE_PHYSIC(0.5):3 a1hp+5010 a2hp+5010 a3hp+5010"},
        {"4 hp=0", ""},
        {"4 hp=0 awake", "a3mp+20 a3+SHIELD_ROUNDREDUCE_DINGFENG(0.7):3"},
    });
}

TEST(DongbaiSP, Casts) {
    expectCasts("DongbaiSP", {
        {"0 unlucky", "@45 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.3):1 @48 >1x1.2 ?500 e1"},
        {"0 unlucky fallen", "@48 >1x1.2 ?500 @48 >1x1.2 ?500 e1"},
        {"0 combo buff=BAOZOU", "@48 >1x1.2 1+HUNMI:1 e1"},
        {"1 alone without=4", "@62 >1x1/4 @73 >1x1/4 @86 >1x1/4 @90 >1x1/4 e1"},
        {"3 without=4 energy=4 fallen", "@15 a1+BAOZOU(0.3):2 @62 ... @142 >4x1.1 e0"},
        {"4", "a1mp+20"},
        {"4 fallen", ""},
        {"2 without=4", "@48 >*x1 >*x1 >*x1 @51 >4x1 @54 >9x1"},
        {"2 without=4 alone buff=BAOZOU", "@48 >1x1 @29 a1+SHIELD_PHYSICMAGIC_DONGBAI* e1"},
    });
}

// In the case with hp=30 and foehp=80 the two trade places: the 50000 that passes from the foe to
// him is the gap between 80 and 30 percent.
TEST(DongzhuoSP, Casts) {
    expectCasts("DongzhuoSP", {
        {"0 alone hp=50", "@42 >1x1 1+CHAOFENG:2 ?200 1+CHENMO:2 a1hp+5010 ?100 1+HUNMI:1 e1"},
        {"1 alone without=3", "@42 >1x1.5 @52 >1x1.5 @72 >1x1.5 1+CHAOFENG:2"},
        {"1 alone without=3 hp=30 foehp=80", "1hp-50000 a1hp+50000 @57 >1x1.5 1+CHAOFENG:2 e1"},
        {"2 without=3 hp=50", "@42 >2x0.2 a1hp+20010"},
        {"4 hp=0 energy=2", "@36 a1hp+50010 e0"},
    });
}

TEST(DongzhuoSP, GoesOnAfterEveryKill) {
    Fight fight("4108", "1,1,1");
    fight.beginQuietly();
    // Any hit now kills. Slot 2 strikes one enemy at a time, so a single cast can clear all three
    // only by starting again after each kill, and it has to stop once nobody is left.
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->curHp = 1;
    fight.cast(*fight.left(1).skill(2));
    EXPECT_EQ(fight.battle.getLivedHeroCount(ForceType::Right), 0);
}

// The chance of a stun is split over the three blows just as the damage is: 100 each, or awake 500
// / 3 = 166.7. In slot 2 the limit is 30 percent, included: at 31 he only heals.
TEST(Dongzhuo, Casts) {
    expectCasts("Dongzhuo", {
        {"0 alone awake hp=50", "@10 >1x1.2 1+CHAOFENG:2"},
        {"0 alone awake hp=50 foebuff=ZUZHOU", "@10 >1x1.2 1+CHAOFENG:2 @22 a1hp+20010"},
        {"1 alone awake hp=50 unlucky", "@35 >1x0.7/3 ?166.7 ... @22 a1hp+20010"},
        {"0 alone combo without=3", "@10 >1x1"},
        {"1 alone unlucky", "@35 >1x0.7/3 ?100 @43 >1x0.7/3 ?100 @53 >1x0.7/3 ?100"},
        {"2 hp=31", "@22 a1hp+20010"},
        {"2 hp=30", "@17 a1mp+30 a1hp* @22 a1hp+*"},
    });
}

TEST(Dongzhuo, SwellsByHalfOnce) {
    Fight fight("4011", "1");
    fight.beginQuietly();
    qyHero& dongzhuo = fight.left(1);
    for (int cast = 0; cast < 2; ++cast) {
        // Brought low before both casts, so that the second meets the condition for swelling too.
        // The expected maximum is the same after each: one and a half times the base plus the flat
        // part of slot 4.
        dongzhuo.curHp = 1;
        fight.cast(*dongzhuo.skill(2));
        EXPECT_NEAR(dongzhuo.maxHp, 1.5 * dongzhuo.baseMaxHp() + dongzhuo.skill(4)->getDamageAbsBase(), 1);
    }
}

TEST(DaqiaoSP, DoublesTheHealAfterHerTideButNotItsShield) {
    Fight fight("3117,991", "991");
    fight.beginQuietly();
    qyHero& daqiao = fight.left(1);
    qyHero& ally = fight.left(2);
    qyBaseSkill& spring = *daqiao.skill(2);
    const double heal = daqiao.magicAttack * 2 + spring.getDamageAbsBase();
    // One short of the five that set off her tide. The first cast adds the fifth and heals
    // normally, the second heals double, and the third is back to normal, hence 1, 2, 1.
    daqiao.energy.addCount(4);
    for (const int times : {1, 2, 1}) {
        // Starting from 1 each time makes the HP gained readable straight from curHp.
        ally.curHp = 1;
        fight.cast(spring);
        EXPECT_NEAR(ally.curHp - 1, times * heal, 1);
    }
    // The ally has been healed four times the amount in all, but the shield has grown by one
    // amount a cast, so it stands at three. The tolerance allows 1 for each cast.
    EXPECT_NEAR(ally.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO), 3 * heal, 3);
}

TEST(DongzhuoSP, HealsByHisEnergyInHisTurn) {
    Fight fight("4108", "991");
    fight.beginQuietly(100'000);
    qyHero& dongzhuo = fight.left(1);
    fight.runToRound(2);
    // Given only once round 2 has been reached, so earlier turns can't use it up. Three points
    // heal 15'000, which is 5'000 a point or 5% of the 100'000 the fight begins with: 1000 +
    // 15'000 = 16'000.
    dongzhuo.energy.addCount(3);
    dongzhuo.curHp = 1000;
    ASSERT_TRUE(fight.runUntil([&] { return dongzhuo.curHp != 1000; }));
    EXPECT_NEAR(dongzhuo.curHp, 16'000, 1);
}
