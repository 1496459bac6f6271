/*
 * Runs the skills of both Ganfurens and both Gannings through cast scripts, then tests by hand how
 * Ganning answers being controlled. That answer is a passive cast of his own which takes time, so
 * the tests give him the control buff, trigger the passive and let the battle play out before they
 * look at the result.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Ganfuren, Casts) {
    expectCasts("Ganfuren", {
        {"0", "@12 ~1 >1x1"},
        {"0 awake foebuff=CANFEI", "@12 ~1 >1x1 1mp-10"},
        {"0 mp=20 hp=50 fallen", "@12 ~1 ... @10 a*hp+110 ..."},
        {"0 mp=20 combo", "@12 ~1 >1x1"},
        {"1 hp=60", "?500 @25 a2hp+570 a2mp+10 a1hp+570 a1mp+10"},
        {"1 hp=60 unlucky without=4", "?500 @25 a2hp+510 a1hp+510 ..."},
        {"2 mp=21", "@10 a2hp+1070 a2mp+10"},
        {"2 awake ally=Guanyu", "@10 a2hp+1070 a2mp+20 a2+SHIELD_ROUNDREDUCE(0.5):2"},
    });
}

// The 237 of each tick in slot 2 is a ninth of the 2130 healed at once when somebody has fallen:
// 236.67, rounded up.
TEST(GanfurenSP, Casts) {
    expectCasts("GanfurenSP", {
        {"0 alone", "@18 a2hp+1010"},
        {"0", "@17 ~1 ... >1x1 ... 1mp-20 a1mp+20 ... a2hp+1010 ..."},
        {"1 without=3", "@25 ... a2hp+1010 a2mp+20 ..."},
        {"1 without=3 ally=Guojia", "@25 ... a2hp+1010 a2+SHIELD_PHYSICMAGIC(1010):* ..."},
        {"2 without=3 fallen", "@18 a3hp+2130"},
        {"2 without=3", "@28 ... a2hp+237 ... @33 ... a2hp+237 ... @38 ... a2hp+237 ..."},
        {"4 hp=0 fallen", "... a1hp+1010 a3hp+1010"},
    });
}

// A foe who is stunned or silenced, by this very blow or already before it, also loses 20 MP and
// some physical defence. Slot 3 answers HUNMI but ignores ZUZHOU.
TEST(Ganning, Casts) {
    expectCasts("Ganning", {
        {"0 alone", "@15 >1x0.5 ?500 1+HUNMI* 1mp-20 1+DAMAMGE_DEFEND_PHYSIC(-0.2):2"},
        {"0 unlucky without=4", "@15 >1x0.5 ?500 >2x0.5 ?500 >3x0.5 ?500"},
        {"1 without=4", "@30 ~1 >1x3"},
        {"1 foebuff=CHENMO", "@30 ~1 >1x3! 1mp-20 1+DAMAMGE_DEFEND_PHYSIC(-0.2):2"},
        {"2 without=4", "@12 >1x1.5 1+CHENMO*"},
        {"3 alone buff=HUNMI", "@18 1+HUNMI* a1-HUNMI >1x0.2"},
        {"3 buff=ZUZHOU", ""},
    });
}

TEST(Ganning, PassesOnAStunWithoutHavingBeenHit) {
    Fight fight("3004@9,1@1", "1@1");
    // Suspended before the fight begins, so no turn can free or stun anybody between the steps
    // below.
    fight.battle.round.suspended = true;
    fight.begin();
    fight.battle.buffs.createControlBuff(&fight.right(1), fight.left(9), BUFF_TYPE_CONTROL_HUNMI);
    ASSERT_TRUE(fight.left(9).is(EStatus::Hunmi));
    // The enemy's normal attack is aimed past Ganning, who stands at 9 behind an ally at 1. The
    // end of that action has to be enough to set off his answer.
    fight.cast(*fight.right(1).skill(0));
    // The answer is a cast of its own and may still be running when the enemy's is over.
    playOut(fight.battle);
    EXPECT_FALSE(fight.left(9).is(EStatus::Hunmi));
    EXPECT_TRUE(fight.right(1).is(EStatus::Hunmi));
}

/// The end of a turn asks everybody who is controlled.
TEST(Ganning, FinishesHisAnswerToControlWhenHeIsAskedAgain) {
    Fight fight("3004", "1");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& ganning = fight.left(1);
    ganning.set(EStatus::Jiaoxie, false);
    fight.battle.buffs.createControlBuff(&fight.right(1), ganning, BUFF_TYPE_CONTROL_CHENMO);
    ganning.execPassiveSkill(EPassiveTriggerType::Beattacked);
    // Long enough for the answer to have begun but too short for it to finish, as its effects come
    // at @18 in the script above. The second trigger therefore arrives in the middle of the cast
    // and must neither restart nor repeat it.
    fight.runFor(10_f);
    ganning.execPassiveSkill(EPassiveTriggerType::Beattacked);
    playOut(fight.battle);
    EXPECT_EQ(fight.said("left 1 Ganning casts skill 3").size(), 1);
}

// Slot 2 spreads a share of 2 over three blows of 2/3. Against IMMUNE_ALLDAMAGE all three are
// still struck, each for 0.
TEST(GanningSP, Casts) {
    expectCasts("GanningSP", {
        {"0 alone hp=50", "@11 >1x1 1+CAOZA:1 a1hp+*"},
        {"0 alone without=3 foebuff=IMMUNE_ALLDAMAGE", ">1x0 >1x0 >1x0 >1x0 >1x0"},
        {"0 alone without=3 energy=4 foebuff=SHIELD_ROUNDREDUCE", "@11 >1x1 1-SHIELD_ROUNDREDUCE @28 >1x0.15 1+CAOZA:1 e0"},
        {"0 alone buff=ZUZHOU", "@18 a1-ZUZHOU a1+DAMAMGE_PHYSICMAGIC(0.15):1 @11 >1x1 ..."},
        {"1 without=3", "@56 >9x1.5"},
        {"1 alone without=3 foebuff=SHIELD_ROUNDREDUCE", "@56 >1x1.5 @37 >1x1.5 ?400 1+CAOZA:1 1mp-*"},
        {"2 without=3", "@31 >4x2/3 4+CHENMO* @35 >4x2/3 ... @41 >4x2/3 ... a1+CAOZA:1 4+CAOZA:1 ... 4+* ... a1+*"},
        {"2 foebuff=IMMUNE_ALLDAMAGE", ">4x0 >4x0 >4x0"},
    });
}
