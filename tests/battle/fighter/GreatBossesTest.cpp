/*
 * Checks the skills of the three great bosses by cast scripts and the two HP limits of
 * BossDongzhuo in a fight of its own, where his HP is lowered step by step and his damage
 * modifiers are read after each cast.
 */
#include "tests/battle/BattleFixture.h"

TEST(BossDongzhuo, Casts) {
    expectCasts("BossDongzhuo", {
        {"0 alone", "@59 >1x1 1+SUODING*:2"},
        {"1 alone", "@42 >1x0.8 1+CHAOFENG:2"},
        {"2", "@37 a1mp+30"},
    });
}

TEST(BossDongzhuo, HardensAtHalfAndRagesAtAFifthOnce) {
    Fight fight("903", "1");
    fight.beginQuietly();
    qyHero& boss = fight.left(1);
    const DamageModifier& damage = boss.damageOf(EAttackType::Physic);
    // Keeps the physical blows of five casts from wearing the target down.
    fight.right(1).set(EStatus::ImmunePhysic);
    // The steps must run downwards, because what he gains stays with him. Hardening comes at
    // exactly 50 percent and rage at exactly 20; the steps at 21 and 10 show that a further cast
    // below a limit adds nothing.
    for (const auto& [percent, taken, dealt] : {std::tuple{51, 1.0, 0.0}, {50, 0.8, 0.0}, {21, 0.8, 0.0}, {20, 0.8, 0.3}, {10, 0.8, 0.3}}) {
        boss.curHp = std::floor(boss.maxHp * percent / 100);
        fight.cast(*boss.skill(0));
        EXPECT_DOUBLE_EQ(damage.defendRatio, taken) << percent;
        EXPECT_DOUBLE_EQ(damage.ratio, dealt) << percent;
    }
}

// Slot 3 strips IMMUNE_ALLDAMAGE before the blow; without it the same blow does 0. Slot 1 rises
// from 1 to 1.5 against a foe at 49 percent.
TEST(BossLvbu, Casts) {
    expectCasts("BossLvbu", {
        {"0 alone", "@31 >1x1"},
        {"0 alone foebuff=IMMUNE_ALLDAMAGE without=3", "@31 >1x0"},
        {"0 alone foebuff=IMMUNE_ALLDAMAGE", "@31 1-IMMUNE_ALLDAMAGE >1x1"},
        {"1 alone", "@13 >1x1"},
        {"1 alone foehp=49", "@13 >1x1.5"},
        {"1", ">*x1 >*x1 >*x1 >*x1 >*x1"},
        {"2", "@28 ~4 >4x2*"},
    });
}

TEST(BossZhouyu, Casts) {
    expectCasts("BossZhouyu", {
        {"0 alone", "@43 >1x0.7/3 @49 >1x0.7/3 @56 >1x0.7/3"},
        {"1 alone", "@57 ~ >1x0.5 @55 >1x1/5 @64 >1x1/5 @74 >1x1/5 @84 >1x1/5 @102 >1x1/5"},
        {"1 alone foehp=0", "@57 ~ >1x0.5 ..."},
        {"2 alone", "@39 >1x2/5 1+CHENMO:2 @45 >1x2/5 ... @51 >1x2/5 ... @57 >1x2/5 ... @63 >1x2/5 ..."},
    });
}
