/*
 * Measures what passives and flat values contribute by comparing a battle with a known starting
 * number or with a second battle. Field brings a battle past its entrances and can read the value
 * that the damage formula holds at a chosen place, through a rule added there. Entrance builds two
 * Fields from the same teams, one with a single passive muted, and reports the difference between
 * them. The tests call these helpers with tables of units, or set hit points and attack by hand
 * and ask a skill for its flat value. Expected numbers are written with the flat value of the
 * skill itself, so they don't depend on how large it is.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/LayerBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/fighter/qyHeroEnergySunhao.h"
#include "tests/battle/BattleFixture.h"

// The amounts that no cast row tells: what passives make of a hit, what entrances give, and flat values.

namespace {

using enum EHitRole;

/// The unit in question stands on slot 1 of the left, and its entrance is over.
struct Field : Fight {
    Field(std::string_view left, std::string_view right, bool awake = false, int mutedSlot = -1)
        : Fight(recordFor(left, right, awake)) {
        // Muting has to come before the battle runs, because the entrance would otherwise have
        // left its mark already. A passive without a trigger is not set off; a negative slot mutes
        // nothing.
        if (mutedSlot >= 0) own.skill(mutedSlot)->passiveTriggerType = {};
        battle.round.suspended = true;
        runToRound(1);
        playOut(battle);
    }
    static BattleInfo recordFor(std::string_view left, std::string_view right, bool awake) {
        BattleInfo record = recordOf({left}, {right});
        // The bool becomes level 1 or 0, and only for the first unit of the left; its companions
        // stay as recordOf makes them.
        record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = awake;
        return record;
    }
    double flat(int slot) { return own.skill(slot)->getDamageAbsBase(); }
    void give(qyHero& hero, int buff) { battle.buffs.createBuff(&own, hero, buff); }

    /// What comes out there in a hit of two sections, in which the unit has that role.
    double after(HitPlace place, EHitRole role, bool critical = false) {
        // Shared with the rule, which stays in the formula after this method has returned and
        // would otherwise write to a dead local. The -1 remains if the formula never gets to that
        // place.
        const auto answer = std::make_shared<double>(-1);
        battle.formula.addRule(place, role, own, [answer](double value, Hit&) { return *answer = value; });
        // As Target the unit is struck by the foe's skill in slot 0, as Attacker it strikes with
        // its own.
        qyHero& attacker = role == Attacker ? own : foe;
        qyBaseSkill& blow = *attacker.skill(0);
        // With two sections, a flat value meant for the whole cast shows up by half in the value
        // read here. That is why the tests divide by 2.
        blow.damageSectionCount = 2;
        blow.mustViolent = critical;
        battle.formula.calcDamage(attacker, role == Attacker ? foe : own, blow,
                                  critical ? std::nullopt : std::optional(1.0));
        return *answer;
    }

    // Bound as soon as the Fight base is built, so the constructor's body can use both already.
    qyHero& own = left(1);
    qyHero& foe = right(1);
};

// One expected hit. The row with 400, -3 and slot 4 expects 400 minus one and a half times the
// flat value of slot 4, since half of the three falls to the section that is read.
struct HitRow {
    std::string_view left;
    std::string_view right;
    EHitRole role;
    /// What becomes of 1000, and how many times the flat value of which slot is added to the whole cast.
    double damage;
    double flats = 0;
    int slot = 0;
    std::function<void(Field&)> prepare{};
    bool awake = false;
    bool critical = false;
};

/// The difference that one passive's entrance makes.
class Entrance {
public:
    // Both battles have the same teams and the same foe and differ in the muted slot alone, so
    // whatever differs between them is that passive's work.
    Entrance(std::string_view team, int slot, bool awake = false)
        : with_(team, "991", awake),
          without_(team, "991", awake, slot),
          flat(with_.flat(slot)),
          before(without_.own) {}

    // The gain of the unit at that place, in hit points, flat part included.
    double maxHp(int place = 1) { return with_.left(place).maxHp - without_.left(place).maxHp; }
    double baseMaxHp(int place = 1) { return with_.left(place).baseMaxHp(); }
    // Ratios of dealt damage add up, so the passive's share is a difference; expectTaken needs a
    // quotient instead.
    void expectDealt(EAttackType kind, double ratio, double flats, int place = 1) {
        const auto [now, was] = modifiers(kind, place);
        EXPECT_NEAR(now.ratio - was.ratio, ratio, 1e-9) << before.getTemplateId();
        EXPECT_NEAR(now.abs - was.abs, flats * flat, 1e-6) << before.getTemplateId();
    }
    // Reductions multiply: a factor of 0.8 means that the unit takes a fifth less than it does
    // with the passive muted, whatever else protects it.
    void expectTaken(EAttackType kind, double factor, double flats) {
        const auto [now, was] = modifiers(kind, 1);
        EXPECT_NEAR(now.defendRatio / was.defendRatio, factor, 1e-9) << before.getTemplateId();
        EXPECT_NEAR(now.defendAbs - was.defendAbs, flats * flat, 1e-6) << before.getTemplateId();
    }

private:
    // The battle with the passive comes first, the muted one second; the callers unpack them in
    // this order.
    std::pair<DamageModifier, DamageModifier> modifiers(EAttackType kind, int place) {
        return {with_.left(place).damageOf(kind), without_.left(place).damageOf(kind)};
    }

    Field with_;
    Field without_;

public:
    // Members are built in the order of their declaration, and these two read from the battles, so
    // they have to stay below them.
    const double flat;
    const qyHero& before;
};

constexpr auto kPhysic = EAttackType::Physic;
constexpr auto kMagic = EAttackType::Magic;

}  // namespace

TEST(Amounts, OfWhatPassivesMakeOfAHit) {
    // The makers below return a preparation that runs later, when a row's Field exists. They
    // capture their arguments by value because their own call is over by then.
    const auto foeHas = [](int buff) { return [buff](Field& field) { field.give(field.foe, buff); }; };
    const auto energy = [](int count) { return [count](Field& field) { field.own.energy.addCount(count); }; };
    const auto casts = [](int slot) { return [slot](Field& field) { field.cast(*field.own.skill(slot)); }; };
    // The 1000 of a row is then half of the unit's maximum.
    const auto small = [](Field& field) { field.own.maxHp = 2000; };
    const auto woundFoe = [](Field& field) { field.foe.curHp = field.foe.maxHp * 0.9; };
    // Meets two conditions at once. For 3110 the wound alone gives 1300 and one flat value, both
    // together 1600 and two.
    const auto tauntWounded = [&](Field& field) {
        woundFoe(field);
        field.give(field.foe, BUFF_TYPE_CONTROL_CHAOFENG);
    };
    // Slots 2 and 3 must be taken, so rows with this preparation need three foes; the same goes
    // for curseTwo.
    const auto kindleTwo = [](Field& field) {
        for (const int slot : {2, 3}) field.give(field.right(slot), BUFF_TYPE_MISC_ZHUOTONG);
    };
    const auto curseTwo = [](Field& field) {
        for (const int slot : {2, 3}) field.give(field.right(slot), BUFF_TYPE_MISC_ZUZHOU);
    };
    // Sets the unit's hit points to a share of its maximum. For 1105 a share of 0.85 changes
    // nothing, while 0.35 takes off 600 and three flat values.
    const auto share = [](double left) {
        return [left](Field& field) { field.own.curHp = field.own.maxHp * left; };
    };
    // The cast holds only for a unit whose counter is a qyHeroEnergySunhao, here 3104. Its rows
    // rise by 150 a point: 250 with none, 700 with three, 1000 with five.
    const auto cruelty = [](int count) {
        return [count](Field& field) {
            auto& energySunhao = static_cast<qyHeroEnergySunhao&>(*field.own.counter);
            for (int point = 0; point < count; ++point) energySunhao.addBaoliCount();
        };
    };
    const auto luck = [](bool wins) {
        return [wins](Field& field) {
            // Only a throw with a chance of exactly 500 can succeed. Other throws fail even for
            // the lucky, so they can't disturb the row.
            field.battle.loadedDice = [wins](double chance) { return wins && chance == 500; };
        };
    };
    // clang-format off
    const HitRow rows[] = {
        {"3114", "991", Attacker, 1200, 1, 4},
        {"3114", "991", Target, 1000},
        {"3114,3114", "993", Target, 850},
        {"3023,3114", "993", Target, 850},
        {"991,3114", "993", Target, 1000},
        {"3014", "991,991,991,991", Target, 700},
        {"3014", "993,991,991,991", Target, 1000},
        {"3014", "991,991,991", Target, 1000},
        {"1004", "991,991,991", Target, 1000},
        {"1004", "991,991,991", Target, 700, -2, 4, curseTwo},
        {"1105", "991", Target, 1000, 0, 0, share(0.85)},
        {"1105", "991", Target, 400, -3, 4, share(0.35)},
        {"3104", "991", Target, 250},
        {"3104", "991", Target, 700, 0, 0, cruelty(3)},
        {"3104", "991", Target, 1000, 0, 0, cruelty(5)},
        {"3105", "991", Target, 1000},
        {"3105", "991", Target, 700, -3, 3, energy(3)},
        {"3106", "991", Target, 500, -1, 3, luck(true)},
        {"3106", "991", Target, 1000, 0, 0, luck(false)},
        {"3106", "993", Target, 1000, 0, 0, luck(true)},
        {"3103", "991", Target, 600, 0, 0, small},
        {"3110", "991", Attacker, 1000},
        {"3110", "991", Attacker, 1300, 1, 3, woundFoe},
        {"3110", "991", Attacker, 1600, 2, 3, tauntWounded},
        {"3115", "991", Target, 700},
        {"4115", "991", Attacker, 1000, 0, 0, energy(3)},
        {"4115", "991", Attacker, 1500, 0, 0, energy(4)},
        {"2002", "991,991", Target, 700, -1, 4},
        {"2002", "991", Target, 1000},
        {"2015", "991", Target, 1000, 0, 0, small},
        {"2015", "991", Target, 300, 0, 0, small, true},
        {"4007", "991", Target, 500, -1, 4},
        {"2104", "991", Target, 700, -1, 3},
        {"2106", "991", Target, 600, 0, 0, small},
        {"4107", "991", Target, 500, -1, 3},
        {"4107", "993", Target, 1000},
        {"4107", "993", Target, 100, 0, 0, {}, false, true},
        {"4107", "991", Target, 50, -0.1, 3, {}, false, true},
        {"3108", "991", Target, 500, -1, 2},
        {"3108", "991", Target, 1000, 0, 0, casts(2)},
        {"3108", "991", Attacker, 1000},
        {"3108", "991", Attacker, 1500, 1, 2, casts(2)},
        {"2108", "991,991,991", Target, 1000},
        {"2108", "991,991,991", Target, 900, -2, 4, kindleTwo},
        {"1109", "991", Attacker, 1000},
        {"1109", "991", Attacker, 2000, 0, 0, {}, false, true},
        {"1112", "991", Target, 800, -1, 3},
        {"1114", "991", Target, 1000},
        {"1114", "991", Target, 700, 0, 0, foeHas(BUFF_TYPE_CONTROL_CHAOFENG)},
        {"4113", "994", Target, 1000},
        {"4113", "994", Target, 500, -1, 4, foeHas(BUFF_TYPE_CONTROL_HUNLUAN)},
    };
    // clang-format on
    for (const HitRow& row : rows) {
        // Each row gets a battle of its own, since preparations and added rules stay in the Field.
        Field field(row.left, row.right, row.awake);
        // Calling an empty std::function would throw, and many rows have no preparation.
        if (row.prepare) row.prepare(field);
        // Pins the value at 1000 just before the passives, so that attack, defence and dice don't
        // matter. It comes after the preparation, so a skill cast there still runs with ordinary
        // amounts.
        field.battle.formula.addRule(kBeforePassives, row.role, field.own, [](double, Hit&) { return 1000.0; });
        EXPECT_NEAR(field.after(kAfterPassives, row.role, row.critical),
                    row.damage + row.flats * field.flat(row.slot) / 2, 1e-6)
            << row.left << " in row " << &row - rows;
    }
}

TEST(Amounts, OfChancesAndReflections) {
    const auto huaxiong = [](int energy, EHitStep step, EHitRole role) {
        Field field("4115", "991");
        // A known base for the dodge, against which the third point of energy is worth 30 below.
        field.own.dodge = {.base = 200};
        field.own.energy.addCount(energy);
        return field.after(step, role);
    };
    // The difference between two and three points leaves out whatever else goes into the rate.
    EXPECT_NEAR(huaxiong(3, EHitStep::ViolentRate, Attacker) - huaxiong(2, EHitStep::ViolentRate, Attacker), 100,
                1e-6);
    EXPECT_NEAR(huaxiong(3, EHitStep::Dodge, Target) - huaxiong(2, EHitStep::Dodge, Target), 30, 1e-6);

    Field field("1005", "991");
    field.give(field.foe, BUFF_TYPE_CONTROL_CHENMO);
    // An attack of 100,000 makes the reflected part large, and the foe has enough hit points to
    // show it in full.
    field.foe.maxHp = field.foe.curHp = field.foe.physicAttack.base = 1e5;
    const double through = field.after(EHitStep::Reflect, Target, true);
    // A fifth of what came through goes back, plus half the flat value of slot 3 for one of two
    // sections. The tolerance of 1 covers the rounding of losses to whole points.
    EXPECT_NEAR(1e5 - field.foe.curHp, through * 0.2 + field.flat(3) / 2, 1);
}

TEST(Amounts, OfEntrancesThatStrengthen) {
    Entrance("2015", 3).expectDealt(kPhysic, 0.1, 1);
    Entrance("1006", 3).expectDealt(kPhysic, 0.2, 1);
    Entrance("4015,2002,1003,1005", 3).expectDealt(kPhysic, 0.15, 3);
    // Of the two companions only the one at place 2 gains; the next line checks that place 3 gets
    // nothing. Awake raises the ratio from 0.05 to 0.15 but leaves the flat part at one.
    Entrance("4016,1003,2002", 3).expectDealt(kMagic, 0.05, 1, 2);
    Entrance("4016,1003,2002", 3).expectDealt(kMagic, 0, 0, 3);
    Entrance("4016,1003,2002", 3, true).expectDealt(kMagic, 0.15, 1, 2);
    for (const EAttackType kind : {kPhysic, kMagic}) {
        Entrance("2118,991", 3).expectDealt(kind, 0.4, 1, 2);
        Entrance("3017", 4).expectDealt(kind, 0.1, 1);
    }
}

TEST(Amounts, OfEntrancesThatHarden) {
    Entrance("2024", 2).expectTaken(kMagic, 0.8, 0);
    // A factor of 1 means unchanged: this passive helps against magic alone.
    Entrance("2024", 2).expectTaken(kPhysic, 1, 0);
    for (const EAttackType kind : {kPhysic, kMagic}) {
        Entrance("23", 2).expectTaken(kind, 0.8, 1);
        Entrance("21", 2).expectTaken(kind, 0.8, 0);
        Entrance("2018", 4).expectTaken(kind, 0.85, 1);
        // Awake doubles the reduction within one factor, 1 - 2 * 0.15 = 0.7. Applying 0.85 twice
        // would give 0.7225.
        Entrance("2018", 4, true).expectTaken(kind, 0.7, 2);
        Entrance("3001", 3).expectTaken(kind, 0.9, 1);
        Entrance("4010", 3).expectTaken(kind, 0.8, 1);
        Entrance("4010", 3, true).expectTaken(kind, 0.6, 2);
        Entrance("1005,1003,1006,2002", 4).expectTaken(kind, 0.7, 3);
    }
}

TEST(Amounts, OfEntrancesThatGiveLife) {
    Entrance huangzhong("2011,991", 3);
    // The share is taken from the companion's own base maximum, not from that of the unit whose
    // passive it is.
    EXPECT_NEAR(huangzhong.maxHp(2), huangzhong.baseMaxHp(2) * 0.1 + huangzhong.flat, 1e-6);
    Entrance huatuo("4010", 4);
    EXPECT_NEAR(huatuo.maxHp(), huatuo.baseMaxHp() * 0.2 + huatuo.flat, 1e-6);
    Entrance xuhuang("1009", 4);
    // Here the share is of the maximum that the unit has without the passive, not of its base as
    // in the case above.
    EXPECT_NEAR(xuhuang.maxHp(), xuhuang.before.maxHp * 0.2 + xuhuang.flat, 1e-6);
    Entrance yuji("4007", 4);
    EXPECT_NEAR(yuji.maxHp(), yuji.before.magicAttack * 1.2, 1e-6);

    Entrance pangde("4004", 3);
    EXPECT_NEAR(pangde.maxHp(), pangde.before.maxHp * 0.1 + pangde.flat, 1e-6);
    Entrance few("1103", 3);
    Entrance more("1103,2002,1003,1005", 3);
    // Three companions join, but the share grows by 0.16, which is two times 0.08, so one of them
    // doesn't count. The flat part is the same in both teams and cancels out.
    EXPECT_NEAR(more.maxHp() / more.baseMaxHp() - few.maxHp() / few.baseMaxHp(), 2 * 0.08, 1e-9);
    Field xuchu("1103", "991");
    EXPECT_NEAR(xuchu.own.accumulator.max, xuchu.own.maxHp * 0.5 + xuchu.flat(3), 1e-6);
}

TEST(Amounts, OfFlatValuesThatWeighHitPoints) {
    // With 4,000 of 10,000 hit points.
    const std::tuple<std::string_view, int, double, double> rows[] = {
        {"1103", 0, 1, 400}, {"1103", 4, 1, 2100}, {"3110", 4, 1, 2000}, {"1104", 1, 30'000, 6000}};
    for (const auto& [unit, slot, foeMaxHp, more] : rows) {
        Field field(unit, "991");
        // Current, lost and maximum hit points are now three different numbers, 4000, 6000 and
        // 10,000, so weighing the wrong one would show. A foe's maximum of 1 keeps its part out of
        // the first three rows.
        field.own.maxHp = 10'000;
        field.own.curHp = 4000;
        field.foe.maxHp = foeMaxHp;
        EXPECT_NEAR(field.own.skill(slot)->getDamageAbs(field.foe), field.flat(slot) + more, 1e-6) << unit;
    }
    Field xiahoudun("1104", "991");
    // A foe this large drives the value into its cap, 1.2 times the unit's own maximum, and the
    // flat value is inside that cap.
    xiahoudun.foe.maxHp = 1e9;
    EXPECT_EQ(xiahoudun.own.bigSkill->getDamageAbs(xiahoudun.foe), xiahoudun.own.maxHp * 1.2);
}

TEST(Amounts, OfFlatValuesThatFinishTheWounded) {
    Field taishici("3106", "991");
    taishici.foe.maxHp = 10'000;
    // The border lies between 2900 and 2901 of 10,000. Up to it, all the hit points left are
    // added, which is enough to finish the foe; one point above it, nothing is.
    for (const auto& [hp, more] : {std::pair{2900, 2900}, {2901, 0}}) {
        taishici.foe.curHp = hp;
        EXPECT_DOUBLE_EQ(taishici.own.bigSkill->getDamageAbs(taishici.foe), taishici.flat(1) + more) << hp;
    }

    Field sunce("3101", "991");
    sunce.own.physicAttack.base = 1000;
    // Set by hand because no cast has chosen targets here.
    sunce.own.bigSkill->targetList = {&sunce.foe};
    // The extra is 30 percent of the foe's current hit points, 300 of 1000. Of ten million that
    // would be three million, so three times the attack caps it.
    for (const auto& [hp, more] : {std::pair{1000.0, 300.0}, {1e7, 3 * sunce.own.physicAttack}}) {
        sunce.foe.curHp = hp;
        EXPECT_DOUBLE_EQ(sunce.own.bigSkill->getDamageAbs(sunce.foe), sunce.flat(1) + more) << hp;
    }
}

TEST(Amounts, OfPangdeSPsWoundsAndShield) {
    Field field("4106", "991");
    // The inner assignment raises the maximum first, so the unit stands at 550,000 of 1,000,000
    // with 45 percent lost.
    field.own.curHp = 0.55 * (field.own.maxHp = 1e6);
    const double landed = field.after(EHitStep::Landed, Target);
    const double shield = field.own.shields.get(BUFF_TYPE_SHIELD_PHYSICMAGIC);
    EXPECT_NEAR(shield, landed * 0.9, 1);
    for (const int slot : {0, 1, 2}) {
        // At this wound the flat value of slot 4 comes in four times. The shield won from the hit
        // is added in slots 0 and 2 but not in slot 1.
        EXPECT_DOUBLE_EQ(field.own.skill(slot)->getDamageAbs(field.foe),
                         field.flat(slot) + 4 * field.flat(4) + (slot == 1 ? 0 : shield));
    }
}

TEST(Amounts, OfLiubiaosGuard) {
    const std::tuple<std::string_view, bool> rows[] = {{"991", false}, {"991@1,991@2", true}};
    for (const auto& [foes, outnumbered] : rows) {
        Field field("4020", foes, true);
        field.cast(*field.own.skill(2));
        // Against one foe the guard is made of slots 2 and 4; against two, which outnumber the
        // lone unit, the flat value of slot 3 joins them.
        EXPECT_DOUBLE_EQ(field.own.roundReduce.abs,
                         field.flat(2) + field.flat(4) + (outnumbered ? field.flat(3) : 0))
            << foes;
    }
}
