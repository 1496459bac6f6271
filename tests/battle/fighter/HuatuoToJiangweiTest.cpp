/*
 * Checks fighters by tables of setups and expected cast records, then follows two of them through
 * death by hand. The tables cover single casts, while the hand-written tests cover what lasts from
 * one cast to the next: growth that stops, a rise that happens once, and energy that is no longer
 * gained in a second life. Those tests kill through addHp with no attacker, so the order of casts,
 * deaths and waits decides what they prove.
 */
#include "tests/battle/BattleFixture.h"

TEST(Huatuo, Casts) {
    expectCasts("Huatuo", {
        {"0", "@15 >1x0.7 ?100 1+HUNMI*"},
        {"0 awake unlucky", "@15 >1x0.7 ?500"},
        {"1 hp=40", "@35 ... a2hp+760 a2mp+10 ..."},
        {"1 hp=40 awake", "@35 ... a2hp+1520 a2mp+10 ..."},
        {"2 awake", "@13 a2hp+810"},
        {"2 awake fallen", "@13 a3hp+810 a3mp+30 a1mp+30"},
    });
}

// The hp values straddle one half: 51 gives the attack bonus, 49 the defence bonus, and exactly 50
// gives both, so both bounds include it.
TEST(Huaxiong, Casts) {
    expectCasts("Huaxiong", {
        {"0 hp=51", "@10 a1+DAMAMGE_PHYSICMAGIC(0.2):1 @8 >1x0.5 >2x0.5 >3x0.5"},
        {"1 hp=49", "@31 >1x0.5 >2x0.5 >3x0.5 @0 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.3):2"},
        {"2 hp=50", "a1+DAMAMGE_PHYSICMAGIC(0.2):1 @17 >1x2 1+HUNMI* a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.3):2"},
    });
}

TEST(HuaxiongSP, Casts) {
    expectCasts("HuaxiongSP", {
        {"0 alone energy=4", "@39 >1x1 1+SUODI:2 e5"},
        {"0 alone energy=5 hp=50 foebuff=SUODI", "a1hp+510 a1+IMMUNE_ALLDAMAGE:1 @39 >1x1 e2"},
        {"1", "@50 >4x3"},
        {"1 foehp=0", "@50 >1x3 ... @50 >2x3 ... @50 >9x3 ..."},
        {"2", "@47 ~* ... @57 ~* ... >*x1 *+SUODI:2 e2"},
        {"4 hp=0", "@30 a1hp+1010 a1+DAMAMGE_PHYSICMAGIC(0.3):99"},
    });
}

TEST(Jiangqin, Casts) {
    expectCasts("Jiangqin", {
        {"0 without=2", "@12 >1x0.5 >4x0.5"},
        {"0 unlucky", "@12 >1x0.7 ?100 >4x0.7 ?100"},
        {"1", "@29 >1x1 ?500 1+HUNMI* >4x1 ?500 4+HUNMI*"},
    });
}

// In the skill 0 rows the blows add to the energy: 1 + 3 = 4 stays as e4, while 2 + 3 = 5 sets off
// the further strikes and LONGYAN and ends at e0.
TEST(Jiangwei, Casts) {
    expectCasts("Jiangwei", {
        {"0 energy=1", "@14 >1x0.5 >2x0.5 >3x0.5 e4"},
        {"0 energy=2", "@14 >1x0.5 >2x0.5 >3x0.5 @22 >1x1 @56 >1x1! 1+HUNMI* @25 a1+LONGYAN:3 e0"},
        {"0 alone buff=LONGYAN", "@10 a1mp+30 1+SUODING*:2 @14 >1x0.5 e1"},
        {"1 alone unlucky hp=50", "@30 ?300 ... >1x1.5 @25 a1+LONGYAN:3 e1"},
        {"4 hp=0", "a1hp+2010"},
        {"4 hp=0 alone buff=LONGYAN", "a1hp+2010 @30 ?300 ... >1x1.5! a1hp+* ... a1+LONGYAN:3 e1"},
    });
}

TEST(Jiangwei, GrowsFiveTimesAndRisesOnceWithoutAHit) {
    // The ally in slot 2 keeps his side standing while Jiangwei is dead.
    Fight fight("2101@1,991@2", "991");
    fight.beginQuietly();
    qyHero& jiangwei = fight.left(1);
    const double before = jiangwei.damageOf(EAttackType::Physic).ratio;
    // Six casts must raise the ratio by 1 in total, which is five steps of 0.2. Without the limit
    // a sixth step would make it 1.2.
    for (int casts = 0; casts < 6; ++casts) fight.cast(*jiangwei.skill(2));
    EXPECT_NEAR(jiangwei.damageOf(EAttackType::Physic).ratio - before, 1, 1e-9);

    jiangwei.addHp(nullptr, -1e9);
    ASSERT_TRUE(fight.runUntil([&] { return !jiangwei.isDie(); }));
    // Lets whatever follows the rise run out, so that the second death starts from a settled
    // state.
    fight.runFor(10_s);
    jiangwei.addHp(nullptr, -1e9);
    // A second rise would need time to show, so the check waits before it reads isDie.
    fight.runFor(10_s);
    EXPECT_TRUE(jiangwei.isDie());
}

TEST(HuaxiongSP, GainsEnergyInHisFirstLifeOnly) {
    Fight fight("4115@1,991@2", "991@1,991@2");
    fight.beginQuietly();
    qyHero& huaxiong = fight.left(1);
    fight.cast(*huaxiong.skill(2));
    EXPECT_EQ(huaxiong.energy.getCount(), 2);
    const double dodge = huaxiong.dodge;
    huaxiong.addHp(nullptr, -1e9);
    // Skill 4 is what brings him back, as in the table's row "4 hp=0". It is cast by hand here,
    // right after the lethal loss.
    fight.cast(*huaxiong.skill(4));
    fight.cast(*huaxiong.skill(2));
    // The same skill that gave 2 points in the first life leaves the count at 0 now, so the
    // earlier points are gone too.
    EXPECT_EQ(huaxiong.energy.getCount(), 0);
    // What he gets in the second life is dodge: three tenths of its base value on top of the value
    // saved before his death.
    EXPECT_NEAR(huaxiong.dodge - dodge, huaxiong.dodge.base * 0.3, 1e-6);
}
