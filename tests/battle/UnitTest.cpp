/*
 * Puts a unit into a small Fight, calls methods such as addHp, addMp and resurrect on it directly,
 * and checks the numbers and states that remain. Tests that need time to pass call beginQuietly
 * first and then move the battle on with runFor or runToRound; the others read the result at once.
 * The two Energy tests at the end need no battle, only a counter object and, for the stones, dice
 * with a known seed.
 */
#include "battle/ECombatType.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/fighter/qyHeroEnergyCaopi.h"
#include "battle/skill/fighter/qyHeroEnergySunhao.h"
#include "tests/battle/BattleFixture.h"

// Hit points, morale and attributes of single units.

namespace {

// One change made while the unit bears the statuses; expected is the difference from 500 hit
// points, not the total.
struct HpCase {
    std::string_view why;
    double change;
    StatusSet statuses;
    double expected;
};

}  // namespace

TEST(Unit, HitPointsChangeByTheRules) {
    const HpCase cases[] = {
        {"heals round up", 10.2, {}, 11},
        {"losses round down", -10.2, {}, -11},
        {"the badly wounded heal less", 100, only(EStatus::Zhongshang), 70},
        {"and half of that when exhausted", 100, EStatus::Zhongshang | EStatus::Lijie, 35},
        {"the burning don't heal", 100, only(EStatus::Dianran), 0},
        {"but are hurt", -100, only(EStatus::Dianran), -100},
        {"nor do some who came back", 100, only(EStatus::BeyondHelp), 0},
        {"souls can't be hurt", -100, only(EStatus::Linghun), 0},
    };
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    unit.maxHp = 1000;
    for (const HpCase& each : cases) {
        // Starting from 500 of 1000 keeps changes of 100 clear of both limits, and the statuses
        // come off again so that they can't leak into the next case.
        unit.curHp = 500;
        unit.set(each.statuses, true);
        unit.addHp(nullptr, each.change);
        unit.set(each.statuses, false);
        EXPECT_EQ(unit.curHp - 500, each.expected) << each.why;
    }
    // The last case leaves 500, so -5000 runs into the floor: 1 under KeepsOne, and 0 under the
    // default rule in the next call.
    unit.addHp(nullptr, -5000, {}, HpRule::KeepsOne);
    EXPECT_EQ(unit.curHp, 1);
    unit.addHp(&fight.right(1), -5000);
    EXPECT_EQ(unit.curHp, 0);
    EXPECT_EQ(fight.right(1).damageStat, 5000) << "overkill counts in full";
}

TEST(Unit, BigBossesLoseATwentiethAtMost) {
    Fight fight("1", "1", {.combatType = COMBAT_TYPE_WORLDBOSS});
    qyHero& boss = fight.right(1);
    const double before = boss.curHp;
    boss.addHp(nullptr, -boss.maxHp);
    // The twentieth is itself rounded down, which makes the loss larger: a maximum of 1001 would
    // allow 51, not 50.
    EXPECT_EQ(boss.curHp, before + std::floor(-0.05 * boss.maxHp));
}

TEST(Unit, MoraleGainsRoundUpAndThenHalve) {
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    unit.addMp(14.2);
    EXPECT_EQ(unit.curMp, 15);
    unit.set(EStatus::Lijie);
    unit.addMp(14.2);
    // 14.2 becomes 15 first and is halved afterwards, so 7.5 is added. Halving first would give
    // 7.1, rounded to 8.
    EXPECT_EQ(unit.curMp, 22.5);
    unit.addMp(-20 / 3.0);
    // -6.67 is rounded to -7 and not halved: Lijie weighs on gains, not on losses.
    EXPECT_EQ(unit.curMp, 15.5);
    // Canfei blocks gains altogether, but a loss still gets through and stops at 0.
    unit.set(EStatus::Canfei);
    unit.addMp(50);
    EXPECT_EQ(unit.curMp, 15.5);
    unit.addMp(-50);
    EXPECT_EQ(unit.curMp, 0);
}

TEST(Unit, ATenthMoreHitPointsIsATenth) {
    BattleInfo record = recordOf({"1"}, {"1"});
    record.SelfFormation[0].HeroList[0].HeroAttr = {{EAttrType::HP, EAttrAdditionType::Fixed, 3000}};
    Fight fight(record);
    qyHero& unit = fight.left(1);
    unit.curHp = 100;
    // A tenth of 3000 is 300, and it goes to the current hit points as well as to the maximum; the
    // 100 is not scaled to 110.
    unit.addBuffMaxHp(&unit, 0.1);
    EXPECT_EQ(std::pair(unit.curHp, unit.maxHp), std::pair(400.0, 3300.0));
}

TEST(Unit, BeginsAsTheKindOfBattleHasIt) {
    struct Case {
        BattleOptions options;
        double hp;
        double mp;
        double moreDamage;
    };
    const Case cases[] = {
        {{.combatType = COMBAT_TYPE_LEVEL}, 5000, 0, 0.5},
        {{.combatType = COMBAT_TYPE_PATA}, 1000, 0, 0},
        {{.combatType = COMBAT_TYPE_ARENA}, 2000, 20, 0},
        {{.combatType = COMBAT_TYPE_LEGIONBOSS, .bossHpPercent = 50}, 360000, 0, 1.5},
        {{.combatType = COMBAT_TYPE_FRIENDBOSS, .bossDegree = 2}, 50237.7, 0, 0.5},
        {{.combatType = COMBAT_TYPE_WORLDBOSS, .bossHpPercent = 0}, 1, 0, 2},
    };
    BattleInfo record = recordOf({"1"}, {"1:90"});
    BattleInfo::Wave& wave = record.EnemyFormation[0];
    wave.Factor = 4;
    wave.HeroList[0].HeroBaseInfo.Boss = 1;
    wave.HeroList[0].HeroAttr = {{EAttrType::HP, EAttrAdditionType::Fixed, 4001},
                                 {EAttrType::Hit, EAttrAdditionType::Percent, 9}};
    // The same boss record goes through each kind of battle, so a difference in hit points, morale
    // or damage comes from the options alone. The hit value must be 3.0 in all of them.
    for (const Case& each : cases) {
        Fight fight(record, each.options);
        qyHero& boss = fight.right(1);
        SCOPED_TRACE(each.options.combatType);
        EXPECT_NEAR(boss.curHp, each.hp, 0.1);
        EXPECT_EQ(boss.curMp, each.mp);
        EXPECT_EQ(boss.damageOf(EAttackType::Magic).ratio, each.moreDamage);
        EXPECT_EQ(boss.hit, 3.0);
        EXPECT_EQ(fight.left(1).curMp, each.options.isPvP() ? 20 : 70);
    }
}

TEST(Unit, KeepsNoTraceOfBleedingsThatHaveEnded) {
    Fight fight("1", "1");
    fight.beginQuietly();
    fight.runToRound(2);
    qyHero& unit = fight.left(1);
    // Two bleedings with fractions run side by side. If removal left either behind, the later
    // rounds would move the unit off the 500 set below.
    for (const double bleeds : {-100.1, -200.3})
        fight.battle.buffs.createBuff(nullptr, unit, BUFF_TYPE_PROPERTY_HP_LIUXUE, bleeds, 0, 2);
    fight.battle.buffs.removeHeroAllBuff(unit);
    unit.curHp = 500;
    fight.runToRound(5);
    EXPECT_EQ(unit.curHp, 500);
}

TEST(Unit, FallsAfterAMomentAndCountsAsKilledEvenWhenCalledBack) {
    Fight fight("1", "1,1");
    fight.beginQuietly();
    qyHero& unit = fight.right(1);
    // The addHp below names no attacker, so the kill is credited through lastAttacker.
    unit.lastAttacker = &fight.left(1);
    unit.addHp(nullptr, -unit.maxHp);
    // Without hit points the unit still counts as fighting for 0.8 seconds and turns to Die just
    // after.
    fight.runFor(0.8_s);
    EXPECT_EQ(unit.state, HeroState::Fight);
    fight.runFor(2_f);
    unit.cure(nullptr, 10);
    EXPECT_EQ(std::pair(unit.state, unit.isRealDied), std::pair(HeroState::Die, false))
        << "a heal is no call";
    unit.resurrect(nullptr, 10);
    EXPECT_EQ(std::pair(unit.state, unit.isRealDied), std::pair(HeroState::Revive, false));
    fight.runFor(2_s);
    EXPECT_EQ(unit.state, HeroState::Fight);
    EXPECT_EQ(fight.left(1).killStat, 1);
}

TEST(Unit, HasTheBattleLookOnWheneverItIsCalledBack) {
    Fight fight("1", "1,1");
    fight.beginQuietly();
    qyHero& unit = fight.right(1);
    for (const std::string_view time : {"first", "second, before it has risen"}) {
        // The second pass strikes the unit down again while it is still rising from the first
        // call.
        unit.addHp(nullptr, -unit.maxHp);
        fight.runFor(2_f);
        fight.battle.clock.beginLook();
        unit.resurrect(nullptr, 10);
        EXPECT_TRUE(fight.battle.clock.isStirred()) << time;
        fight.runFor(2_f);
    }
}

TEST(Energy, StonesFillFiveSlotsInTheColoursOfTheDice) {
    // Equal seeds make the second dice foretell each colour, and they stay in step only if a stone
    // costs exactly one draw.
    BattleDice dice(3), same(3);
    qyHeroEnergyCaopi stones;
    for (int i = 0; i < 6; ++i) stones.addRandomQizi(dice);
    for (const EQizi stone : stones.slots) EXPECT_EQ(stone, same.draw() <= 50 ? EQizi::Black : EQizi::White);
    same.draw();
    EXPECT_TRUE(isSameRow(dice, same)) << "the sixth stone is thrown for, and lost";
    stones.slots.back() = EQizi::None;
    stones.addBaiqiCount();
    EXPECT_EQ(stones.slots.back(), EQizi::White);
}

TEST(Energy, CrueltyStaysBetweenNothingAndFive) {
    qyHeroEnergySunhao baoli;
    // A decrease at zero is lost, so the next gain gives 1. Five more from there would make 6 and
    // are cut to 5.
    baoli.decBaoliCount();
    baoli.addBaoliCount();
    EXPECT_EQ(baoli.getCount(), 1);
    for (int i = 0; i < 5; ++i) baoli.addBaoliCount();
    EXPECT_EQ(baoli.getCount(), 5);
}
