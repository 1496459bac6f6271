/*
 * Checks Caocao, Dianwei and Guojia, each first by a table of casts and then by battles for what
 * builds up over time. Those battles set hit points, morale or energy by hand to bring on a kill,
 * a fall or a release, run until it happens, and read the counters and statuses left behind. Where
 * waiting is needed, runUntil is asserted, since the checks after it mean nothing if the moment
 * never came.
 */
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Caocao, Casts) {
    // Slot 4 adds a point and releases at five: from 3 the count just becomes 4, from 4 all foes
    // are hit and it returns to 0.
    expectCasts("Caocao", {
        {"0", "@8 >1x1 e2"},
        {"0 foe=Dianwei", "@8 >1x2 e1"},
        {"0 energy=5", "@35 >1x1 >2x1 >3x1 >4x1 >9x1 @8 >1x1 e2"},
        {"4 energy=3", "e4"},
        {"4 energy=4", "@35 >1x1 >2x1 >3x1 >4x1 >9x1 e0"},
        {"2 energy=5 alone", "@35 >1x1 @36 >1x2 1mp-* a1mp+* e1"},
        {"1", "@28 >4x3 e1"},
        {"2", "@36 >3x2 3mp-* a1mp+* e1"},
    });
}

TEST(Caocao, ReleasesHisSwordWithTheFifthPoint) {
    Fight fight("1001@1", "1@1,1@2,1@3");
    fight.begin();
    EXPECT_TRUE(fight.runUntil([&] { return fight.left(1).energy.isFull(); }));
    // Forgets the blows that filled the count, so that the hits found below belong to the release.
    fight.lines.clear();
    EXPECT_TRUE(fight.runUntil([&] { return fight.left(1).energy.getCount() == 0; }));
    fight.runFor(2_s);
    for (const int slot : {1, 2, 3})
        EXPECT_FALSE(fight.said(fmt::format("left 1 Caocao hits right {}", slot)).empty()) << slot;
}

TEST(Caocao, ReleasesHisSwordInACombo) {
    Fight fight("1001", "1");
    fight.beginQuietly();
    // The full count is released even here: one hit is the sword's, the other the blow's.
    fight.left(1).energy.addCount(5);
    fight.cast(*fight.left(1).skill(0), true);
    EXPECT_EQ(fight.said("left 1 Caocao hits").size(), 2);
    EXPECT_EQ(fight.left(1).energy.getCount(), 2) << "a new count, by his blow on a stranger";
}

TEST(Caocao, TakesHalfTheMpAndFinishesTheWounded) {
    Fight fight("1001", "1");
    fight.beginQuietly();
    qyHero& caocao = fight.left(1);
    qyHero& enemy = fight.right(1);
    // A unit with Canfei gains no morale, and he is to gain what he takes.
    caocao.set(EStatus::Canfei, false);
    enemy.curMp = 35;
    caocao.skill(2)->execSkill();
    ASSERT_TRUE(fight.runUntil([&] { return enemy.curMp != 35; }));
    // Half of 35 is 17.5, and the loss is rounded to 18.
    EXPECT_EQ(enemy.curMp, 17);

    qyBaseSkill& ultimate = *caocao.bigSkill;
    enemy.curHp = enemy.maxHp - 100;
    // 40 percent of the 100 hit points the enemy lacks. With 1 left, that share would be far
    // larger, so three times the attack caps it below.
    EXPECT_DOUBLE_EQ(ultimate.getDamageAbs(enemy), ultimate.getDamageAbsBase() + 40);
    enemy.curHp = 1;
    EXPECT_DOUBLE_EQ(ultimate.getDamageAbs(enemy), ultimate.getDamageAbsBase() + 3 * caocao.physicAttack);
}

TEST(Dianwei, Casts) {
    // A kill in slot 0 brings hit points, morale and a shield, but not in a combo. The unlucky
    // rows show that the curse hangs on the throw of 300.
    expectCasts("Dianwei", {
        {"0 without=3", "@9 >*x1 ?300 *+ZUZHOU(-0.25):2"},
        {"0 without=3 unlucky", "@9 >*x1 ?300"},
        {"1 without=3", "@37 >4x3/3 4+HUNMI* @47 >4x3/3 ... @62 >4x3/3 ..."},
        {"0 without=3 foehp=0 unlucky", "@9 >*x1 ?300 @12 a1hp+1010 a1mp+40 a1+SHIELD_ROUNDREDUCE(0.5):2"},
        {"0 combo foehp=0 unlucky", "@9 >*x1 ?300"},
        {"2 alone", "@30 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.5):2 @12 ..."},
        {"2 without=3", "@12 a1hp+1010 a1mp+40 a1+SHIELD_ROUNDREDUCE(0.5):2"},
        {"2", "@19 a1+DAMAMGE_PHYSICMAGIC(0.5):2 @30 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.5):2 @12 ..."},
    });
}

TEST(Dianwei, GrowsWithTheFirstKillOfARound) {
    Fight fight("1002", "1@1,1@2,1@3,1@4,1@5");
    fight.begin();
    const auto strength = [&] { return fight.left(1).damageOf(EAttackType::Physic).ratio; };
    // One blow now kills any enemy, so the first round surely has its kill.
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->curHp = 1;
    fight.runToRound(2);
    EXPECT_DOUBLE_EQ(strength(), 0.8) << "0.3 for the kill, 0.5 of his cry";
    fight.left(1).curHp = 1;
    castUltimate(fight, fight.left(1));
    EXPECT_GT(fight.left(1).curHp, 1) << "and recovers after it";
}

TEST(Guojia, Casts) {
    // In slot 1 each target has its own throw for CHENMO right after its hit.
    expectCasts("Guojia", {
        {"0", "@14 >1x0.5 >4x0.5"},
        {"1 unlucky", "@18 >1x0.7 ?300 >2x0.7 ?300 >3x0.7 ?300 >4x0.7 ?300 >9x0.7 ?300"},
        {"1 alone", "@18 >1x0.7 ?300 1+CHENMO*"},
        {"2", "@22 a2hp+1510"},
    });
}

TEST(Guojia, ReturnsForTwoTurns) {
    Fight fight("1003,1", "1");
    fight.begin();
    qyHero& guojia = fight.left(1);
    const double moraleBefore = fight.left(2).curMp;
    // Gives the enemy a plain attack in slot 0, which is enough to kill him at 1 hit point.
    fight.teach<qyBaseNormalAttack>(fight.right(1), 0);
    guojia.curHp = 1;
    guojia.curMp = 60;
    ASSERT_TRUE(fight.runUntil([&] { return guojia.isDie(); }));
    ASSERT_TRUE(fight.runUntil([&] { return !guojia.isDie(); }));
    EXPECT_EQ(guojia.curHp, guojia.maxHp);
    EXPECT_TRUE(guojia.is(EStatus::Chuisi));
    EXPECT_GE(guojia.curMp, 60) << "for an ultimate of his struggle";
    // The companion gains 50 by his fall, up to 100; it may have gained more from the fighting, so
    // this is a lower bound.
    EXPECT_GE(fight.left(2).curMp, std::min(moraleBefore + 50, 100.0));
    const int turns = guojia.accumRoundCount;
    ASSERT_TRUE(fight.runUntil([&] { return guojia.isRealDied; }));
    // The struggle is measured in his own turns, not in rounds or seconds.
    EXPECT_EQ(guojia.accumRoundCount, turns + 2);
    fight.runToRound(fight.battle.round.getCurRound() + 2);
    EXPECT_TRUE(guojia.isDie()) << "once in a battle";
}

TEST(Guojia, LivesWhenTheBattleIsWonInHisStruggle) {
    Fight fight("1003,1", "1");
    fight.beginQuietly();
    qyHero& guojia = fight.left(1);
    // A thousand turns can't run out here, so it is the end of the battle that takes the struggle
    // off him.
    fight.battle.buffs.createBuff(&guojia, guojia, BUFF_TYPE_MISC_GUOJIA_CHUISI, 0, 0, 1000);
    fight.right(1).addHp(nullptr, -1e9);
    fight.battle.run();
    EXPECT_FALSE(guojia.is(EStatus::Chuisi)) << "all buffs end with the battle";
    EXPECT_FALSE(guojia.isDie());
}

TEST(Guojia, HealsHisOwnSideByNoMoreThanTheStrongestEnemyHas) {
    for (const bool inDuel : {false, true}) {
        Fight fight("1003,1", "1");
        fight.beginQuietly();
        qyHero& guojia = fight.left(1);
        // A duel needs both the status and the opponent, so they are set and cleared together.
        guojia.set(EStatus::Duijue, inDuel);
        guojia.targetDuijue = inDuel ? &fight.right(1) : nullptr;
        fight.left(2).curHp = 100;
        fight.right(1).curHp = 7;
        fight.cast(*guojia.skill(2));
        // The enemy's 7 hit points limit the heal, 100 + 7, though the table above shows 1510 for
        // the same slot.
        EXPECT_EQ(fight.left(2).curHp, 107) << "in a duel: " << inDuel;
    }
}
