// What the passives of these fighters make of a hit of 1000.
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "tests/battle/BattleFixture.h"

namespace {

/// The first unit on the left takes hits of the first on the right, which are read after its passives.
struct Guard {
    // Brings the battle to rest before it measures: opening actions are played out, and Canfei is
    // taken off the enemy because some passives depend on it. The rules registered here keep a
    // pointer to this object, so a Guard must stay where it was built for as long as its fight
    // runs.
    Guard(std::string_view team, std::string_view enemies, bool awake = false)
        : fight(record(team, enemies, awake)) {
        fight.beginQuietly();
        fight.battle.round.suspended = true;
        playOut(fight.battle);
        hero = &fight.left(1);
        enemy = &fight.right(1);
        enemy->set(EStatus::Canfei, false);
        qyCombatFormula& formula = fight.battle.formula;
        // Replaces whatever the formula has worked out so far with the chosen value. The next rule
        // reads the damage once the passives are done, so the difference between the two is their
        // work alone.
        formula.addRule(kBeforePassives, EHitRole::Attacker, *enemy, [this](double, Hit&) { return comes; });
        formula.addRule(kAfterPassives, EHitRole::Attacker, *enemy,
                        [this](double damage, Hit&) { return goes = damage; });
    }
    static BattleInfo record(std::string_view team, std::string_view enemies, bool awake) {
        BattleInfo record = recordOf({team}, {enemies});
        record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = awake;
        return record;
    }

    // Sends one hit through the formula and returns what the second rule recorded. The sections
    // matter because a flat reduction is shared among them. Dodge is cleared on each call, so that
    // the hit gets as far as the recording rule.
    double takes(int sections = 1) {
        qyBaseSkill& blow = *enemy->skill(0);
        blow.damageSectionCount = sections;
        hero->dodge = {};
        fight.battle.formula.calcDamage(*enemy, *hero, blow);
        return goes;
    }
    double flat(int slot) const { return hero->skill(slot)->getDamageAbsBase(); }
    void taunts() { fight.battle.buffs.createControlBuff(hero, *enemy, BUFF_TYPE_CONTROL_CHAOFENG); }

    Fight fight;
    qyHero* hero = nullptr;
    qyHero* enemy = nullptr;
    double comes = 1000;
    double goes = 0;
};

}  // namespace

TEST(LiuchanSP, LocksOnToHisAttackerAndTakesLessFromIt) {
    Guard guard("2105", "991");
    // Takes away the LIUCHAN he starts with, so that the first hit meets him without it and
    // arrives in full.
    guard.fight.battle.buffs.removeHeroBuffById(*guard.hero, BUFF_TYPE_MISC_LIUCHAN);
    EXPECT_EQ(guard.takes(), 1000);
    EXPECT_TRUE(guard.enemy->has(BUFF_TYPE_MISC_SUODING));
    // The lock from the first hit now counts: three tenths less, then half of the flat amount,
    // since the blow has two sections.
    EXPECT_DOUBLE_EQ(guard.takes(2), 700 - guard.flat(3) / 2);
    // A hit of 1 would be reduced below 1, but the result never drops under that.
    guard.comes = 1;
    EXPECT_EQ(guard.takes(), 1);
}

TEST(LvbuSP, TakesLessInOddRoundsAndNextToNothingFromTheSeventh) {
    Guard guard("4102", "991");
    guard.fight.battle.round.suspended = false;
    for (const auto& [round, damage] :
         {std::pair{1, 850}, {2, 1000}, {3, 550}, {5, 250}, {6, 1000}, {7, 1}}) {
        guard.fight.runToRound(round);
        EXPECT_NEAR(guard.takes(), damage, 1e-6) << "round " << round;
    }
}

TEST(MachaoSP, TakesLessForEveryPointOfEnergy) {
    Guard guard("2109", "991");
    EXPECT_EQ(guard.takes(), 1000);
    guard.hero->energy.addCount(2);
    // Two points take off 0.08 each: 1000 * (1 - 0.16) = 840.
    EXPECT_DOUBLE_EQ(guard.takes(), 840);
}

TEST(Mateng, IsGuardedByHisWoundsOnlyWhenAwake) {
    for (const bool awake : {false, true}) {
        Guard guard("4012", "991", awake);
        // A loss of 65 percent holds three full fifths, each worth a tenth, so 700 of 1000 come
        // through when he is awake.
        guard.hero->addHp(nullptr, -guard.hero->maxHp * 0.65);
        EXPECT_DOUBLE_EQ(guard.takes(), awake ? 700 : 1000);
    }
}

TEST(Menghuo, TakesLessFromTheCrippled) {
    for (const auto& [enemy, awake, ratio] :
         {std::tuple{"991", false, 0.3}, {"993", false, 1.0}, {"991", true, 0.5}, {"993", true, 0.5}}) {
        Guard guard("2010", enemy, awake);
        // The flat amount comes off only in the case with ratio 0.3. For the awake cases the share
        // is one half, whichever enemy strikes.
        const double damage = 1000 * ratio - (ratio == 0.3 ? guard.flat(3) : 0);
        EXPECT_EQ(guard.takes(), 1000);
        guard.enemy->set(EStatus::Canfei);
        EXPECT_DOUBLE_EQ(guard.takes(), damage) << enemy << (awake ? ", awake" : "");
    }
}

TEST(MenghuoSP, TakesLessFromTheTaunted) {
    Guard guard("2115", "991");
    EXPECT_EQ(guard.takes(), 1000);
    guard.taunts();
    // The taunt takes off three tenths, and a blow of four sections loses a quarter of the flat
    // amount.
    EXPECT_DOUBLE_EQ(guard.takes(4), 700 - guard.flat(3) / 4);
}

TEST(ZhoutaiSP, TakesLessFromTheTaunted) {
    Guard guard("3113", "991");
    EXPECT_EQ(guard.takes(), 1000);
    guard.taunts();
    EXPECT_DOUBLE_EQ(guard.takes(4), 700 - guard.flat(4) / 4);
}

TEST(Zhangzhao, TakesLessWhileOutnumbered) {
    Guard guard("3011", "991@1,991@2");
    EXPECT_DOUBLE_EQ(guard.takes(3), 600 - guard.flat(3) / 3);
    guard.comes = 1;
    EXPECT_EQ(guard.takes(), 1);
    guard.comes = 1000;
    // With the second enemy at 0 hit points he is no longer outnumbered, and the hit arrives in
    // full.
    guard.fight.right(2).curHp = 0;
    EXPECT_EQ(guard.takes(), 1000);
}

TEST(ZhangzhaoSP, HalvesSpellsUntilHeHasAnsweredThreeInTheRound) {
    // The enemy 991 is the counterpart to 993 below: its hit is not halved even the first time.
    EXPECT_EQ(Guard("3112", "991").takes(), 1000);

    Guard guard("3112", "993");
    for (int answers = 0; answers < 3; ++answers) {
        EXPECT_EQ(guard.takes(), 500);
        // His answer takes time, and it is the answers that use up the protection, so each must be
        // finished before the next hit.
        guard.fight.runFor(3_s);
    }
    EXPECT_EQ(guard.takes(), 1000);
    guard.fight.battle.round.suspended = false;
    // A new round restores the protection that the three answers had used up.
    guard.fight.runToRound(2);
    EXPECT_EQ(guard.takes(), 500);
}
