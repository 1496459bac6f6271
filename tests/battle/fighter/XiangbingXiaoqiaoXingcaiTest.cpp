/*
 * Checks four fighters' skills, mostly through tables in which each row pairs a setup string with
 * the script of effects that expectCasts compares. Neighbouring rows change a word or two of the
 * setup, so the difference between their scripts shows what that condition switches on. The
 * hand-built fight at the end covers a choice among targets, which needs particular hit points and
 * controlled dice.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Xiangbing, Casts) {
    // The combo row stops after CHAOFENG: the 5000 hit points that the first row gains at 30 must
    // not come from a combo.
    expectCasts("Xiangbing", {
                                 {"0 alone", "@26 >1x0.3 1+CHAOFENG:2 @30 a1hp+5000"},
                                 {"0 alone combo", "@26 >1x0.3 1+CHAOFENG:2"},
                                 {"1 unlucky", "@33 >*x1 ?500 >*x1 ?500 >*x1 ?500"},
                             });
}

TEST(Xiaoqiao, Casts) {
    expectCasts("Xiaoqiao",
                {
                    {"0", "@10 a2hp+510 a2+QINYIN(510):30"},
                    {"0 awake", "@10 a2hp+510 a2+QINYIN(510):30 a[13]hp+510 a[13]+QINYIN(510):30"},
                    {"1 alone", "@12 >1x0.7 @31 >1x0.7 @43 >1x0.7 ?300 1+CHENMO:2"},
                    {"1 awake unlucky", "@12 * * * * * 3+CHENMO:2 @31 ... 3+CHENMO:2 @43 ..."},
                    {"2", "@13 a2hp+710 a2mp+20"},
                    {"2 awake", "@13 a2hp+710 a2mp+20 a2+QINYIN(510):30"},
                    {"3 awake", "@0 1+DAMAMGE_PHYSICMAGIC(-0.3):2 * * a*+DAMAMGE_PHYSICMAGIC(0.1):1"},
                    {"4 hp=0 alone", "@20 a2hp+210 a3hp+210 1mp-30"},
                });
}

TEST(XiaoqiaoSP, Casts) {
    expectCasts("XiaoqiaoSP", {
                                  {"0", "@25 a*mp+30 a*+DAMAMGE_PHYSICMAGIC(2):1 ..."},
                                  {"0 without=2", "@27 a2hp+510 a2+QINYIN(510):30"},
                                  {"1", "@34 a2hp+710 a1mp+20 a2mp+20 a3mp+20"},
                                  {"1 fallen", "@34 a3hp+710 a3mp+50"},
                                  {"3", "@10 a[23]+QINYIN(1010):30 a1+QINYIN(1010):30"},
                                  {"4 hp=0 alone", "@10 1mp-30 a2+QINYIN(310):30 a3+QINYIN(310):30"},
                              });
}

TEST(Xingcai, Casts) {
    // The rows with hp=50 and hp=49 sit on either side of a threshold: at 49 she gains XUESHA and
    // 110 hit points before the blow, at 50 neither.
    expectCasts("Xingcai",
                {
                    {"0 alone hp=50 awake", "@19 >1x1 1+CHAOFENG:2"},
                    {"0 alone awake mp=29", "@19 >1x1 1+CHAOFENG:2 1+CANFEI:1"},
                    {"0 alone hp=49", "a1+XUESHA*:30 @15 a1hp+110 @19 >1x1! 1+CHAOFENG:2"},
                    {"1 alone unlucky awake",
                     "@38 >1x1.5/4 ?75 @47 >1x1.5/4 ?75 @56 >1x1.5/4 ?75 @65 >1x1.5/4 ?75 1+HUNMI:1"},
                    {"1 alone unlucky fallen hp=49", "... @38 >1x1/4! ?75 a1hp+* ..."},
                    {"2", "@32 * * a*+SHIELD_PHYSICMAGIC(7010):*"},
                    {"2 awake", "@32 * * a*+SHIELD_PHYSICMAGIC(10010):*"},
                });
}

/// Her awake ultimate promises one stun, so it isn't spent on the fallen.
TEST(Xingcai, StunsOneWhoStillStands) {
    BattleInfo record = recordOf({"2016"}, {"1@1,1@2,1@3,1@4,1@5"});
    // The level goes into the record before the Fight is built from it.
    record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = 1;
    Fight fight(record);
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    // Each roll put to these dice fails, so the stun below can't be owed to a lucky chance.
    fight.battle.loadedDice = [](double) { return false; };
    // With one hit point each, these four fall to the ultimate, which leaves slot 5 as the one who
    // can still take the stun.
    for (const int slot : {1, 2, 3, 4}) fight.right(slot).curHp = 1;
    castUltimate(fight, fight.left(1));
    EXPECT_TRUE(fight.right(5).has(BUFF_TYPE_CONTROL_HUNMI));
}
