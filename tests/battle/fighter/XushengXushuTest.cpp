/*
 * Checks four fighters through tables of setups and expected scripts, and two of them also in
 * fights where one cast prepares the next. In the first, skill 2 changes how the following attack
 * works and whether a death is undone. In the second, burning layers are laid on every enemy by
 * hand, so that a single cast meets its condition and the layers can be counted afterwards. Both
 * force a critical hit to take luck out of the result.
 */
#include "battle/buff/kind/LayerBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Xusheng, Casts) {
    expectCasts("Xusheng", {
                               {"0", "@11 >1x1.2 ?300 1+HUNMI:1 @16 a1hp+4020"},
                               {"0 alone without=4", "@11 >1x1"},
                               {"1 alone", "@30 a1+SHIELD_ROUNDREDUCE_XUSHENG(0.5):3"},
                               {"2 alone", "@39 >1x0.7 1+CHAOFENG:2 ?300 1+HUNMI:1"},
                           });
}

TEST(XushengSP, Casts) {
    // Energy 10 goes to 11 and stays. From 11 the next point completes twelve, so the count drops
    // to e0 and the damage bonus and 50 mp follow. Skill 0 at twelve brings the same 50 mp at 28.
    expectCasts("XushengSP", {
                                 {"0 alone", "@26 >1x1 1+CHAOFENG:2"},
                                 {"0 alone without=2", "@26 >1x1"},
                                 {"0 alone energy=12", "@26 >1x1 1+CHAOFENG:2 @28 a1mp+50"},
                                 {"1", "@62 >*x3/5 *+CHAOFENG:2 *+JIANGZHI:2 ..."},
                                 {"1 without=2", "@68 >1x3 1+JIAOXIE:1 1+SUIJIA:2"},
                                 {"3 energy=10", "e11"},
                                 {"3 energy=11", "@22 a1+DAMAMGE_PHYSIC(0.2):1000 @28 a1mp+50 e0"},
                                 {"4 hp=0", "@20 a1hp+510"},
                                 {"4 hp=0 without=2", ""},
                             });
}

TEST(XushengSP, AttacksInHisOtherStanceAndDiesInIt) {
    Fight fight("3108@1,1@2", "1");
    fight.beginQuietly();
    qyHero& xusheng = fight.left(1);
    fight.battle.round.suspended = true;
    // Puts him in the other stance, on which the checks below depend.
    fight.cast(*xusheng.skill(2));
    xusheng.nextMustViolent = true;
    fight.cast(*xusheng.skill(0));
    EXPECT_TRUE(fight.right(1).has(BUFF_TYPE_MISC_SUIJIA));
    EXPECT_EQ(xusheng.energy.getCount(), 1);
    // 2% of 1e7 is 200000, doubled for the critical 400000, and half again 600000, so he must be
    // left with less than 9400000.
    EXPECT_LT(fight.right(1).curHp, 1e7 - 1e7 * 0.02 * 2 * 1.5)
        << "2% of his hit points, critical, and half again";
    xusheng.addHp(nullptr, -1e9);
    // Rounds run again and ten seconds pass, so a return would have its chance. In the table skill
    // 4 raises him at hp=0; in this stance he has to stay dead.
    fight.battle.round.suspended = false;
    fight.runFor(10_s);
    EXPECT_TRUE(xusheng.isDie());
}

TEST(Xushu, Casts) {
    expectCasts("Xushu", {
                             {"0 alone awake without=4", "@6 ~1 >1x0.35 ?200 1mp-5"},
                             {"1 unlucky", "?200 @55 >*x1.7 ?500 >*x1.7 ?500"},
                             {"1 awake without=4", "@55 >3x1.7 ?1000 3+CHENMO:2 >1x1.7 ?1000 1+CHENMO:2"},
                             {"1 alone without=34", "@55 >1x1.5"},
                             {"2 awake", "?1000 @45 >3x2 3+CHENMO:2 @15 a*+DAMAMGE_PHYSICMAGIC(1):2"},
                         });
}

TEST(XushuSP, Casts) {
    // For skill 1, energy 2 just becomes 3. Starting from 3, a damage bonus and a second strike at
    // 32 follow.
    expectCasts("XushuSP",
                {
                    {"0 alone", "@15 >1x1.5 1+ZHUOTONG:1000 e1"},
                    {"0 alone without=2", "@18 >1x0.5"},
                    {"0 without=234 foebuff=ZHUOTONG", "@18 >*x0.5 ... *+ZHUOTONG:1000 ..."},
                    {"1 alone energy=2", "@32 >1x1 1+ZHUOTONG:1000 e3"},
                    {"1 alone energy=3", "@32 >1x1 1+ZHUOTONG:1000 a1+DAMAMGE_MAGIC(0.1):1000 @32 >1x1 ..."},
                });
}

TEST(XushuSP, FansTheEmbersWhenAllSmoulderAndKindlesTheOtherRows) {
    Fight fight("2108", "1@1,1@2,1@3,1@4,1@5");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& xushu = fight.left(1);
    qyBuffSystem& buffs = fight.battle.buffs;
    // Every enemy has to burn before the cast, as one without ZHUOTONG would break the condition
    // under test.
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right))
        buffs.createBuff(&xushu, *enemy, BUFF_TYPE_MISC_ZHUOTONG, 0, 10, 1000);
    xushu.nextMustViolent = true;
    fight.cast(*xushu.skill(2));
    for (const int slot : {1, 2, 3, 4, 5})
        EXPECT_EQ(buffs.getLayers(fight.right(slot), BUFF_TYPE_MISC_ZHUOTONG), slot <= 3 ? 4 : 2) << slot;
    EXPECT_EQ(xushu.energy.getCount(), 3);
}
