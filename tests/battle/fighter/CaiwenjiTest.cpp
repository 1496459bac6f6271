/*
 * Checks Caiwenji's casts by table and then, in whole battles, how her music is used up and what
 * her death does to others.
 */
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Caiwenji, Casts) {
    // Music on the target adds its own 510 to the heal of slot 2, 1010 to 1520, unless the passive
    // of slot 3 is missing.
    expectCasts("Caiwenji", {
        {"0", "@10 a1hp+510 a1+QINYIN(510):30 a2hp+1020 a2+QINYIN(510):30 a3hp+1020 a3+QINYIN(510):30"},
        {"0 buff=QINYIN", "@10 a1hp+1020 ... a1+QINYIN(520):30 ... a2hp+1020 a2+QINYIN(510):30 ..."},
        {"2 buff=QINYIN without=3", "@10 a2hp+1010"},
        {"1", "@10 a1hp+760 a2hp+760 a3hp+760"},
        {"2", "@10 a2hp+1010"},
        {"2 buff=QINYIN", "@10 a2hp+1520"},
        {"4 hp=0", "@20 >1x1 1+FENGYIN* 1+DAMAMGE_PHYSICMAGIC(-0.2):3"},
    });
}

TEST(Caiwenji, HerMusicHealsAfterTheNextBlow) {
    Fight fight("4008,1", "1");
    fight.begin();
    qyHero& soldier = fight.left(2);
    qyBuffSystem& buffs = fight.battle.buffs;
    buffs.createBuff(&fight.left(1), soldier, BUFF_TYPE_MISC_QINYIN, 500, 0, 30);
    // Leaves room for the heal, which a full unit couldn't show.
    soldier.curHp = 1000;
    buffs.carrierStruck(soldier);
    buffs.carrierStruck(soldier);
    EXPECT_EQ(soldier.curHp, 1500) << "once, though two casts end at one moment";
    EXPECT_FALSE(buffs.heroHasBuff(soldier, BUFF_TYPE_MISC_QINYIN));
    // At least, because her entrance may have healed before.
    EXPECT_GE(fight.left(1).cureStat, 500);
}

TEST(Caiwenji, SealsWhoKillsHer) {
    Fight fight("4008,1", "1:60");
    fight.begin();
    // The next blow that lands kills her, and the test waits for the seal on the one who struck
    // it.
    fight.left(1).curHp = 1;
    ASSERT_TRUE(fight.runUntil([&] { return fight.right(1).is(EStatus::Fengyin); }));
    EXPECT_DOUBLE_EQ(fight.right(1).damageOf(EAttackType::Physic).ratio, -0.2);
}

TEST(Caiwenji, TakesNoRevengeOnTheDead) {
    Fight fight("4008@1,991@2", "991@1");
    fight.beginQuietly(1);
    qyHero& caiwenji = fight.left(1);
    // She counts as her own killer, so the target of her revenge is dead when the passive runs.
    caiwenji.lastAttacker = &caiwenji;
    caiwenji.addHp(&caiwenji, -caiwenji.maxHp);
    caiwenji.execPassiveSkill(EPassiveTriggerType::DeathAttack);
    const BattleTime later = fight.battle.clock.now() + 10_s;
    // Has to be reached, or the absence of hits would prove nothing: a late blow gets ten seconds
    // to appear.
    ASSERT_TRUE(fight.runUntil([&] { return fight.battle.clock.reached(later); }));
    EXPECT_THAT(fight.said("left 1 Caiwenji hits"), testing::IsEmpty());
}
