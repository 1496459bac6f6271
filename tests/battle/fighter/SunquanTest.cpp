/*
 * Checks Sunquan's casts in a table and then his storm, three blows that can come before his own
 * shot. The table shows the condition: with mp=60 slot 0 only shoots, without it the storm goes
 * first. The fights count the hits in the spoken lines and look for the answer of an enemy whom a
 * storm kills.
 */
#include "tests/battle/BattleFixture.h"

TEST(Sunquan, Casts) {
    expectCasts("Sunquan", {
        {"0 mp=60", "@6 ~1 >1x1.1"},
        {"1 alone", "@32 >1x1/3 @42 >1x1/3 @52 >1x1/3"},
        {"0 alone", "@32 >1x1.5/3 @42 >1x1.5/3 @52 >1x1.5/3 @6 ~1 >1x1.1"},
        {"2 mp=60 without=3", "@36 a1+SHIELD_PHYSICMAGIC_SUNQUAN(2010):* ..."},
    });
}

TEST(Sunquan, StormsForNothingWhileHeHasLittleMp) {
    Fight fight("3001", "1@1,1@2");
    fight.begin();
    fight.runToRound(2);
    // Three blows on two enemies make six hits, and the shot is the seventh.
    EXPECT_EQ(fight.said("left 1 Sunquan hits").size(), 7) << "three blows on both, and his own shot";
    EXPECT_DOUBLE_EQ(fight.left(1).skill(0)->getDamageRatio(fight.right(1)), 1.1) << "his own shield counts";
}

/// The storm is no cast of its own, so nothing ever empties its own list of those it hit.
TEST(Sunquan, EveryStormIsAnswered) {
    Fight fight("3001@1", "1@1,4008@2");
    fight.beginQuietly();
    fight.cast(*fight.left(1).skill(2));
    // She outlives the first storm and dies in the second, so the answer must come from a storm
    // that hits somebody already hit before.
    fight.right(2).curHp = 1;
    fight.cast(*fight.left(1).skill(2));
    fight.runFor(2_s);
    EXPECT_FALSE(fight.said("left 1 Sunquan is given buff 1006").empty()) << "she seals who killed her";
}
