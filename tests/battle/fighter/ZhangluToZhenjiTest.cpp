/*
 * Checks what a row of fighters does in battle. Single casts are tables for expectCasts: the first
 * string of a pair gives a skill number and the conditions of the cast, the second the script it
 * must produce, with strikes, point changes, statuses and chance rolls in order. Neighbouring
 * cases often differ in one condition, so together they show its effect. What needs several casts,
 * rounds or a special line-up gets its own test, which sets up a Fight, calls beginQuietly, casts,
 * and reads the heroes' fields or the log.
 */
#include "tests/battle/BattleFixture.h"

TEST(Zhanglu, Casts) {
    expectCasts(
        "Zhanglu",
        {
            {"0", "@12 ~1 ~4 >1x0.5 >4x0.5"},
            {"1 unlucky", "@27 >*x0.4 ?300 @39 >*x0.4 ?300 @51 >*x0.4 ?300 @63 >*x0.4 ?300 @75 >*x0.4 ?300"},
            {"1 alone", "@27 >1x0.4 ?300 1+HUNMI:1 ..."},
            {"2 hp=0", "@20 a1hp+510"},
        });
}

// The number after e follows the energy. With skill 2 a start of 8 ends at e11, so the cast brings
// 3; a start of 9 reaches 12, which sets off the further strike at @61 and leaves e1. Under CHENMO
// the same 12 stays unspent, as e12. Skill 0 against a lone foe brings 2, so there it takes a
// start of 10.
TEST(ZhangzhaoSP, Casts) {
    expectCasts("ZhangzhaoSP",
                {
                    {"0", "@30 ~1 ~2 ~3 >1x0.5 ... >3x0.5 ..."},
                    {"0 alone", "@30 ~1 >1x0.5 1mp-10 a1mp+10 1+CHI* e2"},
                    {"0 energy=10 alone", "@30 ~1 >1x0.5 ... @61 >1x1.4 1+HUNMI:1 1+CHENMO:2 e1"},
                    {"1", "@61 >1x1 1+CHI* 1+HUNMI:1 >2x1 2+CHI* >3x1 3+CHI* >4x1 4+CHI* >9x1 9+CHI* e5"},
                    {"1 energy=7", "@61 >1x1 ... >9x1 9+CHI* @61 >1x1.4 ... >3x1.4 3+CHENMO:2 >4x1.4 >9x1.4 e5"},
                    {"2 energy=8", "@28 >4x2 4mp-15 a1mp+15 4+CHI* e11"},
                    {"2 energy=9 alone", "@28 >1x2 ... @61 >1x1.4 1+HUNMI:1 1+CHENMO:2 e1"},
                    {"2 energy=9 alone buff=CHENMO", "@28 >1x2 ... e12"},
                    {"2 foebuff=IMMUNE_ALLDAMAGE", "@28 4-IMMUNE_ALLDAMAGE >4x2 ..."},
                    {"4", ""},
                    {"4 foe=993", "@12 1mp-10 a1+DAMAMGE_PHYSICMAGIC(0.1):1"},
                });
}

TEST(ZhangzhaoSP, AnswersThreeSpellsARound) {
    Fight fight("3112", "993");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& mage = fight.right(1);
    fight.left(1).dodge = {};
    mage.curMp = 100;
    // Four spells but three answers: each answer costs the caster 10 mp, so 100 falls to 70 and
    // not to 60. The suspended round keeps all four within one count.
    for (int spell = 0; spell < 4; ++spell) {
        mage.skill(0)->execSkill();
        playOut(fight.battle);
    }
    EXPECT_EQ(mage.curMp, 70);
}

// A roll ?n reads as a chance out of a thousand: with unlucky the ?300 of skill 1 fails, yet the
// ?1000 of skill 3 succeeds. Awake, skill 1 still gives HUNMI on its first failed roll, but not on
// the four after it.
TEST(Zhangzhao, Casts) {
    expectCasts(
        "Zhangzhao",
        {
            {"0", "@15 >1x0.5 >2x0.5 >3x0.5"},
            {"0 awake alone", "@15 >1x0.5 1mp-10"},
            {"1 alone unlucky", "@37 >1x0.7 ?300"},
            {"1 awake unlucky", "@37 >1x0.7 ?300 1+HUNMI:1 >2x0.7 ?300 >3x0.7 ?300 >4x0.7 ?300 >9x0.7 ?300"},
            {"2", "@29 >*x1.5 *+CHENMO:2"},
            {"3", "?200 @15 1+CHENMO:2"},
            {"3 awake buff=SHIELD_ROUNDREDUCE unlucky", "?1000 @15 1+CHENMO:2"},
            {"3 alone", ""},
        });
}

TEST(Zhangzhao, GrowsFiveTimesFromTheFourthRoundOn) {
    Fight fight("3011", "991");
    fight.beginQuietly();
    qyHero& zhangzhao = fight.left(1);
    // A reference, so it shows the live ratio; a copy would stay at its value from before the
    // casts.
    const double& growth = zhangzhao.damageOf(EAttackType::Magic).ratio;
    fight.cast(*zhangzhao.skill(0));
    EXPECT_EQ(growth, 0);
    fight.runToRound(4);
    // The cast before round 4 left the ratio at 0 and uses up none of the five. From here it
    // climbs by 0.1 to 0.5 on the fifth cast and stays there on the sixth. The tolerance absorbs
    // the rounding of repeated additions.
    for (int casts = 1; casts <= 6; ++casts) {
        fight.cast(*zhangzhao.skill(0));
        EXPECT_NEAR(growth, 0.1 * std::min(casts, 5), 1e-9);
    }
}

TEST(ZhangzhongjingSP, Casts) {
    expectCasts(
        "ZhangzhongjingSP",
        {
            {"0 ally=Zhaoyun", "@30 a2hp+1010 a2+QINGXING:* ?300 a1hp+1010 a1+SHIELD_ROUNDREDUCE(0.5):2 e1"},
            {"0 ally=993 combo", "@30 a2hp+1010 a2+HP_UP(202):3 e1"},
            {"0 ally=Zhoutai unlucky", "@30 a2hp+1010 a2+SHIELD_ROUNDREDUCE(0.5):2 ?300 e1"},
            {"1 hp=10 without=4", "@42 a1hp+1010 a2hp+1010 a3hp+1010 a2+QINGXING:* a1+QINGXING:* e3"},
            {"2 without=4 fallen energy=4", "@17 a2hp+2010 e5"},
            {"2 without=4 fallen energy=5", "@13 a3hp+1010 a3+IMMUNE_ALLDAMAGE:1 ... a2hp+2010 e1"},
            {"2 without=4 hp=10 buff=ZUZHOU", "@17 a1-ZUZHOU a1+KANPO:2 a1hp+2010 e1"},
        });
}

TEST(Zhangzhongjing, Casts) {
    expectCasts("Zhangzhongjing", {
                                      {"0", "?200 @22 a2hp+510 @5 a1hp+510"},
                                      {"0 combo", "@22 a2hp+510"},
                                      {"1", "@25 a2hp+1510"},
                                      {"1 fallen", "@25 a3hp+1510"},
                                      {"2", "@16 ~1 >1x2 a2hp+*"},
                                      {"3", "?200 @22 a1hp+110"},
                                      {"3 unlucky", "?200"},
                                  });
}

// The three sweeps of skill 1 each grow by a tenth of the one before: 0.75, 0.825, 0.9075. A
// factor written 1.2/4 is the share of one blow, so four blows of 0.3 make up 1.2.
TEST(ZhaoyunSP, Casts) {
    expectCasts("ZhaoyunSP", {
                                 {"0 ally=993", "@8 >1x0.5 a1mp+5 e1"},
                                 {"0 ally=Zhaoyun", "@8 >1x0.5 a1mp+5 @8 >1x0.5 a1mp+5 e2"},
                                 {"0 ally=Zhaoyun combo energy=7", "@8 >1x0.5 a1mp+5"},
                                 {"0 alone without=3 energy=6",
                                  "@8 >1x0.5 a1mp+5 @52 >1x1.2/4 @59 >1x1.2/4 @66 >1x1.2/4 @73 >1x1.2/4 e0"},
                                 {"1 ally=993", "@9 >*x0.75 @9 >*x0.825 @9 >*x0.9075"},
                                 {"2", "@27 a1+SHIELD_ZHAOYUNSP(510):2"},
                             });
}

TEST(ZhaoyunSP, StrikesAColumnFromHisThirdBlowOn) {
    Fight fight("2102@1,2013@2,1012@3", "991@1,991@2");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    playOut(fight.battle);
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->dodge = {};
    const double before = fight.left(1).damageOf(EAttackType::Physic).ratio;
    fight.cast(*fight.left(1).skill(0));
    // All three blows land on right 1 and just one of them on right 2, so the first two must not
    // reach past their target.
    EXPECT_EQ(fight.said("left 1 ZhaoyunSP hits right 1").size(), 3);
    EXPECT_EQ(fight.said("left 1 ZhaoyunSP hits right 2").size(), 1);
    EXPECT_NEAR(fight.left(1).damageOf(EAttackType::Physic).ratio, before + 0.1, 1e-9);
}

// Skill 2 has a guard against bad luck: its first five hits roll ?300 and fail, the sixth brings
// HUNMI without a roll, and the seventh is back to rolling.
TEST(Zhaoyun, Casts) {
    expectCasts("Zhaoyun",
                {
                    {"0", "?500 @3 >1x0.7 >2x0.7 >3x0.7 @3 >1x0.7 >2x0.7 >3x0.7 e6"},
                    {"0 alone unlucky energy=9 combo",
                     "?500 @3 >1x0.7 @27 a1+SHIELD_ZHAOYUN(0.5):3 @16 a1mp+30 a1+DAMAMGE_PHYSICMAGIC(0.3):3 e0"},
                    {"0 alone unlucky buff=SHIELD_ZHAOYUN", "?500 @3 >1x0.7 a1hp+* e1"},
                    {"1 alone unlucky", "@39 >1x1/3 ?100 @45 >1x1/3 ?100 @50 >1x1/3 ?100 e3"},
                    {"2 alone unlucky",
                     "@8.333 >1x0.5 ?300 @20.33 >1x0.5 ?300 >1x0.5 ?300 >1x0.5 ?300 >1x0.5 ?300 >1x0.5 "
                     "1+HUNMI:1 >1x0.5 ?300 e7"},
                });
}

TEST(ZhenjiSP, Casts) {
    expectCasts(
        "ZhenjiSP",
        {
            {"0 without=3", "@13 a1hp+1510 a2hp+1510 a3hp+1510 a*+SHIELD_ROUNDREDUCE(0.5):2"},
            {"0 without=3 ally=Dianwei",
             "@13 a1hp+2020 a2hp+2020 a3hp+2020 a*+SHIELD_ROUNDREDUCE* @13 a1hp+2020 ..."},
            {"0 without=3 ally=Dianwei combo", "@13 a1hp+2020 a2hp+2020 a3hp+2020 a*+SHIELD_ROUNDREDUCE*"},
            {"1 hp=99",
             "@13 a1hp+1010 a2hp+1010 a3+DAMAMGE_PHYSICMAGIC(0.2):1 a3+SHIELD_PHYSICMAGIC(1010):* a3hp+1010"},
            {"1 without=3 buff=ZUZHOU",
             "@13 a1hp+1010 a1-ZUZHOU a2hp+1010 a3hp+1010 @33 a1mp+10 a2mp+10 a3mp+10"},
            {"2", "@18 >3x2 3mp-31 a1mp+31"},
        });
}

TEST(Zhenji, Casts) {
    expectCasts("Zhenji", {
                              {"0", "@7 a*+DAMAMGE_MAGIC(0.3):1 @26 a*mp+20 @21 >1x1 a2hp+*"},
                              {"0 combo", "@21 >1x1"},
                              {"1 without=4 fallen buff=ZUZHOU", "@13 a3hp+760 a1hp+760 a1-ZUZHOU a2hp+760"},
                              {"2 without=4", "@15 a1hp+360 a1mp+10 a2hp+360 a2mp+10 a3hp+360 a3mp+10"},
                              {"3 hp=0", "@20 a2hp+510 a2mp+70"},
                          });
}

TEST(Zhenji, HealsHerOwnSideInADuel) {
    Fight fight("1013@1,991@2", "4102");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& zhenji = fight.left(1);
    qyHero& lvbu = fight.right(1);
    // One more force than left 2, so that the duel picks her. The assertion below ends the test if
    // it did not, as healing outside a duel would prove nothing here.
    zhenji.force = fight.left(2).force + 1;
    fight.cast(*lvbu.bigSkill);
    ASSERT_EQ(lvbu.targetDuijue, &zhenji);
    fight.left(2).curHp = 1;
    lvbu.dodge = {};
    fight.cast(*zhenji.skill(0));
    EXPECT_GT(fight.left(2).curHp, 1);
}

TEST(ZhaoyunSP, LiftsTheDarknessAfterHisLastBlow) {
    Fight fight("2102", "991");
    fight.beginQuietly();
    qyHero& zhaoyun = fight.left(1);
    // Without his prelude the blows are over before the darkness would lift by itself.
    std::erase_if(zhaoyun.skillList, [](const auto& skill) { return skill->skillSeqIndex == 3; });
    zhaoyun.bigSkill->skillDurationTime = 10_f;
    fight.cast(*zhaoyun.bigSkill);
    EXPECT_FALSE(fight.battle.isDarkFor(zhaoyun));
}
