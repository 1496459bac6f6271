/*
 * Puts a damage figure of the test's own choosing into the combat formula just before the passives
 * run and reads it back just after them, so that a passive shows as plain arithmetic. Bout builds
 * the one-on-one fight, suspends its rounds so that no turn interferes, and keeps the last figure
 * read in seen. The tests then set status, energy, HP or attributes by hand and compare the
 * figures before and after. The duel test at the end casts whole skills instead.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"

// What the passives from Caoren to Jiaxu make of a hit, and whom their gifts reach in a duel.

namespace {

// Caoren's test pairs kSword with force and kMagic with intelligence, and CaorenSP cuts only the
// blow of kMagic, so the two ids give a physical and a magic foe.
constexpr int kSword = 991;
constexpr int kMagic = 993;

/// An awake fighter or a plain one against a wooden man.
struct Bout {
    Bout(int unit, int foeUnit, bool isAwake = false) : fight(recordFor(unit, foeUnit, isAwake)) {
        fight.beginQuietly(10'000);
        fight.battle.round.suspended = true;
    }
    // Runs before the fight exists, because the awake level has to be in the record the fight is
    // built from. Only the left hero gets it; true is stored as level 1.
    static BattleInfo recordFor(int unit, int foeUnit, bool isAwake) {
        BattleInfo record = recordOf({std::to_string(unit)}, {std::to_string(foeUnit)});
        record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = isAwake;
        return record;
    }

    /// What the passives make of so much damage by the attacker's normal attack.
    double through(double damage, qyHero& attacker, int sections = 1) {
        qyCombatFormula& formula = fight.battle.formula;
        // Discards whatever the formula has worked out so far. Each call adds another pair of
        // rules to the same fight, and the tests rely on the latest figure winning: Caoren is
        // struck for 1000 and then for 1, and 1 must come out.
        formula.addRule(kBeforePassives, EHitRole::Attacker, attacker, [damage](double, Hit&) { return damage; });
        // Hands the figure on unchanged, so looking at it doesn't alter the rest of the
        // calculation. The rule holds a pointer to this Bout, which must stay where it is while
        // the fight is in use.
        formula.addRule(kAfterPassives, EHitRole::Attacker, attacker,
                        [this](double left, Hit&) { return seen = left; });
        qyBaseSkill& blow = *attacker.skill(0);
        blow.damageSectionCount = sections;
        // The target is whichever of the two isn't attacking, so the same call measures hits dealt
        // by the hero and hits taken by him.
        formula.calcDamage(attacker, &attacker == &hero ? foe : hero, blow, 1);
        return seen;
    }
    double flatOf(int slot) const { return hero.skill(slot)->getDamageAbsBase(); }
    void give(qyHero& unit, int buffType) {
        // A failed ASSERT_TRUE leaves only this function; the calling test goes on. The hero is
        // named as the giver even when the foe receives the buff.
        ASSERT_TRUE(fight.battle.buffs.createBuff(&hero, unit, buffType));
    }

    Fight fight;
    // Both references reach into fight, which therefore has to be declared before them: members
    // are initialised in the order of their declaration.
    qyHero& hero = fight.left(1);
    qyHero& foe = fight.right(1);
    double seen = 0;
};

}  // namespace

TEST(Caoren, TakesLessOnlyFromTheStronger) {
    for (const auto& [foeUnit, slot, gift] :
         {std::tuple{kMagic, 3, &qyHero::intelligence}, {kSword, 4, &qyHero::force}}) {
        Bout bout(1016, foeUnit);
        bout.foe.force = bout.foe.intelligence = 1e6;
        // Equal attributes give no protection, and one point less does. A fifth then comes off,
        // 1000 to 800, and the flat part of the skill is subtracted too, halved here because the
        // blow has two sections.
        bout.hero.*gift = 1e6;
        EXPECT_EQ(bout.through(1000, bout.foe), 1000);
        bout.hero.*gift -= 1;
        EXPECT_DOUBLE_EQ(bout.through(1000, bout.foe, 2), 800 - bout.flatOf(slot) / 2);
        // A fifth and the flat part off a hit of 1 would leave less than 1, so this pins the lower
        // limit.
        EXPECT_EQ(bout.through(1, bout.foe), 1);
        EXPECT_FALSE(bout.foe.has(BUFF_TYPE_MISC_ZUZHOU)) << "he isn't awake";
    }
}

TEST(Caoren, AwakeCursesOnceACastAndDrainsTheCursed) {
    Bout bout(1016, kSword, true);
    bout.foe.force = 1e6;
    bout.foe.curMp = 50;
    for (int blow = 0; blow < 2; ++blow) bout.through(1000, bout.foe, 3);
    EXPECT_TRUE(bout.foe.has(BUFF_TYPE_MISC_ZUZHOU));
    EXPECT_EQ(bout.foe.curMp, 50);
    // The first blow curses and takes no MP, and the second still counts as the same cast.
    // Clearing the count makes the next blow the first of a new cast, which finds the foe already
    // cursed and drains 7, from 50 to 43.
    bout.foe.skill(0)->thisRoundHitCount = 0;
    bout.through(1000, bout.foe, 3);
    EXPECT_EQ(bout.foe.curMp, 43);
}

TEST(CaorenSP, TakesLessMagic) {
    for (const auto& [foeUnit, left] : {std::pair{kMagic, 700}, {kSword, 1000}}) {
        Bout bout(1113, foeUnit);
        EXPECT_DOUBLE_EQ(bout.through(1000, bout.foe), left);
    }
}

TEST(ChengongSP, TakesLessFromTheConfused) {
    Bout bout(4114, kSword);
    EXPECT_EQ(bout.through(1000, bout.foe), 1000);
    bout.give(bout.foe, BUFF_TYPE_CONTROL_HUNLUAN);
    EXPECT_DOUBLE_EQ(bout.through(1000, bout.foe, 2), 700 - bout.flatOf(3) / 2);
}

TEST(Daqiao, AwakeNeverTakesMuchAtOnce) {
    Bout plain(3009, kSword);
    EXPECT_EQ(plain.through(5000, plain.foe), 5000);
    // Awake, she has a limit that shrinks with the number of sections: one section lets 3000
    // through, while of three sections even 900 is cut to 300.
    Bout bout(3009, kSword, true);
    EXPECT_DOUBLE_EQ(bout.through(5000, bout.foe), 3000);
    EXPECT_DOUBLE_EQ(bout.through(900, bout.foe, 3), 300);
}

TEST(DianweiSP, HardensWithEachPoint) {
    Bout bout(1107, kSword);
    bout.hero.energy.addCount(2);
    EXPECT_DOUBLE_EQ(bout.through(1000, bout.foe), 600);
}

TEST(DongzhuoSP, StrikesLighterWithEachPoint) {
    Bout bout(4108, kSword);
    bout.hero.energy.addCount(4);
    EXPECT_DOUBLE_EQ(bout.through(1000, bout.hero), 880);
    EXPECT_EQ(bout.through(1000, bout.foe), 1000);
}

TEST(Jiaxu, TakesHalfFromThePoisonedAndHurtsThemByTheirWounds) {
    Bout bout(4002, kSword);
    EXPECT_EQ(bout.through(1000, bout.foe), 1000);
    bout.give(bout.foe, BUFF_TYPE_MISC_ZHONGDU);
    EXPECT_EQ(bout.through(1000, bout.foe), 500);

    // With this attack the extra damage is half the HP the foe has lost, up to 2000: 3000 lost
    // gives 1500, while 9000 would give 4500 and is held at 2000.
    bout.hero.magicAttack = {.base = 1000};
    for (const auto& [lost, more] : {std::pair{0, 0}, {3000, 1500}, {9000, 2000}}) {
        bout.foe.curHp = bout.foe.maxHp - lost;
        EXPECT_DOUBLE_EQ(bout.hero.bigSkill->getDamageAbs(bout.foe), bout.flatOf(1) + bout.flatOf(4) + more);
    }
}

TEST(LiaohuaSP, StrikesTheCrippledCriticallyMoreOften) {
    Bout bout(2113, kSword);
    double chance = 0;
    // Records the critical rate and returns it as it was. Only the difference between two readings
    // is tested, so the rate the fighters bring with them drops out.
    bout.fight.battle.formula.addRule(EHitStep::ViolentRate, EHitRole::Attacker, bout.hero,
                                      [&](double asked, Hit&) { return chance = asked; });
    const auto chanceOn = [&](bool isCrippled) {
        bout.foe.set(EStatus::Canfei, isCrippled);
        bout.fight.battle.formula.calcDamage(bout.hero, bout.foe, *bout.hero.skill(0));
        return chance;
    };
    EXPECT_DOUBLE_EQ(chanceOn(true) - chanceOn(false), 300);
}

TEST(Duels, LeaveTheGiftsOfDaqiaoAndChengyuToTheirOwnSide) {
    for (const auto& [unit, slot] : {std::pair{3117, 2}, {1115, 2}, {1115, 0}}) {
        Bout bout(unit, kSword);
        bout.hero.set(EStatus::Duijue);
        bout.hero.targetDuijue = &bout.foe;
        bout.give(bout.foe, BUFF_TYPE_MISC_ZUZHOU);
        bout.foe.set(EStatus::Canfei, false);
        // Immune to both kinds of damage, the foe can't lose HP to the blow, so a change from 5000
        // would have to come from a gift.
        bout.foe.set(EStatus::ImmunePhysic | EStatus::ImmuneMagic, true);
        bout.foe.curHp = 5000;
        bout.foe.curMp = 60;
        bout.fight.cast(*bout.hero.skill(slot));
        EXPECT_EQ(bout.foe.curHp, 5000) << unit;
        // Only slot 0 takes MP from the foe, 20 of his 60; none of the three casts may give him
        // any.
        EXPECT_EQ(bout.foe.curMp, slot == 0 ? 40 : 60) << unit;
        EXPECT_TRUE(bout.foe.has(BUFF_TYPE_MISC_ZUZHOU)) << unit;
    }
}
