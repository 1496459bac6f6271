/*
 * Checks four fighters through tables of setups and expected scripts, and two of them also in
 * longer fights. One follows a store that fills while its owner is out of reach and is paid back
 * in a single blow. The other follows an exile that may hold one enemy at a time, where each cast
 * depends on whom the last one sent away. Both read the state between casts, so their steps can't
 * be reordered.
 */
#include "battle/buff/kind/PropertyBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Yuji, Casts) {
    expectCasts("Yuji", {
                            {"0", "@11 ~1 >1x1"},
                            {"0 foebuff=CHENMO", "@11 ~1 >1x1 a1hp+*"},
                            {"0 buff=YUJI", ""},
                            {"1 alone foebuff=CHENMO buff=QINGXING",
                             "@13 a1hp+810 ... a1-QINGXING ... a1+YUJI:30 1+CHAOFENG:2"},
                            {"2 alone", "@28 >1x2 1+HUNMI:1 1mp-* a1mp+*"},
                        });
}

TEST(Yuji, SavesUpInTheVoidAndPaysBackOnHisThirdTurn) {
    Fight fight("4007", "1");
    fight.begin();
    qyHero& yuji = fight.left(1);
    castUltimate(fight, yuji);
    // Counted from after the ultimate, so the three turns below are those spent in the void.
    const int turns = yuji.accumRoundCount;
    const double hp = yuji.curHp;
    ASSERT_TRUE(fight.runUntil([&] { return !yuji.is(EStatus::Yikong); }));
    EXPECT_EQ(yuji.accumRoundCount, turns + 3);
    // Nothing may have hurt or healed him while he was away.
    EXPECT_EQ(yuji.curHp, hp);
    const double saved = yuji.accumulator.value;
    EXPECT_GT(saved, 0);
    // The payback is 1.2 times the savings: 1000 saved would strike for 1200.
    EXPECT_DOUBLE_EQ(yuji.skill(3)->getDamageAbs(fight.right(1)), saved * 1.2);
    // Forgets the earlier hits, so the count at the end covers the payback alone.
    fight.lines.clear();
    // The payback empties the store, which is the sign that it has happened.
    ASSERT_TRUE(fight.runUntil([&] { return yuji.accumulator.value == 0; }));
    EXPECT_EQ(fight.said("left 1 Yuji hits").size(), 1);
}

TEST(YujiSP, Casts) {
    expectCasts("YujiSP", {
                              {"0", "@26 >2x3 2+LIUFANG:2"},
                              {"0 without=4", "@11 ~1 >1x1 1+DAMAMGE_PHYSICMAGIC(-0.3):2"},
                              {"1 alone", "@26 >1x3"},
                              {"2 alone", "@24 >1x1 1+RONGJIE:2"},
                              {"3 hp=0", "@10 a1hp+2010 a1+YUJI:30"},
                          });
}

TEST(YujiSP, OpensWithHisUltimateOnlyOnceAndHoldsOneExile) {
    Fight fight("4105", "1@1,1@2");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& yuji = fight.left(1);
    fight.right(1).dodge = fight.right(2).dodge = {};
    // The first attack is expected to open with the ultimate, and then the ultimate itself is
    // cast. After either one exactly one enemy may be in exile, which is what comparing the two
    // flags for inequality demands.
    for (qyBaseSkill* skill : {yuji.skill(0), yuji.bigSkill}) {
        fight.cast(*skill);
        EXPECT_NE(fight.right(1).is(EStatus::Liufang), fight.right(2).is(EStatus::Liufang));
    }
    // His second attack has to be the ordinary one again, known by the damage penalty it leaves,
    // as in the table row without skill 4.
    fight.cast(*yuji.skill(0));
    EXPECT_TRUE(fight.right(1).has(BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC));
    EXPECT_EQ(yuji.skill(0)->getDamageRatio(fight.right(1)), 1.5);

    // Nothing reaches the exile, though he has the most hit points.
    const int exile = fight.right(1).is(EStatus::Liufang) ? 1 : 2;
    // 3 - exile names the other slot: 2 for 1 and 1 for 2. Halving his hit points makes the exile
    // the stronger one, so a choice by hit points alone would pick the wrong man.
    fight.right(3 - exile).curHp /= 2;
    fight.cast(*yuji.bigSkill);
    EXPECT_TRUE(fight.right(3 - exile).is(EStatus::Liufang));
}

TEST(Yujin, Casts) {
    // Skill 1 changes between foehp=50 and foehp=51: at 50 the blow heals him by 20000, at 51 he
    // gets a damage bonus at 0 instead.
    expectCasts("Yujin", {
                             {"0 alone awake foebuff=ZUZHOU", "@7 >1x0.7 1+CHAOFENG:2 1mp-20"},
                             {"0 alone combo", "@7 >1x0.7"},
                             {"0 alone buff=CHENMO",
                              "@7 >1x0.7 1+CHAOFENG:2 @20 a1-CHENMO a1+DAMAMGE_PHYSICMAGIC(0.2):2"},
                             {"1 awake foehp=50", "@28 ~1 >1x2 a1hp+20000"},
                             {"1 awake foehp=51", "@0 a1+DAMAMGE_PHYSIC(0.5):2 @28 ..."},
                             {"2 awake", "@23 a1+DAMAMGE_DEFEND_PHYSIC(0.5):3 a1mp+30"},
                             {"3 hp=0 awake", "@20 a1hp+50010 @30 a[23]mp+20 a[23]mp+20"},
                         });
}

TEST(YujinSP, Casts) {
    // Without alone, skill 1 goes on after its first blow, from 1 at 38 to 4 at 43 and 9 at 48.
    expectCasts("YujinSP", {
                               {"0", "@29 >1x1 1+CHAOFENG:2 1+ZUZHOU* @13 >3x0.3 3+CHAOFENG:2"},
                               {"0 alone foe=Xunyu", "@29 >1x1 1+CHAOFENG:2"},
                               {"1 alone foebuff=CHAOFENG", "@38 >1x1 1+ZUZHOU* 1+CHENMO:2"},
                               {"1", "@38 ... @43 >4x1 ... @48 >9x1 ..."},
                               {"2 alone", "@20 * * a*+SHIELD_PHYSICMAGIC(20010):* a2hp+20010"},
                               {"4 hp=0", "@42 a1hp+50010"},
                           });
}
