/*
 * Checks the two Simayi fighters, first cast by cast in tables, then through a longer fight about
 * the store that one of them fills. That fight is a single chain: the store is part filled, filled
 * up, held back and at last released, and each stage starts from what the one before left behind.
 */
#include "tests/battle/BattleFixture.h"

TEST(Simayi, Casts) {
    expectCasts("Simayi", {
        {"0 alone", "@15 >1x0.35 1+ZUZHOU*"},
        {"0 ally=1002", ">1x0.35 >2x0.35 >3x0.35 >4x0.35 >9x0.35 1+ZUZHOU* 2+ZUZHOU* 3+ZUZHOU*"},
        {"1 alone", "@31 >1x1 1+ZUZHOU*"},
        {"1 alone foebuff=ZUZHOU", "@18 a1+DAMAMGE_MAGIC(0.1):1 @31 >1x1.3 ..."},
        {"2 foebuff=ZUZHOU", "a1+DAMAMGE_MAGIC(0.5):1 @28 >1x2 a1mp+50"},
        {"2 foehp=0", "@28 >1x2 ... @28 >4x2"},
        {"4 foebuff=ZUZHOU", "@8 a1mp+25"},
        {"4", ""},
    });
}

TEST(SimayiSP, Casts) {
    expectCasts("SimayiSP", {
        {"0", "a1mp-30 @14 a1hp+1010 a2hp+1010"},
        {"1", "@29 >4x3"},
        {"1 foehp=0", ">1x3 1+YANMIE:1000"},
        {"2 alone buff=ZUZHOU", "@15 a1-ZUZHOU @28 >1x0.7 1+ZUZHOU* a1hp+* 1mp-15 a1mp+15"},
        {"3 alone hp=0", "a1hp+50000 a1+SHIELD_PHYSICMAGIC(3010):* @28 >1x0.7 ..."},
    });
}

TEST(SimayiSP, AFullStoreGoesIntoAnUltimateBeforeHisNextSkill) {
    Fight fight("1105@1", "991@1");
    fight.beginQuietly();
    qyHero& simayi = fight.left(1);
    simayi.curMp = 60;
    // The 60 mp go into the store as 0.6 of its maximum, and the enemy isn't touched yet.
    fight.cast(*simayi.skill(0));
    EXPECT_DOUBLE_EQ(simayi.accumulator.value, 0.6 * simayi.accumulator.max);
    EXPECT_EQ(fight.right(1).behitStat, 0);

    // On top of the 0.6 already stored, losing a whole maximum more must end at exactly the
    // maximum, not above it.
    simayi.addHp(nullptr, -simayi.accumulator.max);
    simayi.curMp = 60;
    simayi.set(EStatus::Chenmo, true);
    // With Chenmo set, neither skill may release the full store, and the 60 mp stay with him
    // because the store can't take them.
    for (const int slot : {0, 2}) fight.cast(*simayi.skill(slot));
    EXPECT_EQ(simayi.accumulator.value, simayi.accumulator.max) << "for later";
    EXPECT_GE(simayi.curMp, 60) << "there is no room for it";

    simayi.set(EStatus::Chenmo, false);
    simayi.curMp = 0;
    fight.cast(*simayi.skill(0));
    // The damage must exceed the full store, and the store must be empty afterwards.
    EXPECT_GT(fight.right(1).behitStat, simayi.accumulator.max);
    EXPECT_EQ(simayi.accumulator.value, 0);
}
