/*
 * Checks four fighters through tables of setups and expected scripts, and one of them also in a
 * fight played step by step. That fight follows a single store: wounds fill the accumulator, the
 * ultimate adds it to its damage, and playing the ultimate out empties it and leaves a shield. Its
 * checks have to stand between those steps, because the stored amount is gone once the cast has
 * finished.
 */
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Xuchu, Casts) {
    // Skill 4 is tried at 50 and at 49: the empty script at 50 means nothing may happen, so the
    // condition is below half, not at half.
    expectCasts("Xuchu", {
                             {"0 hp=50", "@8 >1x0.7 ?200 1+HUNMI:1"},
                             {"0 alone hp=49 unlucky",
                              "@18 >1x0.5 * * @17 a1+SHIELD_PHYSICMAGIC_QIDUN(100010):* @8 >1x0.7 ?200"},
                             {"1", "@46 >1x2 1+HUNMI:1"},
                             {"2 alone", "@18 >1x0.5 1+CHAOFENG:2 1+DAMAMGE_PHYSICMAGIC(-0.1):3"},
                             {"2 alone hp=49", "@18 >1x0.5 ... @17 a1+SHIELD* @18 >1x0.5 ..."},
                             {"4 hp=50", ""},
                             {"4 hp=49", "@30 >2x0.2 ?200 2+HUNMI:1"},
                         });
}

TEST(XuchuSP, Casts) {
    // At five energy skill 0 puts an extra step at 18 in front, whose HUNMI lands even in an
    // unlucky row, and the count ends at e0. The later ?500 then fails and gives none.
    expectCasts("XuchuSP",
                {
                    {"0 alone energy=4", "@8 >1x1 ?500 1+HUNMI:1 1+CHAOFENG:2"},
                    {"0 alone energy=5 combo unlucky", "@18 >1x0 1+HUNMI:1 @8 >1x1 ?500 1+CHAOFENG:2 e0"},
                    {"1 alone", "@46 >1x1"},
                    {"2", "@11 a*hp+10010 a*hp+10010 a*hp+10010 e1"},
                });
}

TEST(XuchuSP, TurnsHisWoundsIntoDamageAndAShield) {
    Fight fight("1103", "1");
    fight.beginQuietly();
    // Lets whatever the opening set going finish before his hit points are changed.
    playOut(fight.battle);
    qyHero& xuchu = fight.left(1);
    xuchu.maxHp = xuchu.curHp = 1e7;
    // A tenth of his hit points: enough to fill the accumulator to its cap, as the check below
    // shows, and far from killing him.
    xuchu.addHp(nullptr, -1e6);
    const double saved = xuchu.accumulator.value;
    EXPECT_EQ(saved, xuchu.accumulator.max);
    // Started without playing it out, so that the damage can be read while the accumulator is
    // still full.
    xuchu.bigSkill->execSkill();
    EXPECT_EQ(xuchu.bigSkill->getDamageAbs(fight.right(1)), xuchu.bigSkill->getDamageAbsBase() + saved);
    playOut(fight.battle);
    EXPECT_EQ(xuchu.accumulator.value, 0);
    EXPECT_TRUE(xuchu.has(BUFF_TYPE_SHIELD_PHYSICMAGIC));
    // The zero here makes the next check exact: the one energy after the enemy's cast can't be
    // left over from his own.
    EXPECT_EQ(xuchu.energy.getCount(), 0);
    fight.cast(*fight.right(1).bigSkill);
    EXPECT_EQ(xuchu.energy.getCount(), 1) << "for the enemy's ultimate";
}

TEST(Xuhuang, Casts) {
    // The ?100 and the *XUHUANG that follows are missing both in a combo and without skill 3, but
    // remain without skill 4.
    expectCasts("Xuhuang",
                {
                    {"0 alone without=4", "@15 >1x1 1+CHAOFENG:2 ?100 @13 a1+*XUHUANG(10000):* a1hp+1010"},
                    {"0 alone combo", "@15 >1x1 1+CHAOFENG:2"},
                    {"0 alone without=3", "@15 >1x1 1+CHAOFENG:2"},
                    {"1 without=4", "@32 a1hp+1010 * * a*+*XUHUANG(10000):*"},
                    {"2", "@13 a[23]+*XUHUANG(10000):* ... a1hp+1010"},
                });
}

TEST(XuhuangSP, Casts) {
    // Skill 2 against a foe who already has CHAOFENG gives HUNMI in its place, and the damage
    // bonus for a1 drops out too.
    expectCasts(
        "XuhuangSP",
        {
            {"0 alone hp=50",
             "@39 >1x1 1+CHAOFENG:2 a*+SHIELD_PHYSICMAGIC(15000):* a1hp+15000 a1+DAMAMGE_PHYSICMAGIC(0.3):1"},
            {"0 alone without=4", "@39 >1x1 1+CHAOFENG:2"},
            {"1", "@27 * * a*+SHIELD_PHYSICMAGIC(30010):* a*+QINGXING* a*+QINGXING*"},
            {"2 alone", "@32 >1x2 1+CHAOFENG:2 a1+DAMAMGE_PHYSICMAGIC(0.3):1 a2+SHIELD_PHYSICMAGIC*"},
            {"2 alone foebuff=CHAOFENG", "@32 >1x2 1+HUNMI:1 a2+SHIELD_PHYSICMAGIC*"},
            {"3", "?700"},
            {"3 unlucky", "?700 @13 1+CHAOFENG:2 a1+DAMAMGE_PHYSICMAGIC(0.3):1"},
        });
}
