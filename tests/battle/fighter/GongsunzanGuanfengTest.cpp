/*
 * Tests the mounted archers and both Guanfengs by cast scripts, many of them with one enemy only,
 * so that the share of each hit can be read without the spread over several targets. One longer
 * fight checks a bonus that GongSunZanSP carries over from his ultimates to his normal attack.
 */
#include "tests/battle/BattleFixture.h"

TEST(Gongqibing, Casts) {
    expectCasts("Gongqibing", {
        {"0", "@19 ~1 >1x1"},
        {"1", "@34 ~1 ~2 ~3 ~4 ~9 >*x0.7 >*x0.7 >*x0.7 >*x0.7 >*x0.7"},
    });
}

// Each point of energy adds 0.1 to a shot: four points make 1.4. A shot also earns a point, so the
// second of a pair is stronger by 0.1, as with 1.2 and 1.3.
TEST(GongSunZan, Casts) {
    expectCasts("GongSunZan", {
        {"0 alone without=34 energy=4", "@19 ~1 >1x1.4 e5"},
        {"0 alone hp=50", "?300 @10 a1hp+310 @19 ~1 >1x1.2 @19 ~1 >1x1.3 e2"},
        {"0 alone combo hp=50", "@19 ~1 >1x1.2 e1"},
        {"1 alone energy=4", "@31 ~1 >1x1.8 e0"},
        {"2 alone foebuff=IMMUNE_ALLDAMAGE", "@19 ~1 1-IMMUNE_ALLDAMAGE >1x1.4 @19 ~1 >1x1.5 e2"},
    });
}

TEST(GongSunZanSP, Casts) {
    expectCasts("GongSunZanSP", {
        {"0 alone", "@19 ~1 >1x1 1mp-10 a1mp+10"},
        {"0 alone foemp=5", "@19 ~1 >1x1 1mp-6 a1mp+6"},
        {"1 alone", "@31 ~1 >1x1.8"},
        {"1 alone foebuff=JIANGZHI", "@31 ~1 >1x4.2"},
        {"1", "@31 ~1 ~2 ~3 ~4 ~9 >*x0.8 ..."},
        {"2 alone", "@19 ~1 >1x1.2 1+JIANGZHI:2 1mp-10 a1mp+10 @19 ~1 >1x1.2 ..."},
    });
}

TEST(GongSunZanSP, ShootsOnceMoreAfterEachUltimate) {
    Fight fight("4103", "1");
    fight.beginQuietly();
    qyHero& archer = fight.left(1);
    fight.cast(*archer.bigSkill);
    fight.cast(*archer.bigSkill);
    // Drops the lines of the two ultimates, so that only the normal attack is counted: its own
    // shot and one more for each ultimate, three in all.
    fight.lines.clear();
    fight.cast(*archer.skill(0));
    EXPECT_EQ(fight.said("left 1 GongSunZanSP hits").size(), 3);
    EXPECT_DOUBLE_EQ(archer.damageOf(EAttackType::Physic).ratio, 0.09);
}

// In slot 1 a lone enemy takes the shares of both targets: 1.5 on each of two becomes 3 on one.
TEST(Guanfeng, Casts) {
    expectCasts("Guanfeng", {
        {"0 without=3", "@7 >1x1 >2x1 >3x1"},
        {"0 alone awake hp=50", "@7 >1x1 a1hp+* ?500 1+SUODING*:2"},
        {"0 alone combo hp=50", "@7 >1x1"},
        {"1 awake without=3", "@38 >1x1.5 >4x1.5 4+HUNMI*"},
        {"1 awake alone without=3", "@38 >1x3"},
        {"2 hp=50 foebuff=CANFEI", "@14 >1x2 a1hp+*"},
        {"2 awake without=3 foebuff=CANFEI", "@14 >9x2 a1+IMMUNE_ALLDAMAGE:1"},
        {"4 hp=50", "?200 @15 a1hp+510"},
    });
}

TEST(GuanfengSP, Casts) {
    expectCasts("GuanfengSP", {
        {"0 unlucky without=4", "@29 >1x0.35 ?150 @36 >1x0.35 ?150 @59 >1x0.35 ?150 e3"},
        {"0 unlucky hp=50", "... a1+DAMAMGE_PHYSICMAGIC(0.2):1 @29 >1x0.35 ?150 >1x0.35 ?150 >1x0.35 ?150 a1hp+1010 a1+IMMUNE_ALLDAMAGE:1 a1mp+30"},
        {"0 unlucky combo energy=5", ">1x0.35 ?150 >1x0.35 ?150 >1x0.35 ?150"},
        {"1 alone", "@29 >1x0.5 1+CHENMO* ?500 1+CANFEI* ?200 1+HUNMI* @43 >1x0.5 @72 >1x0.5 e3"},
        {"2", "@29 >4x0.7 4+HUNMI* @41 >4x0.7 ... @58 >4x0.7 ... 4+HUNMI* e3"},
    });
}
