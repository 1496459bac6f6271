/*
 * Tests GuanyuSP and GuojiaSP, first by cast scripts and then in fights for what builds up over
 * several casts or deaths. GuojiaSP takes most of the room: at 0 HP he turns into a soul, fights
 * on in that form and returns with HP according to the damage he dealt. His fights suspend the
 * rounds where several casts have to fall into the same one, and let them run where he must take
 * his turns.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/buff/kind/LabelBuffs.h"
#include "tests/battle/BattleFixture.h"

TEST(GuanyuSP, Casts) {
    expectCasts("GuanyuSP", {
        {"0", "@6 >4x2!"},
        {"0 alone without=4 foe=Guanyu", "@6 >1x1"},
        {"1", "@38 ~4 >4x3!"},
        {"1 foehp=0", "@38 ~1 >1x3! ... a2+GUWU:1 a1+GUWU:1"},
        {"2 hp=50", "@22 >4x2! a1hp+2????"},
        {"3", "@12 1+WEISHE:1"},
    });
}

TEST(GuojiaSP, Casts) {
    expectCasts("GuojiaSP", {
        {"0 alone", "@28 >1x1 a1mp+10"},
        {"0", "@28 >1x1 1+CHENMO* >4x1 4+CHENMO*"},
        {"1 alone", "@46 >1x1 1+CANFEI*"},
        {"2 alone", "@23 >1x1.5 1+DAOCAOREN:1 a1+CHAOFENG* a2+CHAOFENG* a3+CHAOFENG*"},
        {"0 alone foebuff=ZHONGSHANG", "@28 >1x1 a1mp+10 @23 >1x1.5 1+DAOCAOREN:1 a1+CHAOFENG* a2+CHAOFENG* a3+CHAOFENG*"},
        {"0 alone foebuff=ZHONGSHANG combo", "@28 >1x1 a1mp+10"},
        {"2 alone buff=LINGHUN", "@28 >1x1 e1"},
        {"3 hp=0", "@25 a1hp+1 a1+LINGHUN:1000"},
    });
}

TEST(GuojiaSP, ComesBackThreeTimesByWhatHisSoulHasDealt) {
    Fight fight("1108@9,991@1", "991@1");
    fight.begin();
    qyHero& guojia = fight.left(9);
    for (int life = 0; life < 3; ++life) {
        guojia.addHp(nullptr, -1e9);
        ASSERT_TRUE(fight.runUntil([&] { return guojia.is(EStatus::Linghun); })) << life;
        const double enemyHp = fight.right(1).curHp;
        const double allyDealt = fight.left(1).damageStat;
        fight.lines.clear();
        ASSERT_TRUE(fight.runUntil([&] { return !guojia.is(EStatus::Linghun); }));
        // As a soul he strikes exactly twice before he returns to life.
        EXPECT_EQ(fight.said("left 9 GuojiaSP hits").size(), 2) << life;
        // The soul's own damage is what the enemy has lost less what the ally dealt in the same
        // time. The 1 is the HP he gets on becoming a soul.
        EXPECT_EQ(guojia.curHp, 1 + enemyHp - fight.right(1).curHp - (fight.left(1).damageStat - allyDealt));
    }
    guojia.addHp(nullptr, -1e9);
    // A fourth fall is final. Two more rounds give him time to rise if he still could.
    fight.runToRound(fight.battle.round.getCurRound() + 2);
    EXPECT_TRUE(guojia.isDie());
}

TEST(GuanyuSP, HisCriticalHitsCountTheLoyalOfBothSides) {
    Fight fight("2104", "991");
    fight.beginQuietly();
    qyHero& guanyu = fight.left(1);
    guanyu.physicAttack = {.base = 1e6};
    guanyu.damageOf(EAttackType::Physic) = {};
    // Clears whatever else could change the hit, so that only the critical factor and a small
    // random spread are left.
    guanyu.pierceDamage = fight.right(1).block = {};
    const auto factor = [&] {
        // The skill strikes for twice the attack of 1e6, so dividing by 2e6 leaves the critical
        // factor alone. Each loyal fighter adds 0.15 to it: 1.55 with himself only, 1.7 once the
        // foe bears the label too.
        return fight.battle.formula.calcDamage(guanyu, fight.right(1), *guanyu.skill(2)).damage / 2e6;
    };
    const double before = factor();
    fight.right(1).setLabel(BUFF_TYPE_LABEL_ZHONGYI);
    EXPECT_NEAR(before, 1.55, 0.04) << "he is loyal himself";
    EXPECT_NEAR(factor(), 1.7, 0.04);
}

TEST(GuojiaSP, WoundsAnEvenNumberDisarmsThreeAndFollowsUpOnceARound) {
    Fight fight("1108", "991@1,991@4,991@7,991@2");
    fight.battle.round.suspended = true;
    fight.begin();
    qyHero& guojia = fight.left(1);
    fight.cast(*guojia.skill(0));
    for (const int slot : {1, 4, 7}) EXPECT_TRUE(fight.right(slot).is(EStatus::Jiaoxie)) << slot;
    const double before = guojia.damageOf(EAttackType::Magic).ratio;
    // Four enemies take one hit each. The first cast also sets off the follow-up, which makes
    // five; the second falls in the same round and gets none.
    for (const std::size_t hits : {5U, 4U}) {
        fight.lines.clear();
        fight.cast(*guojia.bigSkill);
        EXPECT_EQ(fight.said("left 1 GuojiaSP hits").size(), hits);
        // The follow-up leaves this buff on him as well. It is removed so that it can't affect the
        // next cast.
        fight.battle.buffs.removeHeroBuffById(guojia, BUFF_TYPE_CONTROL_CHAOFENG);
    }
    EXPECT_TRUE(fight.right(2).is(EStatus::Zhongshang));
    // Both casts of the ultimate together raise his magic damage by 0.2; the loop above has to run
    // exactly twice for this figure.
    EXPECT_NEAR(guojia.damageOf(EAttackType::Magic).ratio - before, 0.2, 1e-9);
}

TEST(GuojiaSP, CannotHoldTheFieldAloneAsASoul) {
    Fight fight("1108", "991");
    fight.battle.round.suspended = true;
    fight.begin();
    fight.battle.buffs.createBuff(&fight.left(1), fight.left(1), BUFF_TYPE_MISC_LINGHUN);
    // He is the only one on his side and already a soul, so trying to act must end him instead of
    // letting him fight on.
    fight.left(1).skill(0)->execSkill();
    EXPECT_TRUE(fight.left(1).isDie());
}
