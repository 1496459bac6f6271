/*
 * Checks Liubei and Guanyu, first by tables of setups and expected cast records, then in fights
 * set up by hand. The hand-made fights cover exact rounding, bonuses that build up to a limit, and
 * states that outlast a cast. Some drive single casts after a quiet start, while others let the
 * battle run by itself until a state or a round is reached. Results are read from hit points, from
 * skill ratios or by counting log lines.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Liubei, Casts) {
    expectCasts("Liubei", {
        {"0", "@9 >*x1 *+CHAOFENG* e1"},
        {"1", "@25 a1hp+10010 a2hp+10010 a3hp+10010 e1"},
        {"2", "@21 a2hp+25000 a1hp-25000 a1hp+20010 e1"},
    });
}

TEST(Liubei, EvensOutHitPointsWithTheWeakest) {
    Fight fight("2001@1,1@2,1@3", "1");
    fight.beginQuietly(1000);
    // Slot 2 is the weakest at 101 and slot 3 has 400, so the result also shows which ally is
    // chosen. He shares with slot 2: (1000 + 101) / 2 = 550.5, rounded up to 551.
    fight.left(2).curHp = 101;
    fight.left(3).curHp = 400;
    qyHero& liubei = fight.left(1);
    fight.cast(*liubei.skill(2));
    EXPECT_EQ(fight.left(2).curHp, 551);
    // After the sharing he heals himself by a fifth of 1000 plus the skill's flat amount, rounded
    // up as a whole.
    EXPECT_EQ(liubei.curHp, 551 + std::ceil(200 + liubei.skill(2)->getDamageAbsBase()));
}

TEST(Liubei, StrengthensShuFourTimesAtMost) {
    Fight fight("2001@1,1@2,2002@3", "1");
    fight.beginQuietly();
    qyHero& liubei = fight.left(1);
    EXPECT_EQ(fight.left(3).extraViolentPercent, 0.25) << "at his entrance";
    // Far more casts than the limit needs: the bonus starts at 0.25 and must stop at 1, which is
    // four steps of 0.25.
    for (int cast = 0; cast < 25; ++cast) fight.cast(*liubei.skill(2));
    EXPECT_EQ(fight.left(3).extraViolentPercent, 1);
    EXPECT_EQ(fight.left(2).extraViolentPercent, 0) << "soldiers are of no country";
}

TEST(Liubei, MakesTheNextCastOfEverybodyCritical) {
    Fight fight("2001@1,1@2", "1");
    fight.beginQuietly();
    fight.cast(*fight.left(1).bigSkill);
    qyBaseSkill& threeBlows = *fight.left(2).bigSkill;
    // The first cast after the ultimate must be critical in its three blows, not just in the first
    // of them.
    fight.cast(threeBlows);
    EXPECT_EQ(fight.said("left 2 Daobing hits critically").size(), 3);
    fight.cast(threeBlows);
    // Read after a second cast, by which time the forced critical hit must be used up.
    EXPECT_FALSE(threeBlows.mustViolent);
}

TEST(Guanyu, Casts) {
    expectCasts("Guanyu", {
        {"0", "@6 >9x2 e1"},
        {"0 without=3 alone", "@6 >1x2.2 e1"},
        {"1", "@38 ~9 >9x4 e1"},
        {"1 without=3 foehp=30", "@38 ~9 >9x6 e1"},
        {"2", "@22 >9x3* e1"},
    });
}

TEST(Guanyu, StrikesTheTroubledAgainButNotInACombo) {
    // The last case keeps the trouble and changes only the combo flag, so it is the flag alone
    // that stops the second blow.
    for (const auto& [isTroubled, isCombo, blows] :
         {std::tuple{false, false, 1}, {true, false, 2}, {true, true, 1}}) {
        Fight fight("2002", "1");
        fight.beginQuietly();
        if (isTroubled)
            fight.battle.buffs.createBuff(nullptr, fight.right(1), BUFF_TYPE_CONTROL_CHENMO, 0, 0, 1000);
        fight.cast(*fight.left(1).skill(0), isCombo);
        EXPECT_EQ(fight.said("left 1 Guanyu hits").size(), blows) << isTroubled << isCombo;
    }
}

TEST(Guanyu, BecomesAWarSoulWithHisThirdBlow) {
    Fight fight("2002", "1@1,1@2");
    fight.begin();
    qyHero& guanyu = fight.left(1);
    // Nothing is cast by hand here. The battle runs until the state appears, and the count below
    // shows that it came with the third blow.
    ASSERT_TRUE(fight.runUntil([&] { return guanyu.is(EStatus::Wuhun); }));
    EXPECT_EQ(fight.said("left 1 Guanyu hits").size(), 3);
    EXPECT_TRUE(guanyu.skill(0)->isMustViolent(fight.right(1)));
    // Asks the formula directly for a blow against Guanyu, so the immunity shows without waiting
    // for the enemy to attack.
    EXPECT_EQ(fight.battle.formula.calcDamage(fight.right(1), guanyu, *fight.right(1).skill(0)).result,
              EDamageResult::Immune);
    // The state must also end by itself, otherwise he would stay immune.
    ASSERT_TRUE(fight.runUntil([&] { return !guanyu.is(EStatus::Wuhun); }));
}

TEST(Guanyu, FightsTheLastEnemyHarderThanTheOthers) {
    Fight fight("2002", "1@1,1@2");
    fight.begin();
    fight.runToRound(3);
    qyBaseSkill& blow = *fight.left(1).skill(0);
    EXPECT_DOUBLE_EQ(blow.getDamageRatio(fight.right(1)), 1.6) << "0.6 is left of the first rounds";
    // The foe is counted out through its hit points alone. The next call already gives 2.8 instead
    // of 1.6, so the ratio is worked out when asked for and not stored at the start of a round.
    fight.right(2).curHp = 0;
    EXPECT_DOUBLE_EQ(blow.getDamageRatio(fight.right(1)), 2.8);
}
