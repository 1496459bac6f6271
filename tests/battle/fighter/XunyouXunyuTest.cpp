/*
 * Checks four fighters through tables of setups and expected scripts, then plays out the rules
 * that span several casts. These are returns from death, which are limited by a wait or paid for
 * with energy, and effects that depend on whether an ally stands at the moment of the cast. The
 * longer tests therefore rest on order: who falls before which cast decides what the same skill
 * does. Energy is compared with a count taken earlier or cleared on purpose.
 */
#include "tests/battle/BattleFixture.h"

TEST(Xunyou, Casts) {
    // Energy 10 becomes 11 and nothing more happens; 11 brings the second blow at 25 and leaves 1.
    // A combo does neither. The awake row multiplies both blows by 1.5: 0.3 gives 0.45 and 0.5
    // gives 0.75.
    expectCasts("Xunyou", {
                              {"0 alone energy=10", "@18 >1x0.3 e11"},
                              {"0 alone energy=11", "@18 >1x0.3 @25 >1x0.5 e1"},
                              {"0 alone energy=11 combo", "@18 >1x0.3"},
                              {"0 alone energy=11 awake unlucky foebuff=ZUZHOU",
                               "@18 >1x0.45 ?150 @25 >1x0.75 1+DAMAMGE_PHYSIC(-0.5):2 ?150 e1"},
                              {"1", "@23 >9x1.5 >*x1.5 e2"},
                              {"1 alone energy=11", "@23 >1x1.5 @25 >1x0.5 e1"},
                              {"2 awake", "@23 >3x2.25 3+CHENMO:2 e1"},
                              {"4", "@15 ?200 a1hp+510 e1"},
                              {"4 awake unlucky foebuff=ZUZHOU", "@15 ?1000 a1hp+510 e2"},
                          });
}

TEST(XunyouSP, Casts) {
    // Against a foe with ZUZHOU, skill 0 strikes with 0.65 instead of 0.5, heals him and gains one
    // energy, where the plain row takes 10 mp.
    expectCasts("XunyouSP", {
                                {"0 alone", "@27 ~1 >1x0.5 1mp-10"},
                                {"0 alone foebuff=ZUZHOU", "@27 ~1 >1x0.65 a1hp+* e1"},
                                {"1 alone", "@65 >1x1"},
                                {"1 alone energy=1", "@65 >1x1 1+* e0"},
                                {"2 alone", "@35 >1x2 1+ZUZHOU* a1mp+* a2mp+* a3mp+* 1mp-*"},
                                {"2 foebuff=ZUZHOU without=3", "@35 >*x2 >*x2 >*x2 >*x2 >*x2"},
                                {"4 hp=0", "@15 a1hp+1010 1mp-30"},
                            });
}

TEST(XunyouSP, CursesWhileHisReturnIsSpentAndHasItBackAfterThreeRounds) {
    Fight fight("1116@1,1@2", "1");
    fight.beginQuietly();
    qyHero& xunyou = fight.left(1);
    // Kills him, casts skill 4 by hand and tells whether he stands again. A successful call uses
    // up the return, so the order of the calls below matters.
    const auto returns = [&] {
        xunyou.addHp(nullptr, -1e9);
        fight.cast(*xunyou.skill(4));
        return !xunyou.isDie();
    };
    // The curse is tied to a spent return, so the test has no meaning unless this first one works.
    ASSERT_TRUE(returns());
    xunyou.nextMustViolent = true;
    fight.cast(*xunyou.skill(0));
    EXPECT_TRUE(fight.right(1).is(EStatus::Zuzhou));
    // If the return was spent in round n, rounds n+1 to n+3 lie in between before he is killed
    // again.
    fight.runToRound(fight.battle.round.getCurRound() + 4);
    EXPECT_TRUE(returns());
    // Right after the regained return has been used, a second death has to be final.
    EXPECT_FALSE(returns());
}

TEST(Xunyu, Casts) {
    expectCasts("Xunyu", {
                             {"0 awake without=3", "@12 ~1 >1x1 1mp-10"},
                             {"1 alone", "@35 >1x2 1+HUNMI:1 @19 * * a*+DAMAMGE_PHYSICMAGIC(0.1):1"},
                             {"1 alone awake", "@35 >1x3 ... a*mp+5 a*mp+5 a*mp+5"},
                             {"2 awake without=3", "@10 * * * * a*+DAMAMGE_DEFEND_MAGIC(0.5):2 a*mp+20"},
                             {"4 alone hp=0", "@60 >1x0.35 1mp-20 1+CHENMO:2"},
                         });
}

TEST(XunyuSP, Casts) {
    expectCasts("XunyuSP",
                {
                    {"0", "@35 a[23]+SHIELD* a[23]+SHIELD* a1+SHIELD_PHYSICMAGIC(510):* >1x0.5 @40 >4x0.5"},
                    {"1 alone", "@32 >1x1 a*+SHIELD* a*+SHIELD* a*+SHIELD*"},
                    {"2 alone", "@27 >1x0.8 a[23]+SHIELD* a[23]+SHIELD*"},
                    {"3 hp=0", "@16 a1hp+710 e9"},
                    {"4 fallen", ""},
                });
}

TEST(XunyuSP, SpendsEnergyOnCriticalHitsAndThreeReturns) {
    Fight fight("1109@1,1@2", "1");
    fight.beginQuietly();
    qyHero& xunyu = fight.left(1);
    fight.cast(*xunyu.skill(2));
    // Taken after skill 2, so the checks below hold whatever count that cast leaves.
    const int energy = xunyu.energy.getCount();
    fight.cast(*xunyu.skill(0));
    EXPECT_EQ(xunyu.energy.getCount(), energy - 1);
    // Three deaths are undone and the fourth is final. No skill is cast here: the ten seconds give
    // the return time to come by itself.
    for (const bool returns : {true, true, true, false}) {
        xunyu.addHp(nullptr, -1e9);
        fight.runFor(10_s);
        EXPECT_EQ(!xunyu.isDie(), returns);
    }
    // One for the attack and one for each of the three returns; the fourth death costs nothing.
    EXPECT_EQ(xunyu.energy.getCount(), energy - 4);
}

TEST(XunyuSP, CallsAnAllyBackWhenHeIsTheLast) {
    Fight fight("1109@1,1@2", "1");
    fight.beginQuietly();
    // The ally has to be down before skill 2 is cast, as that is what makes the cast call him
    // back.
    fight.left(2).addHp(nullptr, -1e9);
    fight.cast(*fight.left(1).skill(2));
    EXPECT_FALSE(fight.left(2).isDie());
}

TEST(XunyuSP, StealsMpInHisOtherStanceAndGathersEnergyWhenHeHasNone) {
    Fight fight("1109@1,1@2", "991");
    fight.battle.round.suspended = true;
    fight.begin();
    qyHero& xunyu = fight.left(1);
    // Cast while the ally still stands, unlike in the test above. He is killed afterwards, and the
    // last check wants him to stay dead.
    fight.cast(*xunyu.skill(2));
    fight.left(2).addHp(nullptr, -1e9);
    // Energy and mp start from zero, so the two counts at the end are pure gain.
    xunyu.energy.clearCount();
    xunyu.curMp = 0;
    // More than the 40 mp expected below, so an empty store can't cut the theft short.
    fight.right(1).curMp = 50;
    fight.cast(*xunyu.bigSkill);
    EXPECT_EQ(xunyu.curMp, 10 + 30);
    EXPECT_EQ(xunyu.energy.getCount(), 1);
    EXPECT_TRUE(fight.left(2).isDie());
}
