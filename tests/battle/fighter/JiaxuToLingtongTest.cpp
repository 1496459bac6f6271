/*
 * Checks a group of fighters by tables of setups and expected cast records, and adds tests for
 * rules that span several casts or hang on an exact number. Those tests follow one pattern: start
 * quietly, bring the units to a chosen state, cast, then count lines of the fight's log or read a
 * status. Where a skill acts over time, playOut or runFor must come between the cast and the
 * count. Suspended rounds keep the battle's own turns out of the measurement.
 */
#include "battle/buff/kind/PropertyBuffs.h"
#include "tests/battle/BattleFixture.h"

// ZHONGDU on the foe raises skill 0 from 1 to 1.1. For skill 2, the row that has both ZHONGDU and
// foehp=49 doubles the ratio from 0.7 to 1.4.
TEST(Jiaxu, Casts) {
    expectCasts("Jiaxu", {
        {"0 without=3", "@12 ~1 ~4 >1x1 ... 1+ZHONGDU:3 ..."},
        {"0 without=3 alone foebuff=ZHONGDU", "@12 ~1 >1x1.1 ..."},
        {"0 without=34 combo alone", "@12 ~1 >1x1 1+ZHONGDU:3"},
        {"0 alone", "@15 1+ZHONGDU:3 @12 ~1 >1x1.1 ..."},
        {"0 alone foebuff=ZHONGDU", "@15 >1x0.2 ... 1+ZHONGDU:3 ... @12 ~1 ..."},
        {"1 without=34 alone", "@33 >1x1/4 @41 >1x1/4 @49 >1x1/4 @57 >1x1/4"},
        {"2 without=3 alone foebuff=ZHONGDU foehp=49", "@18 ~1 >1x1.5"},
        {"2 without=34", "@18 ~* >*x0.7 *+ZHONGDU:3"},
        {"2 without=34 foebuff=ZHONGDU foehp=49", "@18 ~1 ~2 ~3 ~4 ~9 >*x1.4 >*x1.4 >*x1.4 >*x1.4 >*x1.4"},
    });
}

TEST(JiaxuSP, Casts) {
    expectCasts("JiaxuSP", {
        {"0", "@9 ~3 >3x1 3+ZHONGDU:3"},
        {"1", "@37 >3x3 3+ZHONGDU:3"},
        {"1 foebuff=ZHONGDU", "@37 >3x3 3+CHENMO:2"},
        {"2 alone", "@25 >1x0.7 1+ZHONGDU:3"},
        {"2 alone foebuff=ZHONGDU", "@25 >1x0.7 @30 >1x0.7"},
        {"4 hp=0", ""},
        {"4 hp=0 foebuff=ZHONGDU", "@9 ~1 ~2 ~3 ~4 ~9 ... >3x2 ..."},
        {"4 hp=0 foebuff=ZHONGDU alone", "@9 ~1 >1x1"},
    });
}

TEST(JiaxuSP, AvengesAnAllyOnce) {
    Fight fight("4118@5,991@1", "991@1");
    fight.beginQuietly();
    // With 1 hit point left, one ordinary blow is enough to kill the ally. The assertion below
    // stops the test if it was not.
    fight.left(1).curHp = 1;
    fight.cast(*fight.right(1).skill(0));
    ASSERT_TRUE(fight.left(1).isDie());
    // The same cast runs twice after a single death: the first makes three hits, the second is
    // back to one.
    for (const std::size_t hits : {3u, 1u}) {
        // Clears the log so that the second pass does not count the hits of the first.
        fight.lines.clear();
        fight.cast(*fight.left(5).skill(0));
        EXPECT_EQ(fight.said("left 5 JiaxuSP hits").size(), hits) << "the shot, then two for the poisoned";
    }
    // Read after both casts, so the ratio must have grown with the first and stayed the same with
    // the second.
    EXPECT_DOUBLE_EQ(fight.left(5).damageOf(EAttackType::Magic).ratio, 0.5) << "once for one fallen ally";
}

TEST(Kongmingdeng, Casts) {
    expectCasts("Kongmingdeng", {
        {"0", "@15 >2x0.2 @11 ~2 >2x0.7"},
        {"0 without=2", "@11 ~2 >2x0.7"},
        {"1 alone", "... >1x0.7/3 ... >1x0.7/3 ... >1x0.7/3 ..."},
    });
}

TEST(Kongmingdeng, HitsEverybodyThreeTimes) {
    Fight fight("19", "991@1,991@5,991@9");
    fight.beginQuietly();
    fight.cast(*fight.left(1).bigSkill);
    // The hits come over time, so the battle has to play out before they are counted.
    playOut(fight.battle);
    for (const int slot : {1, 5, 9})
        EXPECT_EQ(fight.said(fmt::format("left 1 Kongmingdeng hits right {}", slot)).size(), 3);
}

TEST(Laojunshenxiang, Casts) {
    expectCasts("Laojunshenxiang", {
        {"0", ""},
        {"1", ""},
        {"2", ""},
    });
}

TEST(Leitong, Casts) {
    expectCasts("Leitong", {
        {"0", "@7 >1x1.2 1+SUODING*:2"},
        {"0 without=2", "@7 >1x1"},
        {"1", "@27 >1x3/3 @36 >1x3/3 @47 >1x3/3"},
    });
}

// When the foe falls, the heal is 20000, but 30000 if awake and the foe carried ZUZHOU. The combo
// row gets the heal too, although a combo drops the heal at the start of the cast.
TEST(Lejin, Casts) {
    expectCasts("Lejin", {
        {"0", "@5 a1hp+110 @12 >1x0.5 >4x0.5"},
        {"0 awake alone", "@5 a1hp+110 a1mp+10 @12 >1x0.5 1+ZUZHOU*"},
        {"0 combo alone", "@12 >1x0.5"},
        {"1 without=3 awake alone foebuff=ZUZHOU", "@50 >1x3 1+HUNMI:1 1mp-20"},
        {"2 without=3", "@13 >4x2/2 4+SUODING* @20 >4x2/2 ..."},
        {"0 combo foehp=0", "@12 >1x0.5 >4x0.5 @11 a1hp+20000 a1+DAMAMGE_PHYSIC(0.3):2"},
        {"0 without=3 awake foehp=0", "... @11 a1hp+20000 ..."},
        {"0 without=3 awake foehp=0 foebuff=ZUZHOU", "... @11 a1hp+30000 ..."},
    });
}

// Skill 1 costs him 60000 hit points, or half of that when awake. In the rows of skill 4 a hit
// needs YEGUI on him, and being awake doubles it from 1.5 to 3.
TEST(Liaohua, Casts) {
    expectCasts("Liaohua", {
        {"0 alone", "@12 a1+DAMAMGE_PHYSIC(0.4):2 @12 >1x1 1+CHAOFENG:2"},
        {"0 awake without=3", "@12 >9x1 9+CANFEI*"},
        {"1 without=3", "@27 a1hp-60000 a1+DAMAMGE_DEFEND_PHYSICMAGIC(0.5):3 a1+YEGUI(20010):3"},
        {"1 without=3 awake", "@27 a1hp-30000 ..."},
        {"2 without=3 buff=YEGUI", "@21 ~4 >4x1.5"},
        {"2 without=3 buff=YEGUI awake", "@21 ~4 >4x1.5 a1hp+*"},
        {"4 hp=0", ""},
        {"4 hp=0 buff=YEGUI foehp=0", ">1x1.5"},
        {"4 hp=0 buff=YEGUI awake", ">4x3"},
        {"4 hp=0 buff=YEGUI awake foehp=0", ">1x3 a1hp+100000"},
    });
}

// The row at hp=34 lies beyond a threshold: he gains YEGUI there in place of the attack bonus of
// the plain row. The strike that follows is the same in both.
TEST(LiaohuaSP, Casts) {
    expectCasts("LiaohuaSP", {
        {"0", "@12 a1+DAMAMGE_PHYSIC(0.1):1 @37 >4x1 4+CANFEI*"},
        {"0 hp=34", "@12 a1+YEGUI(10010):3 @37 >4x1 4+CANFEI*"},
        {"0 without=3 foehp=0", "@37 >1x1 ... @37 >2x1 ... >3x1 ... >4x1 ... >9x1 ..."},
        {"1 without=3 alone", "@37 ~1 >1x1 1+CANFEI*"},
        {"1 without=3 foehp=0", "@37 ~* ~* ~* ... a1+YEGUI(*):3 ..."},
        {"2 without=3", "@39 >*x2"},
        {"2 without=3 buff=YEGUI", "@39 >*x2 @71 ~* >*x2"},
    });
}

TEST(Lingtong, Casts) {
    expectCasts("Lingtong", {
        {"0", "@10 a1hp+1010 @7 >1x2"},
        {"0 without=34 awake", "@7 >1x1"},
        {"0 without=4 awake", "@7 >1x2 1mp-10"},
        {"0 combo awake", "@7 >1x2"},
        {"1 without=4 awake foehp=0", "@27 >1x1.5 a1+DAMAMGE_PHYSIC(0.3):2 a1hp+*"},
        {"2 without=4 awake", "@15 >1x0.5 1mp-20 >2x0.5 2mp-20 >3x0.5 3mp-20 a1hp+*"},
    });
}

TEST(Lingtong, IsSafeOnceWhenHeStandsAlone) {
    // The awake level is set in the record itself, before the Fight is built from it.
    BattleInfo record = recordOf({"3018"}, {"991"});
    record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = 1;
    Fight fight(record);
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    // Both passes do the same thing. The first must find one shield, the second none, since he has
    // used his single chance.
    for (const int shields : {1, 0}) {
        fight.left(1).skill(0)->execSkill();
        // Stops while the skill is still under way, to look for the shield before the cast is
        // over.
        fight.runFor(15_f);
        // The call both counts and removes, so the second pass cannot find a shield left over from
        // the first.
        EXPECT_EQ(fight.battle.buffs.removeHeroBuffById(fight.left(1), BUFF_TYPE_IMMUNE_ALLDAMAGE), shields);
        // Finishes the running skill before the next pass starts it again.
        playOut(fight.battle);
    }
}

// With energy=4, skill 0 brings the count to 5 and the record of skill 1 follows at once. The e1
// at the end is the point that skill 1 gives, as in its own row.
TEST(LingtongSP, Casts) {
    expectCasts("LingtongSP", {
        {"0 without=3", "@54 >3x1 3mp-20 a1mp+20 e1"},
        {"0 alone", "@10 a?+SHIELD_PANSHIDUN* a1+DAMAMGE_PHYSICMAGIC(0.3):1000 a1+SHIELD_PANSHIDUN* @54 >1x1 ..."},
        {"0 alone foebuff=HUNMI", "@54 >1x1 1mp-20 a1mp+20 e1"},
        {"0 without=3 energy=4", "@54 >3x1 3mp-20 a1mp+20 @51 >3x3 3mp-30 a1mp+30 e1"},
        {"1 without=3 mp=0", "@51 >3x3 3mp-30 a1mp+30 @72 >3x3 e1"},
        {"1 without=3", "@51 >3x3 3mp-30 a1mp+30 e1"},
        {"2 without=3", "@30 >3x2 3mp-30 a1mp+30 a?+SHIELD_PANSHIDUN* a?+SHIELD_PANSHIDUN* e1"},
    });
}

TEST(LingtongSP, StunsWhoKeepsMoreThanFiftyMp) {
    // The cast itself takes 20 mp before the limit is applied: 70 - 20 = 50 is not more than
    // fifty, while 71 - 20 = 51 is, so only the second foe is stunned.
    for (const auto& [mp, isStunned] : {std::pair{70, false}, {71, true}}) {
        Fight fight("3109", "991");
        fight.beginQuietly();
        fight.battle.round.suspended = true;
        fight.right(1).curMp = mp;
        fight.cast(*fight.left(1).skill(0));
        EXPECT_EQ(fight.right(1).is(EStatus::Hunmi), isStunned) << mp;
    }
}
