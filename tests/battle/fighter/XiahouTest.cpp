/*
 * Checks the Xiahou fighters, whose rules lean on buffs, shields and maximum life. The tables
 * cover single casts. The fights change one thing between two otherwise equal casts, or repeat a
 * cast once more than its limit allows, and compare the state before and after.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Xiahoudun, Casts) {
    expectCasts("Xiahoudun", {
                                 {"0 alone", "@19 >1x1 1+CHAOFENG:2"},
                                 {"1", "@59 >2x0 ..."},
                                 {"2 alone", "?330 @19 >1x1 1+CHAOFENG:2 1+HUNMI:1"},
                                 {"2 unlucky", "?330 ?330 @19 >*x1 *+CHAOFENG:2 *+HUNMI:1"},
                                 {"2", "?330 @19 >*x1 * * @19 >*x1 *+CHAOFENG:2 *+HUNMI:1"},
                             });
}

TEST(Xiahoudun, GrowsThreeTimesButAlwaysDrains) {
    Fight fight("1005", "1");
    fight.beginQuietly();
    qyHero& xiahoudun = fight.left(1);
    xiahoudun.reduceBuffMaxHp(0);  // back to the maximum that he brought
    // Four casts drain this maximum, so the enemy is given 100000 more to lose.
    fight.right(1).addBuffMaxHp(nullptr, 1e5);
    // The drain works in all four casts, but the last one must no longer make him grow.
    for (const bool grows : {true, true, true, false}) {
        const double own = xiahoudun.maxHp;
        const double theirs = fight.right(1).maxHp;
        // Worked out anew for each cast, because it follows his current maximum. If that were
        // 1000, the drain would be 200 plus the fixed part, and the next one larger, since he has
        // grown by the first.
        const double amount = own * 0.2 + xiahoudun.bigSkill->getDamageAbsBase();
        fight.cast(*xiahoudun.bigSkill);
        EXPECT_NEAR(theirs - fight.right(1).maxHp, amount, 0.01);
        EXPECT_NEAR(xiahoudun.maxHp - own, grows ? amount : 0, 0.01);
    }
}

TEST(Xiahoudun, ThrowsDamageBackAtTheDebuffedOnly) {
    Fight fight("1005", "1");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& enemy = fight.right(1);
    // Set before both blows, so that the debuff given in between is the only difference. The enemy
    // must lose nothing without it and something with it.
    enemy.nextMustViolent = true;
    fight.cast(*enemy.skill(0));
    EXPECT_EQ(enemy.curHp, enemy.maxHp);
    fight.battle.buffs.createBuff(nullptr, enemy, BUFF_TYPE_CONTROL_CHENMO);
    enemy.nextMustViolent = true;
    fight.cast(*enemy.skill(0));
    EXPECT_LT(enemy.curHp, enemy.maxHp);
}

TEST(XiahoudunSP, Casts) {
    // Slot 2 has the second blow and the CHENMO in the plain row, but with alone and foehp=40 a
    // single blow is left and no CHENMO.
    expectCasts("XiahoudunSP", {
                                   {"0 without=3", "@19 >1x1 1mp-20 a1mp+20"},
                                   {"1 without=3", "@30 >2x0"},
                                   {"2 without=3", "@7 >*x1 *+CHENMO:2 @7 >2x1 2+CHENMO:2"},
                                   {"2 without=3 alone foehp=40", "@7 >1x1"},
                                   {"3", "@14 a1-DAMAMGE* a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.3):2"},
                               });
}

TEST(XiahoudunSP, TauntsFromAColumnOfHisOwnOnceAFifthIsGone) {
    Fight fight("1104@1,1@4", "1@1,1@2");
    fight.beginQuietly();
    qyHero& xiahoudun = fight.left(1);
    fight.battle.round.suspended = true;
    fight.cast(*xiahoudun.skill(3));
    // The two values lie one point apart, so the limit itself is tested: at 8,000,001 he doesn't
    // taunt, at exactly 8,000,000 he does.
    for (const auto& [hp, guards] : {std::pair{8'000'001, false}, {8'000'000, true}}) {
        // Clears what the last pass may have left, so that a taunt found below comes from this
        // pass.
        fight.battle.buffs.removeHeroAllDebuff(fight.right(2));
        xiahoudun.curHp = hp;
        fight.cast(*xiahoudun.skill(0));
        EXPECT_EQ(fight.right(2).isChaofeng(), guards);
    }
}

TEST(XiahoudunSP, ReturnsWithTheFifthUltimateOfHisSide) {
    Fight fight("1104@1,1@2", "1");
    fight.beginQuietly();
    qyHero& xiahoudun = fight.left(1);
    xiahoudun.addHp(nullptr, -1e9);
    fight.runFor(2_s);
    EXPECT_TRUE(xiahoudun.has(BUFF_TYPE_MISC_XIAHOUDUNSP));
    // An ultimate of the other side must not count. If it did, he would be up after four of his
    // ally's, and the check at the start of the fifth pass would fail.
    fight.cast(*fight.right(1).bigSkill);
    for (int i = 0; i < 5; ++i) {
        // Checked before each ultimate, so he may not return until the fifth has been cast.
        EXPECT_TRUE(xiahoudun.isDie());
        fight.cast(*fight.left(2).bigSkill);
    }
    const double hp = xiahoudun.curHp;
    EXPECT_GT(hp, 2e6);
    EXPECT_FALSE(xiahoudun.has(BUFF_TYPE_MISC_XIAHOUDUNSP));
    // After his return a cure must leave his hp exactly as it was.
    xiahoudun.cure(nullptr, 100);
    EXPECT_EQ(xiahoudun.curHp, hp);
}

TEST(Xiahouyuan, Casts) {
    // The "!" in slot 2 needs two things: the enemy at 30 or less, since 31 loses it, and slot 3,
    // since without=3 loses it too. In slot 1 another Xiahouyuan among the enemies draws the blow
    // from 1 to 4.
    expectCasts("Xiahouyuan", {
                                  {"0 alone", "@14 ~1 ... @19 ~1 ... @24 ~1 ... >1x0.4"},
                                  {"1 alone", "@32 >1x1.5 1+HUNMI:1"},
                                  {"1 foe=Xiahouyuan", "@32 >4x1.5 4+HUNMI:1"},
                                  {"2 alone foehp=30", "@22 ~1 >1x2!"},
                                  {"2 alone foehp=31", "@22 ~1 >1x2"},
                                  {"2 alone foehp=30 without=3", "@22 ~1 >1x2"},
                                  {"4 alone hp=0", "@10 1mp-30 @20 1+DAMAMGE_PHYSICMAGIC(-0.25):2"},
                              });
}

TEST(XiahouyuanSP, Casts) {
    expectCasts("XiahouyuanSP", {
                                    {"0 alone buff=CHENMO", "@22 ~1 >1x1 a1-CHENMO"},
                                    {"1", "@29 ~4 ... @40 ~4 ... >4x3/2"},
                                    {"1 foehp=0", "@29 ~* >*x3/2 @22 ~* >*x3"},
                                    {"2 alone", "@22 ~1 >1x2"},
                                });
}

TEST(XiahouyuanSP, ShootsOnThroughAShieldAndIsRewarded) {
    Fight fight("1110", "1");
    fight.beginQuietly();
    qyHero& xiahouyuan = fight.left(1);
    // Takes away the enemy's dodge, because a missed arrow would spoil the count of two hits.
    fight.right(1).dodge = {};
    fight.battle.buffs.createShield(nullptr, fight.right(1), BUFF_TYPE_SHIELD_PHYSICMAGIC, 1e6);
    fight.cast(*xiahouyuan.skill(0));
    EXPECT_EQ(fight.said("left 1 XiahouyuanSP hits").size(), 2);
    // The 1 returned shows that he was rewarded once. The reward is gone after this call, and the
    // next cast must not give it to him again.
    EXPECT_EQ(fight.battle.buffs.removeHeroBuffById(xiahouyuan, BUFF_TYPE_MISC_QINGXING), 1);
    fight.cast(*xiahouyuan.skill(0));
    EXPECT_FALSE(xiahouyuan.is(EStatus::Qingxing));
}

TEST(XiahouyuanSP, GrowsByTheHelpOfWeiTwiceARound) {
    Fight fight("1110", "1");
    fight.beginQuietly();
    qyHero& xiahouyuan = fight.left(1);
    // Kept as a reference, so each later look at it reads the present value, while the copy below
    // holds the one from the start.
    const double& ratio = xiahouyuan.damageOf(EAttackType::Physic).ratio;
    const double before = ratio;
    EXPECT_EQ(before, 0) << "his own labels are no help";
    // A cure from the enemy's side must not raise the ratio.
    xiahouyuan.cure(&fight.right(1), 1);
    EXPECT_EQ(ratio, before);
    for (int i = 0; i < 3; ++i) xiahouyuan.cure(&xiahouyuan, 1);
    // Three cures give 0.4, that is 0.2 for each of the first two and nothing for the third.
    EXPECT_NEAR(ratio, before + 0.4, 1e-9);
}

TEST(XiahouyuanSP, KeepsHisUltimateWhenAnEarlierArrowBreaksAShield) {
    Fight fight("1110", "1");
    fight.beginQuietly();
    qyHero& xiahouyuan = fight.left(1);
    fight.battle.buffs.createShield(nullptr, fight.right(1), BUFF_TYPE_SHIELD_PHYSICMAGIC, 1e6);
    beginAttack(fight, xiahouyuan);
    // The table puts the shot of slot 0 at @22, so at 23 frames the ultimate comes in just behind
    // that arrow.
    fight.runFor(23_f);
    castUltimate(fight, xiahouyuan);
    playOut(fight.battle);
    // The arrow that meets the shield must not cost him the ultimate; if it did, fewer than three
    // hits would be told.
    EXPECT_EQ(fight.said("left 1 XiahouyuanSP hits").size(), 3);
}
