#include "tests/battle/BattleFixture.h"

// What sets each fighter apart, played out on the field.

namespace {

/// Nobody dies by accident.
void makeTough(Fight& fight, double hp = 1e6) {
    for (qyHero* hero : fight.battle.getAllHeros()) hero->maxHp = hero->curHp = hp;
}

/// Only what the test starts happens.
void disarmAll(Fight& fight) {
    for (qyHero* hero : fight.battle.getAllHeros()) hero->set(EStatus::Jiaoxie);
}

/// The unit's ultimate from now to its end.
void castUltimate(Fight& fight, qyHero& hero) {
    hero.curMp = hero.maxMp;
    ASSERT_TRUE(fight.runUntil([&] { return hero.checkAndExecBigSkill(); }));
    ASSERT_TRUE(fight.runUntil([&] { return !hero.bigSkill->isActioning(); }));
}

}  // namespace

TEST(Daodunbing, HalvesPhysicalHits) {
    Fight fight("2", "1");
    castUltimate(fight, fight.left(1));
    EXPECT_EQ(fight.left(1).damageOf(EAttackType::Physic).defendRatio, 0.5);
    EXPECT_EQ(fight.left(1).damageOf(EAttackType::Magic).defendRatio, 1);
}

TEST(Leigubing, RaisesMorale) {
    Fight fight("7,1", "1");
    fight.runToRound(1);
    const double before = fight.left(2).curMp;
    castUltimate(fight, fight.left(1));
    EXPECT_EQ(fight.left(2).curMp, before + 10);
}

TEST(Lianyaoshi, HealsTheWeakestAfterEachBlow) {
    Fight fight("22,1", "1");
    fight.runToRound(1);
    makeTough(fight);
    fight.left(2).curHp = 100;
    fight.runToRound(2);
    EXPECT_GT(fight.left(1).cureStat, 0);
    EXPECT_EQ(fight.said("left 2 Daobing: +").size(), 2) << "the heal, and MP of its turn";
}

TEST(Caocao, ReleasesHisSwordWithTheFifthPoint) {
    Fight fight("1001@1", "1@1,1@2,1@3");
    fight.runToRound(1);
    makeTough(fight);
    EXPECT_TRUE(fight.runUntil([&] { return fight.left(1).energy.isFull(); }));
    fight.lines.clear();
    EXPECT_TRUE(fight.runUntil([&] { return fight.left(1).energy.getCount() == 0; }));
    fight.runFor(2_s);
    for (const int slot : {1, 2, 3})
        EXPECT_FALSE(fight.said(fmt::format("left 1 Caocao hits right {}", slot)).empty()) << slot;
}

TEST(Dianwei, GrowsWithTheFirstKillOfARound) {
    Fight fight("1002", "1@1,1@2,1@3,1@4,1@5");
    fight.runToRound(1);
    makeTough(fight);
    const auto strength = [&] { return fight.left(1).damageOf(EAttackType::Physic).ratio; };
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->curHp = 1;
    fight.runToRound(2);
    EXPECT_DOUBLE_EQ(strength(), 0.8) << "0.3 for the kill, 0.5 of his cry";
    fight.left(1).curHp = 1;
    castUltimate(fight, fight.left(1));
    EXPECT_GT(fight.left(1).curHp, 1) << "and recovers after it";
}

TEST(Guojia, ReturnsForTwoTurns) {
    Fight fight("1003,1", "1");
    fight.runToRound(1);
    makeTough(fight);
    qyHero& guojia = fight.left(1);
    const double moraleBefore = fight.left(2).curMp;
    fight.teach<qyBaseNormalAttack>(fight.right(1), 0);
    guojia.curHp = 1;
    ASSERT_TRUE(fight.runUntil([&] { return guojia.isDie(); }));
    ASSERT_TRUE(fight.runUntil([&] { return !guojia.isDie(); }));
    EXPECT_EQ(guojia.curHp, guojia.maxHp);
    EXPECT_TRUE(guojia.is(EStatus::Chuisi));
    EXPECT_GE(fight.left(2).curMp, std::min(moraleBefore + 50, 100.0));
    const int turns = guojia.accumRoundCount;
    ASSERT_TRUE(fight.runUntil([&] { return guojia.isRealDied; }));
    EXPECT_EQ(guojia.accumRoundCount, turns + 2);
    fight.runToRound(fight.battle.round.getCurRound() + 2);
    EXPECT_TRUE(guojia.isDie()) << "once in a battle";
}

TEST(Liubei, EvensOutHitPointsWithTheWeakest) {
    Fight fight("2001@1,1@2,1@3", "1");
    fight.runToRound(1);
    fight.runFor(4_s);
    disarmAll(fight);
    makeTough(fight, 1000);
    fight.left(2).curHp = 101;
    fight.left(3).curHp = 400;
    qyHero& liubei = fight.left(1);
    liubei.skill(2)->execSkill();
    ASSERT_TRUE(fight.runUntil([&] { return !liubei.skill(2)->isActioning(); }));
    EXPECT_EQ(fight.left(2).curHp, 551);
    EXPECT_EQ(liubei.curHp, 551 + std::ceil(200 + liubei.skill(2)->getDamageAbsBase()));
}

TEST(Liubei, StrengthensShuFourTimesAtMost) {
    Fight fight("2001@1,1@2,2002@3", "1");
    fight.runToRound(1);
    fight.runFor(4_s);
    disarmAll(fight);
    makeTough(fight);
    qyHero& liubei = fight.left(1);
    EXPECT_EQ(fight.left(3).extraViolentPercent, 0.25) << "at his entrance";
    fight.battle.round.maxRound = 1000;
    for (int cast = 0; cast < 25; ++cast) {
        liubei.skill(2)->execSkill();
        ASSERT_TRUE(fight.runUntil([&] { return !liubei.skill(2)->isActioning(); }));
    }
    EXPECT_EQ(fight.left(3).extraViolentPercent, 1);
    EXPECT_EQ(fight.left(2).extraViolentPercent, 0) << "soldiers are of no country";
}

TEST(Guanyu, BecomesAWarSoulWithHisThirdBlow) {
    Fight fight("2002", "1@1,1@2");
    fight.runToRound(1);
    makeTough(fight);
    qyHero& guanyu = fight.left(1);
    ASSERT_TRUE(fight.runUntil([&] { return guanyu.is(EStatus::Wuhun); }));
    EXPECT_EQ(fight.said("left 1 Guanyu hits").size(), 3);
    EXPECT_TRUE(guanyu.skill(0)->isMustViolent(fight.right(1)));
    EXPECT_EQ(fight.battle.formula.calcDamage(fight.right(1), guanyu, *fight.right(1).skill(0)).result,
              EDamageResult::Immune);
    ASSERT_TRUE(fight.runUntil([&] { return !guanyu.is(EStatus::Wuhun); }));
}

TEST(Guanyu, FightsTheLastEnemyHarderThanTheOthers) {
    Fight fight("2002", "1@1,1@2");
    fight.runToRound(3);
    makeTough(fight);
    qyBaseSkill& blow = *fight.left(1).skill(0);
    EXPECT_DOUBLE_EQ(blow.getDamageRatio(fight.right(1)), 1.6) << "0.6 is left of the first rounds";
    fight.right(2).curHp = 0;
    EXPECT_DOUBLE_EQ(blow.getDamageRatio(fight.right(1)), 2.8);
}

TEST(Sunquan, StormsForNothingWhileHeHasLittleMp) {
    Fight fight("3001", "1@1,1@2");
    fight.runToRound(1);
    makeTough(fight);
    fight.runToRound(2);
    EXPECT_EQ(fight.said("left 1 Sunquan hits").size(), 7) << "three blows on both, and his own shot";
    EXPECT_DOUBLE_EQ(fight.left(1).skill(0)->getDamageRatio(fight.right(1)), 1.1) << "his own shield counts";
}

TEST(Caiwenji, HerMusicHealsAfterTheNextBlow) {
    Fight fight("4008,1", "1");
    fight.runToRound(1);
    makeTough(fight);
    qyHero& soldier = fight.left(2);
    qyBuffSystem& buffs = fight.battle.buffs;
    buffs.createBuff(&fight.left(1), soldier, BUFF_TYPE_MISC_QINYIN, 500, 0, 30);
    soldier.curHp = 1000;
    buffs.carrierStruck(soldier);
    buffs.update();
    EXPECT_EQ(soldier.curHp, 1500);
    EXPECT_FALSE(buffs.heroHasBuff(soldier, BUFF_TYPE_MISC_QINYIN));
    EXPECT_GE(fight.left(1).cureStat, 500);
}

TEST(Caiwenji, SealsWhoKillsHer) {
    Fight fight("4008,1", "1:60");
    fight.runToRound(1);
    makeTough(fight);
    fight.left(1).curHp = 1;
    ASSERT_TRUE(fight.runUntil([&] { return fight.right(1).is(EStatus::Fengyin); }));
    EXPECT_DOUBLE_EQ(fight.right(1).damageOf(EAttackType::Physic).ratio, -0.2);
}
