/*
 * Checks how further fighters strike, grow, heal and come back from death. Single casts are tables
 * for expectCasts, pairing a skill and its conditions with the script it must produce. What spans
 * several blows is played by hand: beginQuietly opens a Fight, writing curHp puts a hero on the
 * brink, beat or addHp brings him down, and the battle runs on before the test asks who lives and
 * what the log says. Some tests suspend the round, so that no turn adds blows of its own to what
 * they count.
 */
#include "tests/battle/BattleFixture.h"

namespace {

/// The first enemy strikes the first unit, and all that comes of it plays out.
void beat(Fight& fight) {
    // Cleared on each call so that the blow can't be dodged; the revival tests rely on it to fell
    // a hero they have left at 1 hp.
    fight.left(1).dodge = {};
    fight.right(1).skill(0)->execSkill();
    playOut(fight.battle);
}

}  // namespace

TEST(Zhonghui, Casts) {
    expectCasts("Zhonghui",
                {
                    {"0", "?200 @19 ~1 ... >1x1 ... >1x1.2"},
                    {"0 combo", "@19 ~1 >1x1"},
                    {"0 without=2", "@19 ~1 >1x1"},
                    {"1 alone foebuff=SHIELD_ROUNDREDUCE", "@34 ~1 >1x0.7 ?300 1-SHIELD_ROUNDREDUCE"},
                    {"2", ""},
                });
}

TEST(Zhoucang, Casts) {
    expectCasts("Zhoucang", {
                                {"0", "@7 >*x1 *+CHAOFENG:2"},
                                {"1 hp=50", "@53 a1hp+20010"},
                            });
}

TEST(Zhoucang, BearsBladesButNotMagic) {
    Fight fight("2022", "991");
    fight.beginQuietly();
    EXPECT_DOUBLE_EQ(fight.left(1).damageOf(EAttackType::Physic).defendRatio, 0.8);
    EXPECT_DOUBLE_EQ(fight.left(1).damageOf(EAttackType::Magic).defendRatio, 1);
}

TEST(Zhoushi, Casts) {
    expectCasts("Zhoushi", {
                               {"0", "@15 ~1 >1x1"},
                               {"1", "@25 ~2 >2x2 ?500 2+HUNMI:1"},
                               {"2 hp=0", "@20 a1hp+510"},
                           });
}

TEST(ZhoutaiSP, Casts) {
    expectCasts("ZhoutaiSP",
                {
                    {"0 hp=50", "@44 >1x1 1+CHAOFENG:2 a1hp-5000"},
                    {"1", "@77 >4x3 4+CHAOFENG:2"},
                    {"1 foehp=0", "@77 >1x3 ... a1hp+* ..."},
                    {"2", "@20 a1+SHIELD_PHYSICMAGIC(40010):* a1mp+30"},
                    {"2 buff=ZUZHOU", "@20 a1+SHIELD_PHYSICMAGIC(40010):* a1-ZUZHOU a1hp+5000 a1mp+30"},
                    {"3 hp=0", ""},
                    {"4", "@22 1mp-10 a1mp+10"},
                });
}

TEST(ZhoutaiSP, RisesOnceWhenHeHasDealtAndTakenHisHitPoints) {
    Fight fight("3113@1,991@9", "991");
    fight.beginQuietly();
    qyHero& zhoutai = fight.left(1);
    fight.right(1).dodge = {};
    const double flat = zhoutai.skill(0)->getDamageAbsBase();
    EXPECT_DOUBLE_EQ(zhoutai.skill(0)->getDamageAbs(fight.right(1)), flat + 2e6);
    fight.cast(*zhoutai.skill(0));
    // Lowered after the strike, to half of the 2e6 in extra flat damage checked above, so that the
    // damage dealt outweighs his hit points.
    zhoutai.maxHp = 1e6;
    // He is put back to 1 hp before each blow. The first finds the revival unused and he gets up,
    // the second finds it spent. Left 9 is there so that his side isn't empty when he falls.
    for (const bool rises : {true, false}) {
        zhoutai.curHp = 1;
        beat(fight);
        EXPECT_EQ(!zhoutai.isDie(), rises);
    }
}

TEST(Zhoutai, Casts) {
    expectCasts("Zhoutai", {
                               {"0 without=3", "@7 >*x1 ?300 *+CHAOFENG:2"},
                               {"0 combo awake unlucky", "@7 >*x1 ?300 *+DAMAMGE_PHYSICMAGIC(-0.2):2"},
                               {"1 without=3 alone", "@55 >1x0.7 ?300 1+HUNMI:1"},
                               {"1 without=3 awake unlucky",
                                "@55 >1x1.05 ?500 >2x1.05 ?500 >3x1.05 ?500 >4x1.05 ?500 >9x1.05 9+HUNMI:1"},
                               {"2 without=3 awake", "@15 a1+SHIELD_PHYSICMAGIC(40010):* a1mp+30"},
                               {"4 hp=0 mp=0 awake", "@20 a1hp+50010 a1mp+50"},
                           });
}

TEST(Zhoutai, GrowsFiveTimes) {
    Fight fight("3016", "991");
    fight.beginQuietly();
    qyHero& zhoutai = fight.left(1);
    // The gain is reckoned from the base maximum, not from the grown one, so it doesn't compound.
    // With a base of 1000 and a flat part of 10 a cast adds 60, which makes 1300 after five casts
    // and still 1300 after six.
    const double gain = 0.05 * zhoutai.baseMaxHp() + zhoutai.skill(3)->getDamageAbsBase();
    for (int casts = 1; casts <= 6; ++casts) {
        fight.cast(*zhoutai.skill(2));
        EXPECT_NEAR(zhoutai.maxHp, zhoutai.baseMaxHp() + gain * std::min(casts, 5), 1e-6);
    }
}

// With fallen, skill 1 strikes twice and FENGYIN takes the place of CHENMO. The second strike
// writes 3-FENGYIN before 3+FENGYIN:3, so a status already there is taken off and put on afresh,
// not stacked. The extra strike before skill 0 is missing in a combo or under CHENMO.
TEST(ZhouyuSP, Casts) {
    expectCasts("ZhouyuSP", {
                                {"0 alone", "@41 >1x0.5/3 1+RONGJIE:2 @49 >1x0.5/3 @57 >1x0.5/3"},
                                {"0 fallen", "@15 >3x6 3+FENGYIN:3 @41 >1x0.5/3 ..."},
                                {"0 fallen combo", "@41 >1x0.5/3 ..."},
                                {"0 fallen buff=CHENMO", "@41 >1x0.5/3 ..."},
                                {"1", "@15 >3x3 3+CHENMO:2"},
                                {"1 fallen", "@15 >3x6 3+FENGYIN:3 @15 >3x3 3-FENGYIN 3+FENGYIN:3"},
                                {"2", "@11 >1x1 a1mp+20 @14 >4x1 a1mp+20"},
                                {"4 hp=0", "@15 >1x1.2 >2x1.2 >3x1.2 >4x1.2 >9x1.2"},
                                {"4 hp=0 alone foebuff=SHIELD_ROUNDREDUCE", "@15 >1x3"},
                                {"4 hp=0 foehp=0", "@15 >1x1.2 ... a1hp+100000 ..."},
                            });
}

TEST(Zhouyu, Casts) {
    expectCasts(
        "Zhouyu",
        {
            {"0", "@16 a1hp+510 a1+DAMAMGE_MAGIC(0.2):1 @11 >1x0.5 @14 >4x0.5 @16 >*x1 ?500 *+HUNMI:1"},
            {"0 combo foebuff=CHAOFENG", "@11 >1x0.5! @14 >4x0.5!"},
            {"1 alone without=34", "@40 >1x0.8/4 ?500 1+HUNMI:1 @47 >1x0.8/4 @53 >1x0.8/4 @62 >1x0.8/4"},
            {"2 without=34", "@8 >3x1 3mp-61 a1mp+61"},
        });
}

TEST(ZhugeliangSP, Casts) {
    expectCasts(
        "ZhugeliangSP",
        {
            {"0 alone combo",
             "@21 >1x1.2/4 1+CANFEI:1 @31 ... @41 ... @51 ... @17 >1x0.5/4 1+RONGJIE:2 @27 ... @37 ... @47 "
             "..."},
            {"1 without=3", "@35 >4x3/4 @45 >4x3/4 @55 >4x3/4 @65 >4x3/4"},
            {"1 without=3 foehp=0", "@35 >1x3/4 ... @69 2+CANFEI:1 3+CANFEI:1 4+CANFEI:1 9+CANFEI:1"},
            {"2 without=3 alone", "@31 >1x0.7/5 1mp-16 @37 >1x0.7/5 @46 >1x0.7/5 @57 >1x0.7/5 @64 >1x0.7/5"},
            {"4 hp=0 alone", "@31 a1hp+510 a1+IMMUNE_ALLDAMAGE:1 ... >1x1.2/4 ..."},
        });
}

TEST(Zhugeliang, Casts) {
    expectCasts("Zhugeliang",
                {
                    {"0 alone", "@35 >1x0.2 ?100 ?500 1+HUNMI:1 @25 >1x0.35 1mp-10 ?300 1+CANFEI:1"},
                    {"0 alone combo unlucky", "@25 >1x0.35 1mp-10 ?300"},
                    {"1 alone without=3", "@45 >1x0.7 ?500 1+CHENMO:2"},
                    {"2 alone unlucky", "@35 >1x0.2 ?100 @11 ~1 >1x2 1+HUNMI:1"},
                    {"4 hp=0", "@20 1+HUNMI:1 a1hp+510 a1+IMMUNE_ALLDAMAGE:1"},
                });
}

// Against Zhoucang, skill 2 strikes targets 1 to 4 with 0.7 x 1.3 = 0.91 and takes mp from them,
// while target 9 stays at 0.7 and loses none. In the same way the 3.3 of skill 1 is 3 x 1.1.
TEST(ZhurongSP, Casts) {
    expectCasts("ZhurongSP",
                {
                    {"0", "@37 >*x1 *+RONGJIE:2"},
                    {"1 without=3", "@37 ~4 >4x3"},
                    {"1 foe=Zhoucang", "@37 ~4 >4x3.3 4mp-*"},
                    {"1 without=3 foehp=0", "@37 ~1 >1x3 a1+IMMUNE_ALLDAMAGE:1"},
                    {"2 foe=Zhoucang",
                     "@37 >1x0.91 1mp-16 >2x0.91 2mp-16 >3x0.91 3mp-31 >4x0.91 4mp-16 >9x0.7 1+HUNMI:1"},
                    {"4 hp=0", "@20 a1hp+1010"},
                });
}

TEST(ZhurongSP, ReturnsWithOneFreeUltimateThatNoComboSpends) {
    Fight fight("2114@1,991@9", "991");
    fight.beginQuietly();
    qyHero& zhurong = fight.left(1);
    zhurong.curHp = 1;
    beat(fight);
    // The darkness tells an ultimate from a plain throw. It has to be looked for a few frames in,
    // because it lifts again before the throw has played out.
    const auto throwsKnife = [&](bool asCombo) {
        zhurong.skill(0)->execSkill(asCombo);
        fight.runFor(5_f);
        const bool isUltimate = fight.battle.isDarkFor(zhurong);
        playOut(fight.battle);
        return isUltimate;
    };
    // The combo comes first, while the free ultimate is still in hand, to show that it doesn't use
    // it up. The next ordinary throw does, and the one after that is plain.
    EXPECT_FALSE(throwsKnife(true));
    EXPECT_TRUE(throwsKnife(false));
    EXPECT_FALSE(throwsKnife(false));
}

TEST(Zhurong, Casts) {
    expectCasts("Zhurong",
                {
                    {"0", "@17 >1x1.2 ?200 1+CANFEI:1"},
                    {"0 without=3", "@17 >1x1"},
                    {"0 awake unlucky", "@17 >1x1.2 ?200 1+CANFEI:1"},
                    {"0 awake unlucky foe=Zhoucang", "@17 >1x1.2 ?200"},
                    {"0 unlucky foebuff=CANFEI", "@17 >1x1.2 ?200 @10 a1hp+*"},
                    {"0 combo foebuff=CANFEI", "@17 >1x1.2"},
                    {"1 ally=Zhoucang", "@44 a1+SHIELD_PHYSICMAGIC(3010):*"},
                    {"1 ally=Zhoucang awake unlucky",
                     "@44 ?500 ?500 a2+SHIELD_PHYSICMAGIC(3010):* a1+SHIELD_PHYSICMAGIC(3010):*"},
                    {"2 alone awake unlucky foebuff=CANFEI", "@15 >1x0.5 ?200 1+HUNMI:1 @10 a1hp+* a1mp+20"},
                });
}

TEST(Zumao, Casts) {
    expectCasts("Zumao", {
                             {"0", "@16 >1x1.2 ?100 1+CHENMO:2"},
                             {"0 without=2", "@16 >1x1"},
                             {"1", "@0 a1hp+1010 a1mp+10 a2hp+1010 a2mp+10 a3hp+1010 a3mp+10"},
                         });
}

// The ultimate starts at 10 energy. Skill 0 brings 5: from 4 it ends at e9, from 5 it reaches 10
// and the strikes from @28 on follow. Skill 2 brings 6, so there the limit lies between 3 and 4.
// In a combo the 10 is kept, as e10.
TEST(ZuociSP, Casts) {
    expectCasts("ZuociSP", {
                               {"0 energy=4", "@9 ~1 >1x1 e9"},
                               {"0 energy=5", "@9 ~1 >1x1 @28 >*x1 ... @108 >*x1 ..."},
                               {"0 energy=5 combo", "@9 ~1 >1x1 e10"},
                               {"0 buff=FANGZHU", "@9 ~4 >4x1.5 4+HUNLUAN:2 e5"},
                               {"1", "@28 >*x1 *+HUNLUAN:2"},
                               {"1 alone energy=12", "@28 >1x1 ... @124 >1x1 1-HUNLUAN 1+HUNLUAN:2 e0"},
                               {"2 energy=3", "@24 >3x2 3mp-61 3+HUNLUAN:2 e9"},
                               {"2 energy=4", "@24 >3x2 3mp-61 3+HUNLUAN:2 @28 >*x1 ..."},
                               {"3 hp=0", "@28 a1hp+2010 a1+FANGZHU:3 e5"},
                           });
}

TEST(ZuociSP, KeepsHisUltimateWhileAMissileStillFlies) {
    Fight fight("4104", "991");
    fight.beginQuietly();
    qyHero& zuoci = fight.left(1);
    zuoci.energy.addCount(10);
    beginAttack(fight, zuoci);
    // One frame past the @9 of his attack in the cases above, so the ultimate begins while the
    // missile is in the air. Its hit must not set off a second one.
    fight.runFor(10_f);
    castUltimate(fight, zuoci);
    playOut(fight.battle);
    EXPECT_EQ(fight.said("left 1 ZuociSP casts the ultimate").size(), 1);
}

TEST(Zuoci, Casts) {
    expectCasts("Zuoci", {
                             {"0", "@10 ~1 >1x1"},
                             {"1 alone", "@44 >1x1.5 ?300 1+CHENMO:2"},
                             {"2 alone", "@13 >1x1.2 ?200 1+HUNMI:1"},
                             {"3 hp=0", "a1+ZUOCI:30 a1hp+10"},
                         });
}

TEST(Zuoci, FallsWithoutAMomentsDelay) {
    Fight fight("4003", "991");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    fight.left(1).addHp(nullptr, -fight.left(1).maxHp);
    fight.runFor(1_f);
    EXPECT_EQ(fight.left(1).state, HeroState::Die);
}

TEST(Zuoci, ThrowsBackWhatHisSoulHasStored) {
    Fight fight("4003@1,991@9", "991@1,991@2,991@3");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& zuoci = fight.left(1);
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->dodge = {};
    // The wounds he gathers before he throws them back. With a base of 100 that is 600, which
    // makes 300 for each of the two enemies hit.
    const double store = 6 * zuoci.magicAttack.base;
    zuoci.curHp = fight.left(9).curHp = 1;
    beat(fight);
    // The first blow fells him and he returns with 10 hp, gathering wounds; this second one is
    // stored, so his hp stays at 10.
    beat(fight);
    ASSERT_TRUE(zuoci.is(EStatus::GathersWounds));
    EXPECT_EQ(zuoci.curHp, 10);

    // Fills the store in one go. The next blow then ends the gathering, strikes two of the three
    // enemies and heals left 9, who was put at 1 hp so that it shows.
    zuoci.addHp(nullptr, -store);
    beat(fight);
    EXPECT_FALSE(zuoci.is(EStatus::GathersWounds));
    EXPECT_GT(fight.left(9).curHp, zuoci.magicAttack);
    EXPECT_EQ(fight.said("left 1 Zuoci hits").size(), 2);
    EXPECT_DOUBLE_EQ(zuoci.skill(4)->getDamageAbs(fight.right(1)), store / 2);

    zuoci.curHp = 1;
    beat(fight);
    EXPECT_TRUE(zuoci.isDie());
}

/// However late in somebody's turn.
TEST(Zuoci, ReturnsBeforeTheNextTurn) {
    Fight fight("4003", "991@1,991@2");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    qyHero& zuoci = fight.left(1);
    zuoci.addHp(nullptr, -zuoci.maxHp);
    zuoci.execPassiveSkill(EPassiveTriggerType::DeathAttack);
    fight.runFor(6_s);
    ASSERT_TRUE(zuoci.is(EStatus::GathersWounds));
    zuoci.addHp(nullptr, -zuoci.accumulator.max);
    // Emptied before the round goes on, or an older turn line would satisfy the search below at
    // once.
    fight.lines.clear();
    // Sets the throw going, and the round is released right behind it. If the round did not wait
    // for skill 3, the turn line would appear while the skill was still acting or before right 1
    // was hit.
    zuoci.execPassiveSkill(EPassiveTriggerType::Beattacked);
    fight.battle.round.suspended = false;
    const auto isAnybodysTurn = [&] {
        return testing::Value(fight.lines, testing::Contains(testing::HasSubstr("'s turn")));
    };
    ASSERT_TRUE(fight.runUntil(isAnybodysTurn));
    EXPECT_FALSE(zuoci.skill(3)->isActioning());
    EXPECT_GT(fight.right(1).behitStat, 0);
}

/// Whatever killed them.
TEST(Revivals, ComeOnceEvenWithoutAHit) {
    for (const int unit : {1012, 4022, 4023, 3016, 4017, 2009, 2103, 2114, 4104}) {
        SCOPED_TRACE(unit);
        Fight fight(fmt::format("{}@1,991@9", unit), "991");
        fight.beginQuietly();
        qyHero& hero = fight.left(1);
        // This kills as well as looks, so the order of the calls matters: the first must find the
        // revival ready, the second must find it used.
        const auto survives = [&] {
            hero.addHp(nullptr, -1e9);
            fight.runFor(10_s);
            return !hero.isDie();
        };
        EXPECT_TRUE(survives());
        EXPECT_FALSE(survives());
        // Asking for the death passive directly must not open a second way back.
        hero.execPassiveSkill(EPassiveTriggerType::DeathAttack);
        playOut(fight.battle);
        EXPECT_TRUE(hero.isDie());
    }
}
