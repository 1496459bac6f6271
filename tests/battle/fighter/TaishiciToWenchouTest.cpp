/*
 * Holds the casts of these fighters in tables, and in fights the rules that stretch over turns,
 * rounds or overlapping skills. Such a fight often counts matching spoken lines, which pile up
 * until they are cleared, so where the clearing happens decides what a count means.
 */
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Shixie, Casts) {
    // A number after a question mark is a chance. The unlucky row still shows the draw but nothing
    // after it, which proves that CHENMO hangs on the draw alone.
    expectCasts("Shixie", {
        {"0 alone", "@8 >1x1 1+CHAOFENG*"},
        {"2", "?200 1+CHENMO*"},
        {"2 unlucky", "?200"},
    });
}

TEST(Taishici, Casts) {
    expectCasts("Taishici", {
        {"0 alone", "@24 ?600 >1x0.35 ?600"},
        {"1", "@26 ~4 >4x3 a1+DAMAMGE_PHYSIC(0.5):2"},
        {"1 foehp=0 without=4", "~1 >1x3 @15 a1hp+510 @26 ~2 >2x3 ... ~9 >9x3 ..."},
        {"2", "@12 a1+DAMAMGE_PHYSICMAGIC(1):1"},
    });
}

TEST(TaishiciSP, Casts) {
    // At foehp=49 the ratio of slot 0 doubles from 0.7 to 1.4.
    expectCasts("TaishiciSP", {
        {"0", "@16 ~9 >9x0.7"},
        {"0 foehp=49", "@16 ~9 >9x1.4"},
        {"1", "@35 >9x3"},
        {"2", "@22 >9x2"},
    });
}

TEST(Wangping, Casts) {
    expectCasts("Wangping", {
        {"0", "@8 ~1 >1x1.2 ?200 1+CANFEI*"},
        {"0 without=2", "@8 ~1 >1x1"},
        {"1", "@27 ~1 ... @35 ~* ... @44 ~* ... @50 ~* ... >*x4/4"},
    });
}

TEST(Wangyi, Casts) {
    expectCasts("Wangyi", {
        {"0", "@7 >4x2.2/2 @12 >4x2.2/2"},
        {"0 without=2", ">1x2/2 >1x2/2"},
        {"1", ">1x3/3 >1x3/3 >1x3/3"},
    });
}

TEST(Wangyuanji, Casts) {
    expectCasts("Wangyuanji", {
        {"0", "@12 ~1 >1x0.7"},
        {"1", "@33 >1x1 >2x1 >3x1 >4x1 >9x1"},
        {"2 hp=0 alone", "@20 >1x0.5"},
    });
}

TEST(Weiyan, Casts) {
    // Slot 3 does nothing by itself and acts only in the awake row, there with a blow like that of
    // slot 2. With foehp=0 slot 2 strikes a second enemy after the first.
    expectCasts("Weiyan", {
        {"0 awake", "@7 >9x1 9+CHAOFENG* ?500 9+SUODING*"},
        {"1 alone", "@45 >1x0.4 a1hp+*"},
        {"1 alone awake", "@45 >1x0.8 a1hp+*"},
        {"2 awake", "@11 >4x1.5 4+CANFEI* a1hp+*"},
        {"2 foehp=0", ">1x1.5 a1hp+* @18 a1+DAMAMGE_PHYSIC(0.1):2 @11 >2x1.5 a1hp+*"},
        {"3 awake", "?100 @18 a1+DAMAMGE_PHYSIC(0.1):2 @11 >4x1.5 ..."},
        {"3", ""},
        {"4", "a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.2):1"},
    });
}

TEST(WeiyanSP, Casts) {
    // Slot 4 at hp=0 brings him back only if the enemy carries SUODING; the row without it expects
    // nothing. In slot 2 a lucky draw doubles the ratio from 0.7 to 1.4.
    expectCasts("WeiyanSP", {
        {"0", "@37 >4x0.5 4+CHAOFENG* @66 >1x0.5 1+CHAOFENG*"},
        {"0 alone foe=993", "@37 >1x0.5 1+CHAOFENG* 1+SUODING*"},
        {"1", "@39 a1+SHIELD_XUEDUN(3010):*"},
        {"2 alone", "@42 ?300 >1x1.4"},
        {"2 alone unlucky", "@42 ?300 >1x0.7"},
        {"4 hp=0", ""},
        {"4 hp=0 foebuff=SUODING", "@20 a1hp+50010"},
    });
}

TEST(Wenchou, Casts) {
    expectCasts("Wenchou", {
        {"0", "@12 >1x0.5 1+CHAOFENG* >2x0.5 2+CHAOFENG* >3x0.5 3+CHAOFENG*"},
        {"0 combo", ">1x0.5 >2x0.5 >3x0.5"},
        {"1 alone", "@30 >1x1 1+CHAOFENG*"},
        {"2", "@21 a1hp+20010"},
        {"4", "?200 @15 a1hp+10010"},
    });
}

TEST(TaishiciSP, ShootsOneArrowMoreEachTurnUpToFive) {
    Fight fight("3106@1", "991@1");
    fight.beginQuietly();
    // The second 5 is the point of the list: the sixth cast must not shoot a sixth arrow.
    for (const std::size_t arrows : {1, 2, 3, 4, 5, 5}) {
        // Without this the hits of earlier turns would be counted again, and the second turn would
        // give 3 instead of 2.
        fight.lines.clear();
        fight.cast(*fight.left(1).skill(0));
        EXPECT_EQ(fight.said("left 1 TaishiciSP hits").size(), arrows);
    }
}

TEST(TaishiciSP, GetsUpInTheThirdRoundAfterHisDeath) {
    Fight fight("3106@1,991@2", "991@1");
    fight.begin();
    fight.left(1).curHp = 1;
    fight.runToRound(2);
    // A death in time is what the later rounds are counted from, so nothing after this line means
    // anything if he still lives.
    ASSERT_TRUE(fight.left(1).isDie());
    fight.runToRound(3);
    // Round 3 is checked as well, because looking only at round 4 would let him rise too early.
    EXPECT_TRUE(fight.left(1).isDie());
    fight.runToRound(4);
    EXPECT_FALSE(fight.left(1).isDie());
    EXPECT_GE(fight.left(1).curMp, 50);
}

TEST(Wenchou, ShieldsAllButTheStrategistsAtHisEntrance) {
    Fight fight("4014@1,991@2,993@3", "991@1");
    fight.battle.round.suspended = true;
    fight.runToRound(1);
    playOut(fight.battle);
    const qyHero& wenchou = fight.left(1);
    // The expected shield is 3 percent of Wenchou's own maxHp plus the fixed part of his skill.
    // Slots 1 and 2 must get the same amount, whatever their own maxHp; slot 3 gets none.
    const double shield = wenchou.maxHp * 0.03 + wenchou.skill(3)->getDamageAbsBase();
    for (const int slot : {1, 2, 3})
        EXPECT_NEAR(fight.left(slot).shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC), slot == 3 ? 0 : shield, 1) << slot;
}

TEST(WeiyanSP, RecoversAtTheThirdBlowOfARoundAlone) {
    Fight fight("2112@1", "991@1");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& weiyan = fight.left(1);
    for (int blow = 1; blow <= 6; ++blow) {
        // Put back to 1 before each blow, so that healing from the third can't be taken for
        // healing in a later one.
        weiyan.curHp = 1;
        fight.cast(*weiyan.skill(3));
        // Six blows are tried to tell "the third" from "every third": the sixth must not heal.
        EXPECT_EQ(weiyan.curHp > 1, blow == 3) << blow;
    }
}

TEST(Taishici, TheUltimateAfterAKillIsAnsweredAsAnUltimate) {
    // Counts the ultimates that are reported to a skill on the enemy's side. It is taught to the
    // second enemy, since the first is about to be killed.
    struct Witness final : qyBaseSkill {
        void onUltimateEnded(const qyHero&) override { ++ultimates; }
        int ultimates = 0;
    };
    Fight fight("3007@1", "991@1,991@2");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    const auto& witness = fight.teach<Witness>(fight.right(2), 2);
    fight.right(1).curHp = 1;
    fight.cast(*fight.left(1).skill(0));
    EXPECT_EQ(witness.ultimates, 1);
    fight.cast(*fight.left(1).bigSkill);
    // The first count came from the ultimate that followed the kill, this one from an ordinary
    // cast. Both must be reported in the same way, once each.
    EXPECT_EQ(witness.ultimates, 2);
}

TEST(Taishici, KeepsHisUltimateWhileTheArrowAfterAKillStillFlies) {
    Fight fight("3007", "991@1,991@2,991@3");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    playOut(fight.battle);
    fight.lines.clear();
    qyHero& taishici = fight.left(1);
    fight.right(1).curHp = 1;
    // The skill is started by hand and the battle then moved on in steps, because the test has to
    // step in while an arrow is in the air.
    taishici.curSkill = taishici.skill(0);
    taishici.curSkill->execSkill();
    const auto shots = [&] { return fight.said("left 1 Taishici casts the ultimate").size(); };
    ASSERT_TRUE(fight.runUntil([&] { return shots() == 1; }));
    // Now the second enemy will die of the arrow already under way, which earns another ultimate
    // while his own is being cast.
    fight.right(2).curHp = 1;
    fight.runFor(FX_DAZHAO_SCREEN_DURATION - 10_f + 28_f);
    // If the arrow had landed by now, the two ultimates would no longer overlap and the test would
    // prove nothing.
    ASSERT_FALSE(fight.right(2).isDie()) << "The arrow still flies.";
    fight.lines.clear();
    castUltimate(fight, taishici);
    playOut(fight.battle);
    EXPECT_TRUE(fight.right(2).isDie());
    EXPECT_EQ(shots(), 2) << "his own, and the one for the second kill";
    // One hit is from the arrow that was flying when the lines were cleared, the other two from
    // the ultimates told since then.
    EXPECT_EQ(fight.said("left 1 Taishici hits").size(), 3);
}
