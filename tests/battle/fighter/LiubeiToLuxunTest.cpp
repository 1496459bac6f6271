/*
 * Checks a group of fighters by tables of setups and expected cast records, then covers what a
 * table row cannot hold: limits on a single loss, a rise that needs rounds to recharge, a duel, a
 * count kept through death, and a shot overtaken by an ultimate. These tests suspend and resume
 * the rounds to decide when the battle may act by itself. Several assert a halfway state first,
 * because the final check would mean little without it.
 */
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"

// The help at low health starts below 30: the row at hp=30 lacks it, the row at 29 has it. Skill 1
// gives 2 points, so with energy=3 the count reaches 5 and the record of skill 2 follows. In the
// combo row even energy=5 sets nothing off.
TEST(LiubeiSP, Casts) {
    expectCasts("LiubeiSP", {
        {"0 alone", "@34 >1x1 1+CHAOFENG:2 1mp-20 a1mp+20"},
        {"0 alone foe=Liufeng", "@34 >1x1 1+CHAOFENG:2"},
        {"0 alone hp=30", "@34 ..."},
        {"0 alone hp=29", "@20 1+CHAOFENG:2 a1hp+30010 a1+SHENEN*:2 @34 ..."},
        {"1", "@25 a2hp+15010 a2+ENZE:1000 a1+SHIELD_PHYSICMAGIC(15010)* a1hp+15010 a1+ENZE:1000 e2"},
        {"2", "@20 a1+ENZE* a2+ENZE* a2hp+25000 a1hp-25000 a2+SHIELD_PHYSICMAGIC(10020)* a1+SHIELD_PHYSICMAGIC(10020)* e2"},
        {"2 hp=50", "@20 a3mp+10 a1mp+10 a3hp-25000 a1hp+25000 a3+SHIELD_PHYSICMAGIC* a1+SHIELD_PHYSICMAGIC*"},
        {"1 energy=3", "@25 ... a1+ENZE:1000 @20 ... a2hp+* a1hp-* ..."},
        {"0 energy=5 combo alone foe=Liufeng", "@34 >1x1 1+CHAOFENG:2"},
    });
}

// The word alone concerns the foes: skill 1 still heals a1, a2 and a3 in such a row.
TEST(Liubiao, Casts) {
    expectCasts("Liubiao", {
        {"0", "@19 >1x1"},
        {"0 awake", "@14 1mp-10 @19 >1x1"},
        {"1 alone awake", "@27 a1hp+510 a1mp+20 a2hp+510 a2mp+20 a3hp+510 a3mp+20"},
        {"1 buff=ZUZHOU", "@27 a1-ZUZHOU a1hp+1520 a2hp+1520 a3hp+1520"},
        {"2 hp=80", "?500 @10 a2hp+3030 @15 a1hp+3030"},
        {"2 alone unlucky", "?500 @10 a2hp+2020"},
        {"2 alone awake without=4", "@10 a2hp+1010 a2+SHIELD_ROUNDREDUCE(0.5):2"},
    });
}

// Skill 2 shares out one total: a single foe takes 2, while five foes take 0.4 apiece, which is
// again 5 * 0.4 = 2. Skill 1 leaves LIUCHAN at 2 with passive 3 and at 1 without it.
TEST(LiuchanSP, Casts) {
    expectCasts("LiuchanSP", {
        {"0 alone without=4", "@33 ~1 >1x1 1+CHAOFENG:2"},
        {"0 alone without=4 foebuff=SUODING", "@33 ~1 >1x1 ... @33 ~1 >1x1 ... @33 ~1 >1x1 1*CHAOFENG* 1*CHAOFENG*"},
        {"0 alone", "@33 ~1 >1x1 1+CHAOFENG:2 @30 a1hp+5010 a1mp+20"},
        {"1", "@59 a1hp+30010 a1-LIUCHAN a1+LIUCHAN(2):1000 @30 a1hp+5010 a1mp+20"},
        {"1 without=3", "@59 a1hp+30010 a1+LIUCHAN(1):1000"},
        {"2 without=4 alone", "@117 >1x2 1+CHAOFENG:2 ?200 ?500 1+HUNMI:1"},
        {"2 without=4 unlucky", "@117 >1x0.4 * ?200 >2x0.4 * ?200 >3x0.4 * ?200 >4x0.4 * ?400 >9x0.4 * ?1000 ?500 9+CHENMO:2"},
    });
}

TEST(Liufeng, Casts) {
    expectCasts("Liufeng", {
        {"0", "?800 @12 >1x0.5 >4x0.5 @12 >1x0.7 >4x0.7"},
        {"0 unlucky", "?800 @12 >1x0.5 >4x0.5"},
        {"0 combo", "@12 >1x0.5 >4x0.5"},
        {"1", "@37 >1x1 >4x1"},
    });
}

// Eight points are the price of the rescue: energy=7 leaves the record of skill 0 plain, while
// energy=8 adds a heal and a shield for a3 and ends at e0. Shedding ZUZHOU is what earns a point
// in these rows.
TEST(LusuSP, Casts) {
    expectCasts("LusuSP", {
        {"0 fallen", "@12 a2hp+1010"},
        {"0 fallen buff=ZUZHOU", "@12 a1-ZUZHOU a1+QINGCHE* a1mp+10 a2hp+1010 e1"},
        {"0 fallen energy=7", "@12 a2hp+1010"},
        {"0 fallen energy=8", "@15 a3hp+510 a3+IMMUNE_ALLDAMAGE:1 @12 a2hp+1010 e0"},
        {"1", "@38 ~4 >4x3 a2hp+*"},
        {"1 foehp=0", "@38 ~1 >1x3 a2hp+* @38 ~2 ..."},
        {"2", "@17 a1hp+710 a2hp+710 a3hp+710"},
        {"4 hp=0", "@18 a1hp+1010 @17 a1hp+710 a2hp+710 a3hp+710"},
    });
}

TEST(Lusu, Casts) {
    expectCasts("Lusu", {
        {"0", "@28 >3x0.7 ?200 3+CHENMO:2 @15 a1mp+10 a1hp+60"},
        {"0 unlucky combo awake foebuff=CHAOFENG", "@28 >3x0.7 ?200 3+CHENMO:2"},
        {"0 unlucky mp=50", "@15 a2hp+110 a2mp+30 @28 >3x0.7 ?200 ..."},
        {"1 without=3", "@33 >3x1.5 @40 a2hp+1510"},
        {"2 awake hp=49", "@22 >3x1.5 3mp-30 @15 a1mp+20 a1hp+120"},
    });
}

// DIANRAN on the foes lifts the bonus of skill 2 from 0.5 to 3, and the volley then comes three
// times instead of once.
TEST(LuxunSP, Casts) {
    expectCasts("LuxunSP", {
        {"0 without=4", "@16 >1x1 1+DIANRAN* >2x1 2+DIANRAN* >3x1 3+DIANRAN* @21 >4x1 @26 >9x1"},
        {"0 without=4 foebuff=DIANRAN", "... @21 >4x1 ... 4+DIANRAN* ..."},
        {"0 alone combo", "@16 >1x1 1+DIANRAN* @16 ~1 >1x1 ..."},
        {"1 alone", "@33 >1x1/4 1+DIANRAN* @43 >1x1/4 ... @53 >1x1/4 ... @63 >1x1/4 ..."},
        {"1 alone foebuff=DIANRAN", "@33 >1x1/4 ... >1x1/4 @43 >1x1/4 ... >1x1/4 @53 ..."},
        {"2", "@24 a1mp+10 @33 a1+DAMAMGE_PHYSICMAGIC(0.5):2 @16 ~* >*x1 *+DIANRAN*"},
        {"2 foebuff=DIANRAN", "@24 a1mp+10 @33 a1+DAMAMGE_PHYSICMAGIC(3):2 @16 ~* ... @16 ~* ... @16 ~* >*x1 *DIANRAN* *DIANRAN*"},
        {"3", ""},
    });
}

TEST(LuxunSP, IsHealedByUltimatesAndSparedTheWorst) {
    Fight fight("3103", "991");
    fight.beginQuietly(100'000);
    qyHero& luxun = fight.left(1);
    // Makes the blow far stronger than his 100000 hit points, so what is left shows the limit on
    // the loss and not the strength of the attack: 100000 - 30000 = 70000.
    fight.right(1).physicAttack += 1e7;
    fight.cast(*fight.right(1).skill(0));
    EXPECT_EQ(luxun.curHp, 70'000);
    fight.cast(*fight.right(1).bigSkill);
    playOut(fight.battle);
    // The ultimate is just as strong, yet he must end with more than before it, so it has to heal
    // him on balance.
    EXPECT_GT(luxun.curHp, 70'000);
    EXPECT_TRUE(luxun.is(EStatus::Qingxing));
}

// At hp=54 skill 1 strikes six times instead of three, and skill 2 gains a volley before its blow.
// The row at hp=55 keeps to the plain blow of skill 0.
TEST(Luxun, Casts) {
    expectCasts("Luxun", {
        {"0 alone hp=55", "@12 ~1 ... ~1 ... ~1 ... >1x0.5"},
        {"0 alone foe=Luxun", "@12 ~1 >1x0.5"},
        {"1 alone", "@37 >1x0.7/3 1mp-10 a1mp+10 1+LIJIE:2 @49 >1x0.7/3 @60 >1x0.7/3"},
        {"1 alone hp=54", "@37 >1x0.7/3 1mp-10 a1mp+10 1+LIJIE:2 >1x0.7/3 >1x0.7/3 @37 >1x0.7/3 >1x0.7/3 >1x0.7/3"},
        {"2", "@36 >1x2 1+CHENMO:2"},
        {"2 alone hp=54", "@37 >1x1.2/3 ... @60 >1x1.2/3 @36 >1x2 1+CHENMO:2"},
        {"3 hp=0 mp=0", "@24 a1hp+50000 @30 a1mp+100"},
    });
}

TEST(Luxun, RisesAgainOnlyAfterThreeRounds) {
    for (const int rounds : {2, 3}) {
        Fight fight("3006@1,991@2", "991@1");
        fight.beginQuietly();
        qyHero& luxun = fight.left(1);
        // Kills him with an ordinary blow from 1 hit point, then waits two seconds, as the rise
        // does not come at the moment of death.
        const auto survivesDeath = [&] {
            luxun.curHp = 1;
            fight.cast(*fight.right(1).skill(0));
            fight.runFor(2_s);
            return !luxun.isDie();
        };
        // Holds the round still, so that the first death surely falls into the round whose number
        // is saved.
        fight.battle.round.suspended = true;
        const int first = fight.battle.round.getCurRound();
        ASSERT_TRUE(survivesDeath());
        fight.battle.round.suspended = false;
        // The rounds run only for this stretch. After 2 of them the second death must be final,
        // after 3 he must rise again.
        fight.runToRound(first + rounds);
        fight.battle.round.suspended = true;
        EXPECT_EQ(survivesDeath(), rounds == 3);
    }
}

TEST(LusuSP, HealsHisOwnSideInADuel) {
    Fight fight("3111@1,991@2", "4102");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& lusu = fight.left(1);
    qyHero& lvbu = fight.right(1);
    // Gives Lusu more force than his ally, so that the duel falls on him. The assertion after the
    // cast makes sure of it.
    lusu.force = fight.left(2).force + 1;
    fight.cast(*lvbu.bigSkill);
    ASSERT_EQ(lvbu.targetDuijue, &lusu);
    fight.left(2).curHp = 1;
    // The heal comes with a hit, so Lvbu must not dodge the ultimate.
    lvbu.dodge = {};
    fight.cast(*lusu.bigSkill);
    EXPECT_GT(fight.left(2).curHp, 1);
}

TEST(LusuSP, KeepsHisCountThroughDeath) {
    Fight fight("3111@1,991@9", "991");
    fight.beginQuietly();
    qyHero& lusu = fight.left(1);
    lusu.energy.addCount(6);
    // Takes exactly what he has left. The rise is then awaited, as the count has to be read in his
    // new life.
    lusu.addHp(nullptr, -lusu.curHp);
    ASSERT_TRUE(fight.runUntil([&] { return !lusu.isDie(); }));
    EXPECT_EQ(lusu.energy.getCount(), 6);
}

TEST(LiuchanSP, LetsNoLateShotWipeOutHisUltimate) {
    Fight fight("2105", "991");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    // Lets the opening of the battle finish, so that the skill started below is the only one under
    // way.
    playOut(fight.battle);
    qyHero& liuchan = fight.left(1);
    fight.right(1).dodge = {};
    liuchan.skill(0)->execSkill();
    // Stops in the middle of skill 0, before its shot has hit. The assertion below proves that.
    fight.runFor(35_f);
    ASSERT_THAT(fight.said("left 1 LiuchanSP hits"), testing::IsEmpty());
    // Ends skill 0 early, so the ultimate begins while the shot could still be on its way.
    liuchan.skill(0)->immediatelyEnd();
    fight.cast(*liuchan.bigSkill);
    // The one hit is that of the ultimate. A late hit from the cut-off skill would make it two.
    EXPECT_EQ(fight.said("left 1 LiuchanSP hits").size(), 1);
    EXPECT_EQ(fight.battle.buffs.getLayers(liuchan, BUFF_TYPE_MISC_LIUCHAN), 2);
}
