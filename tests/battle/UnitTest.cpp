#include "tests/battle/BattleFixture.h"

// Hit points, morale, buffs and turns of single units.

namespace {

struct HpCase {
    std::string_view why;
    double change;
    StatusSet statuses;
    double expected;
};

StatusSet only(EStatus status) { return status | status; }

}  // namespace

TEST(Unit, HitPointsChangeByTheRules) {
    const HpCase cases[] = {
        {"heals round up", 10.2, {}, 11},
        {"losses round down", -10.2, {}, -11},
        {"the badly wounded heal less", 100, only(EStatus::Zhongshang), 70},
        {"and half of that when exhausted", 100, EStatus::Zhongshang | EStatus::Lijie, 35},
        {"the burning don't heal", 100, only(EStatus::Dianran), 0},
        {"but are hurt", -100, only(EStatus::Dianran), -100},
        {"souls can't be hurt", -100, only(EStatus::Linghun), 0},
    };
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    unit.maxHp = 1000;
    for (const HpCase& each : cases) {
        unit.curHp = 500;
        unit.set(each.statuses, true);
        unit.addHp(nullptr, each.change);
        unit.set(each.statuses, false);
        EXPECT_EQ(unit.curHp - 500, each.expected) << each.why;
    }
    unit.addHp(nullptr, -5000, {}, true);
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
    EXPECT_EQ(boss.curHp, before + std::floor(-0.05 * boss.maxHp));
}

TEST(Unit, MoraleGainsRoundUpAndThenHalve) {
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    unit.addMp(14.2);
    EXPECT_EQ(unit.curMp, 15);
    unit.set(EStatus::Lijie);
    unit.addMp(14.2);
    EXPECT_EQ(unit.curMp, 22.5);
    unit.addMp(-20 / 3.0);
    EXPECT_EQ(unit.curMp, 15.5);
    unit.set(EStatus::Canfei);
    unit.addMp(50);
    EXPECT_EQ(unit.curMp, 15.5);
    unit.addMp(-50);
    EXPECT_EQ(unit.curMp, 0);
}

/// A buff of two turns covers two turns in which its unit acts; one that takes the turn away ends with it.
TEST(Buff, LastsItsTurns) {
    Fight fight("1", "1");
    fight.runToRound(1);
    qyHero& unit = fight.right(1);
    unit.maxHp = unit.curHp = fight.left(1).curHp = fight.left(1).maxHp = 1e6;
    qyBuffSystem& buffs = fight.battle.buffs;
    buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_HUNMI);
    buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_CHENMO);
    const auto turnIn = [&](int round) {
        fight.lines.clear();
        fight.runToRound(round + 1);
        return fight.said("right 1 Daobing casts").size();
    };
    EXPECT_EQ(turnIn(1), 0);
    EXPECT_FALSE(unit.is(EStatus::Hunmi));
    EXPECT_TRUE(unit.is(EStatus::Chenmo));
    EXPECT_EQ(turnIn(2), 1);
    EXPECT_EQ(turnIn(3), 1);
    EXPECT_FALSE(unit.is(EStatus::Chenmo));
}

TEST(Buff, TakesBackWhatItApplied) {
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    qyBuffSystem& buffs = fight.battle.buffs;
    for (const int type :
         {BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC,
          BUFF_TYPE_PROPERTY_HP_DOWN, BUFF_TYPE_SHIELD_PHYSICMAGIC, BUFF_TYPE_SHIELD_ROUNDREDUCE}) {
        ASSERT_TRUE(buffs.createBuff(nullptr, unit, type, 0.25, 8, 3)) << type;
    }
    const DamageModifier& damage = unit.damageOf(EAttackType::Magic);
    EXPECT_EQ(std::tuple(damage.ratio, damage.abs, damage.defendRatio, damage.defendAbs),
              std::tuple(0.25, 8, 0.75, 8));
    EXPECT_EQ(
        std::tuple(unit.buffRoundHpAdd, unit.shields.get(EShield::PhysicMagic), unit.roundReduce.enable),
        std::tuple(0.25, 0.25, true));
    EXPECT_EQ(buffs.removeHeroAllBuff(unit), 5);
    EXPECT_EQ(std::tuple(damage.ratio, damage.abs, damage.defendRatio, damage.defendAbs),
              std::tuple(0, 0, 1, 0));
    EXPECT_EQ(
        std::tuple(unit.buffRoundHpAdd, unit.shields.get(EShield::PhysicMagic), unit.roundReduce.enable),
        std::tuple(0, 0, false));
}

TEST(Buff, StacksOrReplacesAsTheTableSays) {
    Fight fight("1", "1");
    qyHero& unit = fight.left(1);
    qyBuffSystem& buffs = fight.battle.buffs;
    for (int i = 0; i < 2; ++i) {
        buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_CHENMO);
        buffs.createBuff(nullptr, unit, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.1, 0, 2);
    }
    EXPECT_EQ(buffs.removeHeroBuffById(unit, BUFF_TYPE_CONTROL_CHENMO), 1);
    EXPECT_EQ(buffs.removeHeroBuffById(unit, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC), 2);
    unit.set(EStatus::ImmuneControl);
    EXPECT_FALSE(buffs.createBuff(nullptr, unit, BUFF_TYPE_CONTROL_HUNMI));
    EXPECT_EQ(buffs.createBuff(nullptr, unit, 424242), nullptr) << "nobody knows it";
}
