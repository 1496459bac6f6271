/*
 * Checks fighters by tables of setups and expected cast records, then tests the rules that lie
 * behind those records in fights built by hand. Energy is a common thread: it adds damage, guards
 * its owner, raises the critical chance or sets off a further strike once it is full. Some tests
 * cast real skills and read the log, while others put rules into the damage formula to fix or
 * watch a single step. Rounds are suspended where a turn of the battle itself would disturb the
 * count.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"

// With energy=4 the point from skill 0 makes 5, which sets off the shot at 28 and leaves e0.
TEST(LvbuSP, Casts) {
    expectCasts("LvbuSP", {
        {"0 alone", "@31 >1x1! e1"},
        {"0 alone foe=LvbuSP without=3", "@31 >1x1 e1"},
        {"0 alone energy=4", "@31 >1x1! @28 ~1 >1x1 e0"},
        {"1 alone buff=ZUZHOU", "a1-ZUZHOU @13 >1x3/3 1+DUIJUE:2 a1+DUIJUE:2 @13 >1x3/3 @13 >1x3/3 e1"},
        {"2 alone", "@17 a1mp+30 @27 a1hp+1010 @31 >1x1! @31 >1x1! e2"},
    });
}

TEST(LvbuSP, AttacksInEvenRoundsAndShootsAllThatHeDealt) {
    Fight fight("4102", "991");
    fight.beginQuietly();
    qyHero& lvbu = fight.left(1);
    qyHero& enemy = fight.right(1);
    // The table shows skill 0 giving one point, but in this even round the same cast gives two.
    // The round is then held, so that the rest of the test stays in it.
    fight.runToRound(2);
    fight.battle.round.suspended = true;
    EXPECT_DOUBLE_EQ(lvbu.skill(0)->getDamageRatio(enemy), 1.24);
    fight.cast(*lvbu.skill(0));
    EXPECT_EQ(lvbu.energy.getCount(), 2);
    const double flat = lvbu.skill(4)->getDamageAbsBase();
    // He is the only one to have hurt this enemy, so its missing hit points are the damage he has
    // dealt so far. The shot carries that sum plus the flat amount of skill 4.
    EXPECT_EQ(lvbu.skill(4)->getDamageAbs(enemy), enemy.maxHp - enemy.curHp + flat);
    // Brings the count to 3, so that the next cast with its two points reaches 5 and sets off the
    // shot.
    lvbu.energy.addCount();
    fight.cast(*lvbu.skill(0));
    EXPECT_EQ(lvbu.energy.getCount(), 0);
    // The shot has used up the sum as well as the energy, so only the flat amount is left.
    EXPECT_EQ(lvbu.skill(4)->getDamageAbs(enemy), flat);
}

TEST(Lvbu, Casts) {
    expectCasts("Lvbu", {
        {"0", "@16 >1x1 1mp-10 @14 a1hp+210 @16 >1x1 1mp-10 @14 a1hp+210 @16 >1x1 1mp-10"},
        {"0 combo", "@16 >1x1 1mp-10"},
        {"0 foe=Lvbu", "@16 >1x1 1mp-10"},
        {"0 without=3 foehp=0", "@16 >1x1 @15 a1+DAMAMGE_PHYSIC(0.5):2 @28 ~2 >2x2"},
        {"1 alone unlucky", "@32.33 >1x1 ?300 >1x1 ?300 >1x1 ?300 >1x1 ?300 >1x1 ?300"},
        {"1 alone", ">1x1 ?300 1+HUNMI:1 ..."},
        {"2", "@28 ~4 >4x2"},
        {"2 foehp=0", "@28 ~1 >1x2 @15 a1+DAMAMGE_PHYSIC(0.5):2 @28 ~2 >2x2"},
    });
}

// With Lingtong as an ally the defence bonus of skill 0 is 0.6 instead of 0.2, an attack bonus
// joins it, and energy=1 is enough for the strike at 55 to follow. Without him the row that shows
// this strike starts from energy=3.
TEST(Lvmeng, Casts) {
    expectCasts("Lvmeng", {
        {"0 alone", "@38 1+CHAOFENG:2 @15 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.2):2 e1"},
        {"0 alone energy=3", "@55 >1x1.5/4 1+CHAOFENG:2 @64 >1x1.5/4 ... @73 >1x1.5/4 ... @83 >1x1.5/4 ..."},
        {"0 alone energy=1 ally=Lingtong", "@15 a1+DAMAMGE_PHYSICMAGIC(0.4):2 @38 1+CHAOFENG:2 @15 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.6):2 @55 ..."},
        {"1 alone without=3", "@30 >1x0.7 ?300 1+DAMAMGE_PHYSICMAGIC(-0.25):2 e1"},
        {"2 energy=3 without=3", "@13 a1hp+30010"},
    });
}

// XUEYESHENGYAN changes skill 0 in two ways: the blow goes to foe 4 instead of foe 1, and its
// entry gains the exclamation mark.
TEST(LvqilingSP, Casts) {
    expectCasts("LvqilingSP", {
        {"0 alone", "@46 >1x1 1+SUODING*"},
        {"0 buff=XUEYESHENGYAN", "@46 >4x1! 4+SUODING*"},
        {"0 buff=XUEYESHENGYAN foehp=0", "@46 >1x1! ... a1hp+* ..."},
        {"1 buff=ZUZHOU", "@42 a1+DAMAMGE_PHYSIC(1):1 a1-ZUZHOU a1+XUEYESHENGYAN:2"},
        {"2 alone", "@26 >1x2 1+YISUN:2 1+HUNMI:1 a1mp+30"},
        {"2 foehp=0", "@26 >*x2 ... a1+DAMAMGE_PHYSIC(0.3):1000 @26 >*x2 ..."},
        {"4 hp=0", ""},
        {"4 hp=0 buff=XUEYESHENGYAN", "a1+DAMAMGE_PHYSIC(0.5):1 a1hp+10 @26 >4x2 4+YISUN:2 4+HUNMI:1 a1mp+30 a1hp+*"},
    });
}

TEST(Lvqiling, Casts) {
    expectCasts("Lvqiling", {
        {"0 alone", "@7 >1x0.3 @10 a1hp+*"},
        {"0 awake", "@7 >1x0.45 >2x0.45 >3x0.45 >4x0.45 >9x0.45 1+SUODING* 2+SUODING* 3+SUODING* @10 a1hp+*"},
        {"1 awake", "@35 >1x1 >2x1 >3x1 >4x1 >9x1 a1hp+* 4+HUNMI:1"},
        {"2", "@19 >4x1.5 ?500 4+HUNMI:1"},
        {"2 foehp=0 unlucky", "@19 >1x1.5 ?500 a1+DAMAMGE_PHYSIC(0.5):2 @19 >2x1.5 ..."},
    });
}

TEST(MachaoSP, Casts) {
    expectCasts("MachaoSP", {
        {"0", "@31 >1x1 1+BIAOJI*:2 a1+DAMAMGE_PHYSICMAGIC(0.3):1 e1"},
        {"0 combo", "@31 >1x1 1+BIAOJI*:2"},
        {"1 alone without=3", "@11 >1x1.5 1+BIAOJI* @14 >1x1.5! ..."},
        {"2 buff=ZUZHOU", "a1-ZUZHOU @37 ~1 >1x2 1+PANSHAN*:2"},
        {"4", ""},
        {"4 foebuff=BIAOJI", "@11 a1hp+210 >1x0.2"},
    });
}

// The third skill hits for 2.2 with skills 2 and 4 in place and for 0.2 without them. The two rows
// of skill 1 show that the spears go to different foes when there are several and to the same one
// when there is not.
TEST(Machao, Casts) {
    expectCasts("Machao", {
        {"0 alone", "@13 >1x0.5 1+CHAOFENG:2 1mp-10"},
        {"0 alone combo", "@13 >1x0.5 1+CHAOFENG:2"},
        {"1", "@25 ~1 @30 ~2 ... @35 ~3 ... >3x1.2 ... 3+CHAOFENG:2 3+SUODING*"},
        {"1 alone", "@25 ~1 @30 ~1 ... @35 ~1 ..."},
        {"2", "@14 >3x2 3+CHENMO:2"},
        {"3", "?300 @14 >1x2.2 1+CHENMO:2 @25 a1+SHIELD_ROUNDREDUCE(0.5):2 a1hp+210"},
        {"3 without=24", "?300 @14 >1x0.2 1+CHENMO:2"},
        {"3 unlucky", "?300"},
    });
}

TEST(Machao, ThrowsAllSpearsAtAMarkThatHeHasLockedOnTo) {
    Fight fight("2007", "991@1,991@2,991@3");
    fight.beginQuietly();
    qyHero& marked = fight.right(2);
    // The mark needs both the focus and a lock that comes from Machao himself, which is why he is
    // passed as the source of the buff.
    fight.battle.focus.setTarget(marked);
    fight.battle.buffs.createBuff(&fight.left(1), marked, BUFF_TYPE_MISC_SUODING);
    // Three hits are counted below, so none of the spears may be dodged.
    marked.dodge = {};
    castUltimate(fight, fight.left(1));
    playOut(fight.battle);
    EXPECT_EQ(fight.said("left 1 Machao hits right 2").size(), 3);
}

TEST(Manchong, Casts) {
    expectCasts("Manchong", {
        {"0 without=3 energy=5", "@39 >1x1! @39 >1x1 1+CANFEI* e0"},
        {"0 combo energy=5", "@39 >1x1 a1+DAMAMGE_PHYSICMAGIC(1):1"},
        {"1 alone without=3", "@9 >1x1 @9 >1x1 @9 >1x1 ..."},
        {"1 alone energy=5", "@9 >1x1 ... @10 >1x1! 1+HUNMI:1 e0"},
        {"2 energy=5", "@57 >4x1! a1+SHIELD_PHYSICMAGIC* e0"},
        {"2 energy=5 foehp=0", "@57 >1x1! ... @57 >2x1 ..."},
        {"4 hp=0", "@17.25 a1hp+1010 @57 >4x1 a1+SHIELD_PHYSICMAGIC*"},
    });
}

TEST(MatengSP, Casts) {
    expectCasts("MatengSP", {
        {"0 alone without=4", "@33 ~1 >1x1 1+ZHANLI*:2"},
        {"0 alone foebuff=ZHANLI buff=ZUZHOU", "a1-ZUZHOU @33 ~1 >1x2.6 1+HUNLUAN:2"},
        {"1", "@25 >4x2 a1hp+*"},
        {"1 foehp=0 foe=Liufeng", "@25 >1x2 @25 >2x2 @25 >3x2 @25 >4x2 @25 >9x2 ..."},
        {"2 alone without=4", "@33 ~1 >1x1.2 1+ZHANLI* @33 ~1 >1x2.4 1+HUNLUAN:2"},
        {"2 foehp=0 without=4", "@33 ~* >*x1.2 ... @33 ~* >*x1.2 ... @25 >*x2 ..."},
        {"3 hp=0 alone without=4", "@22 a1hp+1010 @33 ~1 >1x1 1+ZHANLI* a1hp+* @33 ~1 >1x2 1+HUNLUAN:2 a1hp+*"},
    });
}

// When awake against a single foe, skill 0 hits for 2.4, which is four times the 0.6 that two foes
// take apiece in the plain row.
TEST(Mateng, Casts) {
    expectCasts("Mateng", {
        {"0", "@14 >1x0.6 >4x0.6 a1hp+*"},
        {"0 awake alone combo", "@14 >1x2.4"},
        {"1", "@32 >1x3 1+HUNMI:1"},
        {"1 awake foehp=0", "@32 >1x3 @32 >4x3"},
        {"2 without=4", "@14 >1x0.6 >4x0.6 @14 >1x0.6 >4x0.6"},
        {"2 foehp=0", "@14 >1x0.7 a1mp+* >4x0.7 ..."},
    });
}

TEST(Mateng, AwakeTakesATenthLessForEachFifthLost) {
    BattleInfo record = recordOf({"4012"}, {"991"});
    record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = 1;
    Fight fight(record);
    qyHero& mateng = fight.left(1);
    fight.runToRound(1);
    EXPECT_GT(mateng.maxHp, mateng.baseMaxHp());
    // Comes after the check of maxHp because it resets the hit points. From 100 the values in the
    // list below read as percentages.
    fight.beginQuietly(100);
    // Only full fifths count: at 81 he has lost 19, so nothing; at 80 one fifth gives 0.1; at 35
    // the loss of 65 holds three; at 1 the loss of 99 holds four. The last pair heals him fully
    // and must bring the share back to 0.
    for (const auto& [hp, share] : {std::pair{81, 0.0}, {80, 0.1}, {35, 0.3}, {1, 0.4}, {100, 0.0}}) {
        // Goes through addHp with the difference instead of writing curHp, so that the change is
        // one the passive can react to.
        mateng.addHp(nullptr, hp - mateng.curHp);
        EXPECT_EQ(mateng.energy.share, share) << hp;
    }
}

// The defence bonus of skill 2 goes by the foe: against Luxun it is the MAGIC kind, otherwise the
// PHYSIC kind. With energy=4 skill 0 makes 5 and skill 2 follows, but in a combo even energy=5
// does not bring it on.
TEST(MenghuoSP, Casts) {
    expectCasts("MenghuoSP", {
        {"0", "@47 >1x1 1+CHAOFENG:2 ?200 1+HUNMI:1 1mp-10 a1mp+10 e1"},
        {"0 alone unlucky energy=4", "@47 >1x1 ... a1mp+10 a1hp+200010 @51 >1x2 ..."},
        {"0 unlucky energy=5 combo", "@47 >1x1 1+CHAOFENG:2 ?200 1mp-10 a1mp+10"},
        {"1 alone unlucky", "@53 >1x1 ?200 @58 1+CHAOFENG:2 e1"},
        {"1 unlucky", "@53 ... >9x1 ?200 @58 4+CHAOFENG:2 *+CHAOFENG:2 e2"},
        {"2 alone", "@51 >1x2 1+CHAOFENG:2 a1+DAMAMGE_DEFEND_PHYSIC(0.5):1 e1"},
        {"2 alone foe=Luxun", "@51 >1x2 1+CHAOFENG:2 a1+DAMAMGE_DEFEND_MAGIC(0.5):1 e1"},
        {"3 buff=ZUZHOU", ""},
        {"3 buff=ZUZHOU foebuff=CHAOFENG", "@11 a1-ZUZHOU"},
    });
}

TEST(Menghuo, Casts) {
    expectCasts("Menghuo", {
        {"0 alone", "@20 >1x0.7 ?300 1+HUNMI:1 @12 >1x1 1+CHAOFENG:2"},
        {"0 awake combo", "@12 >3x1 3+CHAOFENG:2 3+CANFEI*"},
        {"1 awake unlucky", "@53 >1x0.7 ?200 >2x0.7 ?200 >3x0.7 ?200 >4x0.7 ?200 >9x0.7 ?200 3+HUNMI:1"},
        {"2", "@21 a1hp+20010"},
        {"3", ""},
        {"3 awake", "@13 >1x0.2"},
    });
}

// Measures each passive as a quotient of two hits, one before and one after its condition is met,
// so the strength of the attacker cancels out.
TEST(Passives, ChangeTheHitsOnTheirUnits) {
    const struct {
        const char* unit;
        int attackersBuff;
        int energy;
        double share;
    } cases[] = {
        {"4002", BUFF_TYPE_MISC_ZHONGDU, 0, 0.5},   {"2105", BUFF_TYPE_MISC_SUODING, 0, 0.7},
        {"2109", BUFF_TYPE_MISC_YISUN, 2, 0.84},    {"2115", BUFF_TYPE_CONTROL_CHAOFENG, 0, 0.7},
        {"2010", BUFF_TYPE_CONTROL_CANFEI, 0, 0.3},
    };
    for (const auto& [unit, attackersBuff, energy, share] : cases) {
        Fight fight(unit, "991");
        fight.beginQuietly();
        qyHero& target = fight.left(1);
        qyHero& attacker = fight.right(1);
        // The last case puts Canfei on the attacker, so the plain hit has to be measured without
        // it.
        attacker.set(EStatus::Canfei, false);
        const auto damage = [&] {
            // The million makes the hit so large that a flat reduction vanishes within the
            // tolerance of 0.005, which leaves the ratio alone.
            return fight.battle.formula.calcDamage(attacker, target, *attacker.skill(0), 1e6).damage;
        };
        const double plain = damage();
        fight.battle.buffs.createBuff(&target, attacker, attackersBuff);
        // This matters for the case with 2 points, whose share is 1 - 2 * 0.08 = 0.84. The other
        // cases add none.
        target.energy.addCount(energy);
        EXPECT_NEAR(damage() / plain, share, 0.005) << unit;
    }
}

// The ally in slot 9 keeps the battle going in the pass in which she stays dead.
TEST(LvqilingSP, OutlivesOnlyADeathInTheFeast) {
    for (const bool feasts : {false, true}) {
        Fight fight("4116@1,991@9", "991");
        fight.beginQuietly();
        qyHero& she = fight.left(1);
        fight.right(1).dodge = {};
        if (feasts) fight.battle.buffs.createBuff(&she, she, BUFF_TYPE_MISC_XUEYESHENGYAN);
        she.addHp(nullptr, -she.curHp);
        // Ten seconds are enough both for her return and for the strike that comes with it, so one
        // wait serves the two checks.
        fight.runFor(10_s);
        EXPECT_EQ(!she.isDie(), feasts);
        // Her return brings one hit, as in the table's row "4 hp=0 buff=XUEYESHENGYAN". Without
        // the feast there must be none.
        EXPECT_EQ(fight.said("left 1 LvqilingSP hits").size(), feasts ? 1 : 0);
    }
}

TEST(MachaoSP, AnswersEachMarkedAttackerOnceInARound) {
    Fight fight("2109", "991@1,991@2");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& machao = fight.left(1);
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) {
        enemy->dodge = {};
        // Both enemies carry the mark, so a missing answer can only come from the limit of one per
        // enemy and round.
        fight.battle.buffs.createBuff(&machao, *enemy, BUFF_TYPE_MISC_BIAOJI);
    }
    // The second 1 repeats an attacker he has already answered and must add no line, while the 2
    // shows that the limit is kept for each attacker separately.
    for (const int slot : {1, 1, 2}) {
        // Names the attacker by hand, as skill 4 is cast here without a real attack before it.
        machao.lastAttacker = &fight.right(slot);
        fight.cast(*machao.skill(4));
    }
    EXPECT_THAT(fight.said("left 1 MachaoSP hits"),
                testing::ElementsAre(testing::HasSubstr("right 1"), testing::HasSubstr("right 2")));
}

TEST(Manchong, EveryPointOfEnergyIsAFifthMoreChanceOfACriticalHit) {
    Fight fight("1019", "991");
    fight.beginQuietly();
    qyHero& manchong = fight.left(1);
    fight.right(1).dodge = {};
    double chance = 0;
    // Notes the chance that reaches this step and returns 0, so that no hit in this test is
    // critical. The lambda writes to a local variable, which must outlive the calls below.
    fight.battle.formula.addRule(EHitStep::ViolentRate, EHitRole::Attacker, manchong, [&](double asked, Hit&) {
        chance = asked;
        return 0.0;
    });
    // Working out a hit is enough to gain a point, though nothing is cast: the first call gives
    // the plain chance, and each further call finds it 200 higher, a fifth of 1000.
    const auto nextChance = [&] {
        fight.battle.formula.calcDamage(manchong, fight.right(1), *manchong.skill(0));
        return chance;
    };
    const double plain = nextChance();
    EXPECT_DOUBLE_EQ(nextChance(), plain + 200);
    EXPECT_DOUBLE_EQ(nextChance(), plain + 400);
}

TEST(Manchong, FinishesTheWeakestWhoStillStands) {
    Fight fight("1019", "991@1,991@9");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& manchong = fight.left(1);
    manchong.energy.addCount(5);
    // He must go for the first until it falls, with the second blow.
    manchong.chaofengSrc = &fight.right(1);
    fight.right(1).curHp = 1500;
    // Fixes the damage at this step to 1000, so the order of targets can be worked out: 1500 -
    // 1000 = 500 keeps the first enemy standing, the second blow fells it, and the other two go to
    // slot 9.
    fight.battle.formula.addRule(EHitStep::PvPPower, EHitRole::Attacker, manchong,
                                 [](double, Hit&) { return 1000.0; });
    fight.cast(*manchong.bigSkill);
    using testing::HasSubstr;
    EXPECT_THAT(fight.said("left 1 Manchong hits"),
                testing::ElementsAre(HasSubstr("right 1"), HasSubstr("right 1"), HasSubstr("right 9"),
                                     HasSubstr("right 9")));
}
