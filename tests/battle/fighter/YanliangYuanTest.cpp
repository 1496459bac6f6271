/*
 * Checks five fighters through tables of setups and expected scripts, and three of them also in
 * fights that count what a table row can't hold. Those count showers added by kills, maximum hit
 * points moved from one hero to another, and energy gained from the blows of certain enemies. They
 * clear dodge where a miss would spoil the count, and measure changes against values read just
 * before the cast.
 */
#include "tests/battle/BattleFixture.h"

TEST(Yanliang, Casts) {
    expectCasts("Yanliang", {
                                {"0", "@21 a1+DAMAMGE_PHYSIC(0.07):1 @11 >1x0.5"},
                                {"0 combo", "@11 >1x0.5"},
                                {"1 without=4", "@29 >1x1.5 >4x1.5"},
                                {"2 without=4", "@11 >1x0.6 @11 >1x0.6"},
                            });
}

TEST(Yuanshao, Casts) {
    // The ?500 of skill 1 decides between DAMAMGE_MAGIC when lucky and DAMAMGE_PHYSIC when not,
    // for the whole side. Awake there is no roll: 2 and 3 get the physical bonus and 1 the magic
    // one.
    expectCasts("Yuanshao", {
                                {"0 awake", "@20 a1+DAMAMGE_MAGIC(0.2):1 a1mp+10 @6 ~1 >1x1 ?500 1+HUNMI:1"},
                                {"1 without=4", "@30 ?500 * * a*+DAMAMGE_MAGIC(1):2"},
                                {"1 without=4 unlucky", "@30 ?500 * * a*+DAMAMGE_PHYSIC(1):2"},
                                {"1 without=4 awake", "@30 a[23]+DAMAMGE_PHYSIC(1):2 a1+DAMAMGE_MAGIC(1):2"},
                                {"2 without=4 alone", "@17 >1x0.7"},
                            });
}

TEST(YuanshaoSP, Casts) {
    // Skill 2 heals him on a foe who already has YISUN. The plain row shows the same from inside:
    // the blow at 27 lays YISUN, and the one at 32 heals.
    expectCasts("YuanshaoSP",
                {
                    {"0 hp=30", "@27 ~1 >1x1 1+YISUN:2"},
                    {"0 hp=29 foehp=29", "@27 ~1 >1x1.3 1+LIJIE:2 1+YISUN:2"},
                    {"1 alone", "@58 >1x0.25 1+YISUN:2 @68 >1x0.25 a1hp+* ... @88 >1x0.25 ... 1+LIJIE:2"},
                    {"2", "@27 >1x1 1+YISUN:2 @32 >1x1 a1hp+* ... 1+YISUN:2"},
                    {"2 foebuff=YISUN", "@27 >1x1 a1hp+* ... @37 >1x1 ..."},
                    {"2 foehp=0", "@27 >1x1.3 a1+DAMAMGE_PHYSICMAGIC(1):1 ... @27 >2x1.3 ... >9x1.3 ..."},
                });
}

TEST(YuanshaoSP, AddsAShowerForEveryKill) {
    Fight fight("4112", "1@1,1@2,1@3");
    fight.beginQuietly();
    // These two fall to the first blow that lands, which makes exactly two kills.
    fight.right(1).curHp = fight.right(2).curHp = 1;
    for (qyHero* enemy : fight.battle.getHeros(ForceType::Right)) enemy->dodge = {};
    // Without dodging or critical hits, the number of hits depends on the kills alone.
    fight.left(1).violent = {};
    fight.cast(*fight.left(1).bigSkill);
    // The third enemy outlives every shower and so counts them. The table's showers step by ten
    // from 58 to 88, which makes four, and the two kills add two.
    EXPECT_EQ(fight.said("left 1 YuanshaoSP hits right 3").size(), 6);
}

TEST(Yuanshu, Casts) {
    expectCasts("Yuanshu", {
                               {"0 alone", "@28 1mp-20 @16 ~1 >1x1 1+CHAOFENG:2 ..."},
                               {"0 alone awake combo", "@16 ~1 >1x1"},
                               {"1 awake unlucky without=3", "@34 >*x0.7 ?300 ... ?300 3+CHENMO:2"},
                               {"2 alone without=3", "@15 >1x1.5 1+HUNMI:1"},
                               {"4 hp=0 awake", "@20 ... a3mp+40 ..."},
                           });
}

TEST(Yuanshu, LeviesMaximumHitPointsAndBequeathsThemOnce) {
    Fight fight("4019@1,1@2", "1");
    fight.beginQuietly();
    qyHero& yuanshu = fight.left(1);
    // Raises both maxima far enough that neither the levy nor the bequest is held back by a small
    // total.
    for (qyHero* other : {&fight.left(2), &fight.right(1)}) other->addBuffMaxHp(nullptr, 1e5);
    // What one levy or bequest moves: a fifth of his magic attack plus the base of the skill in
    // that slot. With 1000 magic attack and a base of 500 it would be 700.
    const auto share = [&](int slot) {
        return yuanshu.magicAttack * 0.2 + yuanshu.skill(slot)->getDamageAbsBase();
    };
    const double theirs = fight.right(1).maxHp;
    fight.cast(*yuanshu.skill(2));
    // The cast is skill 2, but the amount taken is that of skill 3.
    EXPECT_NEAR(theirs - fight.right(1).maxHp, share(3), 0.01);
    const double heirs = fight.left(2).maxHp;
    yuanshu.addHp(nullptr, -1e9);
    // The second cast must add nothing: the heir's gain has to equal one share, not two.
    for (int i = 0; i < 2; ++i) fight.cast(*yuanshu.skill(4));
    EXPECT_NEAR(fight.left(2).maxHp - heirs, share(4), 0.01);
}

TEST(YuanshuSP, GainsEnergyFromTheBlowsOfQun) {
    Fight fight("4113", "991@1,994@2");
    fight.beginQuietly();
    qyHero& yuanshu = fight.left(1);
    yuanshu.dodge = {};
    // The count carries over from blow to blow, so the order is part of the test: enemy 2 leaves
    // it at 0, then each blow of enemy 1 adds one.
    for (const auto& [enemy, energy] : {std::pair{2, 0}, {1, 1}, {1, 2}}) {
        fight.cast(*fight.right(enemy).skill(0));
        EXPECT_EQ(yuanshu.energy.getCount(), energy);
    }
}

TEST(YuanshuSP, Casts) {
    // With five energy, skill 0 becomes the strike at 60 with a damage bonus and ends at e0. A
    // combo with the same five keeps the ordinary blow at 33 and leaves the energy alone.
    expectCasts("YuanshuSP",
                {
                    {"0", "@33 >3x1 3mp-20"},
                    {"0 alone foe=Yanliang energy=5 combo", "@33 >1x1 1mp-20"},
                    {"0 foe=Xiahoudun", "@33 >3x1 3+HUNLUAN:2 e1"},
                    {"0 energy=5", "a1+DAMAMGE_PHYSICMAGIC(0.3):2 @60 >4x1* e0"},
                    {"1 alone foe=Xiahouyuan foebuff=HUNLUAN", "1-HUNLUAN @60 >1x1 1+HUNLUAN:2 @70 >1x1 e1"},
                    {"2 alone foe=Xunyu", "@33 >1x1 1+HUNLUAN:2 1mp-10 a1mp+10 e1"},
                    {"2 alone foe=Yujin", "@33 >1x2 1+HUNLUAN:2 e1"},
                });
}
