/*
 * Checks five fighters mostly by tables: expectCasts takes a unit and rows that pair a slot and
 * its circumstances with the steps its cast must produce. What a row can't express is played out
 * in a Fight of its own. For CaopiSP a fixture holds the fight and the board of the right side,
 * and its tests lay stones, cast once and compare board, counter and hits. Stones land on random
 * places, so those tests read the board instead of assuming a position.
 */
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/fighter/qyCaopiSPQipan.h"
#include "tests/battle/BattleFixture.h"

TEST(CaiwenjiSP, Casts) {
    // Rows that differ in one circumstance isolate its effect: in slot 2 without the passive of
    // slot 3, music on the target turns 2010 into 2412, a fifth more.
    expectCasts("CaiwenjiSP", {
        {"0 without=3", "@33 ... a2hp+1010 a2+SHIELD_PHYSICMAGIC_DAQIAO(1010)* ..."},
        {"1 without=3 buff=QINYIN", "@33 ... a2hp+1515 ..."},
        {"2", "@34 a2hp+2010 a2+QINYIN(510):30 @21 a*+KANPO:2"},
        {"2 without=3 buff=QINYIN", "@34 a2hp+2412 a2+QINYIN(510):30"},
        {"2 fallen energy=3", "... @21 a*+KANPO:2 a3hp+510 a3+SHIELD_PHYSICMAGIC_DAQIAO(510)* e0"},
        {"2 fallen energy=1", "... @21 a*+KANPO:2"},
        {"4 hp=0", "@17 1+FENGYIN:3 a1hp+1010"},
    });
}

TEST(CaiwenjiSP, ReturnsShieldedByAllTheMusic) {
    Fight fight("4117,1", "1");
    fight.beginQuietly();
    qyHero& caiwenji = fight.left(1);
    fight.battle.buffs.createBuff(&caiwenji, fight.left(2), BUFF_TYPE_MISC_QINYIN, 300, 0, 30);
    fight.battle.buffs.createBuff(&caiwenji, fight.right(1), BUFF_TYPE_MISC_QINYIN, 200, 0, 30);
    // She has to fall first, because the cast of slot 4 is what calls her back.
    caiwenji.addHp(nullptr, -1e9);
    fight.cast(*caiwenji.skill(4));
    EXPECT_FALSE(caiwenji.isDie());
    // The music on friend and foe counts alike, 300 + 200, and the cast uses it up.
    EXPECT_EQ(caiwenji.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO), 500);
    EXPECT_FALSE(fight.left(2).has(BUFF_TYPE_MISC_QINYIN));
}

TEST(CaocaoSP, Casts) {
    // Three points of energy are spent for strength and 50 morale, except in a combo, where the
    // count goes on to 4. The second gain of slot 2 needs both the mark on the foe and the passive
    // of slot 3.
    expectCasts("CaocaoSP", {
        {"0 alone", "@34 >1x1 1+WEIZHEN(0.5):2 e1"},
        {"0 alone energy=3", "@34 >1x1 1+WEIZHEN* @18 a1+DAMAMGE_PHYSICMAGIC(0.2):2 a1mp+50 e0"},
        {"0 alone energy=3 combo", "@34 >1x1 1+WEIZHEN* e4"},
        {"1 alone", "@17 >1x1.5 1mp-* @17 >1x1.5 1+WEIZHEN* e1"},
        {"2", "@22 a1+DAMAMGE_PHYSICMAGIC(1.4):1"},
        {"2 foebuff=WEIZHEN without=3", "@22 a1+DAMAMGE_PHYSICMAGIC(1.4):1"},
        {"2 foebuff=WEIZHEN", "@22 a1+DAMAMGE_PHYSICMAGIC(1.4):1 @19 ... a1+DAMAMGE_PHYSICMAGIC(0.4):1"},
    });
}

namespace {

// The board is bound from the battle inside fight, so fight has to stay declared above it.
struct CaopiSP : testing::Test {
    CaopiSP() {
        fight.beginQuietly();
        // Enough hit points to outlast every hit of a test, so that the hits can be counted.
        fight.right(5).maxHp = fight.right(5).curHp = 1e7;
        // No thrown chance succeeds, which keeps lucky extras out of the counts.
        fight.battle.loadedDice = [](double) { return false; };
    }
    void lay(int count, EQizi colour) {
        // The board picks the place, and the callbacks do nothing, so stones laid here have no
        // effect of their own.
        for (int laid = 0; laid < count; ++laid) board.setRandomPosQizi(colour, {}, [](int) {}, {});
    }
    std::size_t hits() { return fight.said("left 1 CaopiSP hits").size(); }

    Fight fight{"1106@1", "1@5"};
    qyCaopiSPQipan& board = qyCaopiSPQipan::of(fight.battle, ForceType::Right);
};

}  // namespace

TEST_F(CaopiSP, SetsAllHisStones) {
    auto& energyCaopi = static_cast<qyHeroEnergyCaopi&>(*fight.left(1).counter);
    for (int stone = 0; stone < 5; ++stone) energyCaopi.addBaiqiCount();
    fight.cast(*fight.left(1).skill(0));
    EXPECT_EQ(board.getCount(EQizi::White), 5);
    // The foe stands on 5, and a stone hits it from there or from the four places beside it. How
    // many of the five fall there is up to the dice, so they are counted afterwards.
    const auto reaching = std::ranges::count_if(std::array{2, 4, 5, 6, 8}, [&](int slot) { return board.getQizi(slot) != EQizi::None; });
    EXPECT_EQ(hits(), reaching);
    EXPECT_NEAR(fight.left(1).maxHp, 1.2 * fight.left(1).baseMaxHp(), 1) << "a white board";
}

TEST_F(CaopiSP, LiftsTheColourUnderHisTargetFromAFullBoard) {
    lay(3, EQizi::White);
    lay(6, EQizi::Black);
    // Read before the cast, which takes these stones away. The nine places are full, so the count
    // is 3 or 6, depending on the colour that fell on 5.
    const EQizi colour = board.getQizi(5);
    const int stones = board.getCount(colour);
    fight.cast(*fight.left(1).skill(0));
    EXPECT_EQ(hits(), stones);
    EXPECT_EQ(board.getCount(colour), 0);
    EXPECT_EQ(board.getCount(EQizi::None), stones);
}

TEST_F(CaopiSP, KeepsTheStoneThatFindsNoRoom) {
    lay(5, EQizi::Black);
    // Keeps slots 0 to 2 and drops the rest, so that no later skill touches board or counter.
    fight.left(1).skillList.resize(3);
    auto& energyCaopi = static_cast<qyHeroEnergyCaopi&>(*fight.left(1).counter);
    energyCaopi.addBaiqiCount();
    // Five black stones lie on the board, and the four black ones from the counter fill it to
    // nine. All of one colour, they are lifted together, and the white stone stays behind in slot
    // 0.
    for (int stone = 0; stone < 4; ++stone) energyCaopi.addHeiqiCount();
    fight.cast(*fight.left(1).skill(0));
    EXPECT_TRUE(board.isEmpty()) << "filled, and lifted again";
    EXPECT_EQ(energyCaopi.getCount(), 1);
    EXPECT_EQ(energyCaopi.slots[0], EQizi::White);
}

TEST_F(CaopiSP, SetsStonesWhileHeIsSilenced) {
    while (board.getQizi(5) == EQizi::None) lay(1, EQizi::Black);
    // Each pass above fills one free place, so the loop ends with the ninth stone at the latest.
    const int before = board.getCount(EQizi::None);
    fight.left(1).set(EStatus::Chenmo);
    fight.cast(*fight.left(1).skill(2));
    EXPECT_LT(board.getCount(EQizi::None), before);
}

TEST_F(CaopiSP, SetsStonesWhereThereAreNoneToLift) {
    fight.cast(*fight.left(1).skill(2));
    // Three of the nine places are filled.
    EXPECT_EQ(board.getCount(EQizi::None), 6);
}

TEST(CaorenSP, Casts) {
    // A target that already has DONGSHANG gets BINGDONG from slot 1. Against 993 slot 3 does
    // nothing at all, not even a throw.
    expectCasts("CaorenSP", {
        {"0", "@29 >1x1 1+CHAOFENG:2 1+DONGSHANG:2"},
        {"1", "@55 >1x1.5 1+CHAOFENG:2 1+DONGSHANG:2 @60 >4x1.5 4+CHAOFENG:2 4+DONGSHANG:2"},
        {"1 alone hp=50 foebuff=DONGSHANG", "@55 ... >1x1.5 1+BINGDONG:1 ... @13 a1hp+8010"},
        {"2 hp=50 foebuff=DONGSHANG", "@28 a*+SHIELD_BINGJIA(20010)* ... @13 a1hp+40010"},
        {"3", "?500 a1+SHIELD_BINGJIA(20010)*"},
        {"3 foe=993", ""},
    });
}

TEST(Caoren, Casts) {
    // The awake rows give her blows and shields an extra: in slot 2 the 30 morale comes when the
    // foe bears ZUZHOU.
    expectCasts("Caoren", {
        {"0 alone", "@8 >1x1 1+CHAOFENG:2"},
        {"0 alone awake combo", "@8 >1x1 1+ZUZHOU*"},
        {"1", "@35 ... a2+SHIELD_ROUNDREDUCE(0.5):2 a2hp+10010 ..."},
        {"1 awake", "@35 ... a1mp+30 ..."},
        {"2 alone", "@8 >1x1.5 1+HUNMI:1"},
        {"2 alone awake foebuff=ZUZHOU", "@8 >1x1.5 1+HUNMI:1 a1mp+30"},
    });
}

TEST(Caozhang, Casts) {
    // Slot 2 hangs on one throw; the unlucky row ends with it.
    expectCasts("Caozhang", {
        {"0", "@17 ~4 >4x1 4+CHAOFENG:2"},
        {"1 alone", "@38 >1x1 1+CHAOFENG:2"},
        {"2", "?200 @17 ~1 >1x1"},
        {"2 unlucky", "?200"},
    });
}
