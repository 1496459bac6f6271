/*
 * Checks the common soldiers' skills by cast scripts, then looks closer at two of them.
 * Daodunbing's guard is read from his damage modifiers, and Lianyaoshi's healing is followed
 * through a running round and through a repeated death.
 */
#include "tests/battle/BattleFixture.h"

TEST(Daobing, Casts) {
    expectCasts("Daobing", {
        {"0", "@7 >1x1"},
        {"1", "@27 >1x3/3 @36 >1x3/3 @47 >1x3/3"},
    });
}

TEST(Daodunbing, Casts) {
    expectCasts("Daodunbing", {
        {"0", "@8 >1x1"},
        {"1", "@30 a1+DAMAMGE_DEFEND_PHYSIC(0.5):2"},
    });
}

TEST(Daodunbing, HalvesPhysicalHits) {
    Fight fight("2", "1");
    castUltimate(fight, fight.left(1));
    // The ratio multiplies damage taken, so 0.5 halves physical hits, while the neutral 1 shows
    // that magic is left alone.
    EXPECT_EQ(fight.left(1).damageOf(EAttackType::Physic).defendRatio, 0.5);
    EXPECT_EQ(fight.left(1).damageOf(EAttackType::Magic).defendRatio, 1);
}

TEST(Gongjianshou, Casts) {
    expectCasts("Gongjianshou", {
        {"0", "@22 ~1 >1x1"},
        {"1", "@26 ~1 @32 ~1 ... @40 ~1 ... >1x3/3"},
    });
}

TEST(Leigubing, Casts) {
    expectCasts("Leigubing", {
        {"0", "@16 >1x1"},
        {"1", "@0 a1mp+10 a2mp+10 a3mp+10"},
    });
}

TEST(Lianyaoshi, Casts) {
    expectCasts("Lianyaoshi", {
        {"0", "@16 >1x1 @19 a2hp+110"},
        {"0 combo", "@16 >1x1"},
        {"1", "@48 >2x1.5"},
        {"3 hp=0", "@20 a2hp+210"},
    });
}

TEST(Lianyaoshi, HealsTheWeakestAfterEachBlow) {
    Fight fight("22,1", "1");
    fight.begin();
    fight.left(2).curHp = 100;
    fight.runToRound(2);
    EXPECT_GT(fight.left(1).cureStat, 0);
    EXPECT_EQ(fight.said("left 2 Daobing: +").size(), 2) << "the heal, and MP of its turn";
}

TEST(Lianyaoshi, LeavesOneLastMedicine) {
    Fight fight("22,1", "1");
    fight.beginQuietly();
    // At 0 HP the medicine may be given. It is cast twice, yet the ally's HP must rise by one dose
    // only: a fifth of the magic attack plus the flat part, rounded up, on top of 100.
    fight.left(1).curHp = 0;
    fight.left(2).curHp = 100;
    qyBaseSkill& medicine = *fight.left(1).skill(3);
    for (int death = 0; death < 2; ++death) fight.cast(medicine);
    EXPECT_EQ(fight.left(2).curHp,
              100 + std::ceil(fight.left(1).magicAttack * 0.2 + medicine.getDamageAbsBase()));
}
