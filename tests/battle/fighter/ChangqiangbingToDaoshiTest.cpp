/*
 * Casts single skills in prepared fights and compares what happens with a short script. The first
 * string of a pair names the skill's slot and the circumstances, such as hp=50 or a buff; the
 * second lists the expected hits, heals and buffs in order, with their times after the @. An empty
 * second string means that nothing may happen. Two tests set up a Fight by hand, where the outcome
 * depends on several targets or on repeated casts.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(Changqiangbing, Casts) {
    expectCasts("Changqiangbing", {
        {"0", "@12 >1x0.5 >4x0.5"},
        {"1", "@37 >1x1 >4x1"},
    });
}

TEST(Chanshi, Casts) {
    expectCasts("Chanshi", {
        {"0 hp=50", "@6 >*x1 @15 a1hp+5010"},
        {"0 hp=50 combo", "@6 >*x1"},
        {"1 hp=50", "@27 a*+IMMUNE_ALLDAMAGE:1 a*+IMMUNE_ALLDAMAGE:1 a*+IMMUNE_ALLDAMAGE:1 @15 a1hp+5010"},
        {"3 hp=50", "?300 @18 a1hp+5010"},
    });
}

// His rescue in slot 3 depends on the enemy: at 0 HP nothing happens unless a foe has HUNLUAN.
TEST(ChengongSP, Casts) {
    expectCasts("ChengongSP", {
        {"0 alone", "@33 >1x1 1+HUNLUAN:2 1mp-*"},
        {"2 alone", "@32 ~1 >1x1"},
        {"2 hp=50 foebuff=HUNLUAN", "@32 ~* >*x1 *mp-* a1hp+210 >* a1hp+210 >* a1hp+210 >* a1hp+210 >* a1hp+210 ..."},
        {"3 hp=0", ""},
        {"3 hp=0 foebuff=HUNLUAN", "@30 a1hp+50000"},
    });
}

TEST(ChengongSP, SpreadsHalfOfHisShotToTheOtherConfused) {
    Fight fight("4114", "991@1,991@2");
    fight.beginQuietly();
    fight.battle.round.suspended = true;
    for (const int slot : {1, 2})
        fight.battle.buffs.createBuff(nullptr, fight.right(slot), BUFF_TYPE_CONTROL_HUNLUAN);
    // Which of the two confused foes is shot isn't fixed here, so the damage taken is sorted
    // before it is compared.
    fight.cast(*fight.left(1).skill(2));
    const auto& [less, more] = std::minmax(fight.right(1).behitStat, fight.right(2).behitStat);
    // Without this check two untouched foes would pass as well, since half of 0 rounded up is 0.
    EXPECT_GT(less, 0);
    EXPECT_EQ(less, std::ceil(more / 2));
}

// Slot 1 puts JIAOXIE on the usual foe but not on unit 993, who takes the same 0.8 and nothing
// else.
TEST(Chengong, Casts) {
    expectCasts("Chengong", {
        {"0 alone hp=50", "@10 a1hp+510 @11 ~1 >1x1 1+HUNMI:1"},
        {"1 alone without=4", "@70 >1x0.8 1+JIAOXIE:1"},
        {"1 alone without=4 foe=993", "@70 >1x0.8"},
        {"2 without=4", "@17 >1x0.5 1+HUNMI:1 >4x0.5 4+HUNMI:1"},
        {"3", "@21 a1mp+20"},
    });
}

TEST(ChengyuSP, Casts) {
    expectCasts("ChengyuSP", {
        {"0", "@29 >1x0.5 >4x0.5 *mp-20 a1mp+20"},
        {"1", "@42 >3x3 3+CANFEI:1 3mp-*"},
        {"1 alone", "@42 >1x3 1+LIJIE*:2 1mp-*"},
        {"2 alone buff=ZUZHOU", "@24 >1x0.7 1mp-20 a1-ZUZHOU"},
        {"4 alone hp=0", "@24 a1hp+50000 @24 >1x0.7 1mp-20"},
    });
}

TEST(ChengyuSP, SpendsAllHisStoreOnAFallenAlly) {
    Fight fight("1115,1", "1:60");
    fight.beginQuietly();
    qyHero& chengyu = fight.left(1);
    // Far more than any HP he has, so the ally falls at once, with nobody named as the cause.
    fight.left(2).addHp(nullptr, -1e9);
    // Each cast drains 20 MP into the store. The first brings it to 190, which isn't enough to
    // raise the ally; the second would make it 210, and then the whole store goes, not just a
    // fixed price. The foe's 90 MP cover both drains.
    chengyu.accumulator.value = 170;
    fight.right(1).curMp = 90;
    fight.cast(*chengyu.skill(2));
    EXPECT_EQ(chengyu.accumulator.value, 190);
    EXPECT_TRUE(fight.left(2).isDie());
    fight.cast(*chengyu.skill(2));
    EXPECT_EQ(chengyu.accumulator.value, 0);
    EXPECT_FALSE(fight.left(2).isDie());
}

TEST(Chengyu, Casts) {
    expectCasts("Chengyu", {
        {"0 alone without=3", "@27 >1x0.3"},
        {"0 alone", "@27 >1x0.5 ?100 1+CHENMO:2"},
        {"0 alone awake unlucky", "@27 >1x0.7 ?100"},
        {"1 unlucky", "@58 >*x0.7 ?300 ..."},
        {"1 alone awake", "@58 >1x1.7 ?500 1+HUNMI:1 1+ZUZHOU*"},
        {"2", "@10 >1x0.7 1mp-10 a1mp+10 >4x0.7 4mp-10 a1mp+10"},
        {"2 alone awake", "@10 >1x0.7 1mp-20 a1mp+20"},
    });
}

TEST(Chenwu, Casts) {
    expectCasts("Chenwu", {
        {"0 hp=50", "@8 >1x1 1+CHAOFENG:2 a1hp+*"},
        {"0 hp=50 combo", "@8 >1x1"},
        {"0 hp=50 without=2", "@8 >1x1"},
        {"1", "@30 a1+DAMAMGE_DEFEND_PHYSIC(0.75):2"},
    });
}

// At 0 HP slot 2 heals him, and unless slot 3 is taken away the blows of slot 1 follow, beginning
// at @27 as in an ordinary cast.
TEST(Daoshi, Casts) {
    expectCasts("Daoshi", {
        {"0", "@12 ~1 ~4 >1x0.5 >4x0.5"},
        {"1 unlucky", "@27 >*x0.4 ?300 @39 >*x0.4 ?300 @51 >*x0.4 ?300 @63 >*x0.4 ?300 @75 >*x0.4 ?300"},
        {"1 alone foehp=0 unlucky", "@27 >1x0.4 ... @75 >1x0.4 ..."},
        {"2 hp=0 without=3", "a1hp+510"},
        {"2 hp=0", "a1hp+510 @27 >*x0.4 ..."},
    });
}
