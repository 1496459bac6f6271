/*
 * Takes each unit that qySkillSystem::getUnits() names through battles built around it and checks
 * what has to hold whatever its kit is: casts end, shown effects have their rows, taunts and marks
 * draw blows without costing any, and a changed skill level changes the battle. The parameter of
 * Kit is the unit's id, and a skill's id is that id times ten plus its slot. Where a test casts by
 * hand, it first suspends the rounds and lets what is under way play out, then casts and plays out
 * again. The test of levels casts nothing itself but compares the log hashes of whole battles.
 */
#include "battle/laojunStatue.h"
#include "protocol/hero/Strength.h"
#include "tables/combat/qyEffectTable.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/FightOptions.h"

// Every kit by itself through every skill, in every circumstance. Whatever it does, it must come to its end.

namespace {

/// Misses what the screen would miss.
struct EffectCheck final : BattleView {
    // Id 0 passes as no effect at all; any other id needs a row. EXPECT lets the cast go on, so
    // one run can name several missing ids.
    static void check(int id) { EXPECT_TRUE(id == 0 || g_EffectTable.getRecord(id)) << "no effect " << id; }
    // Id 0 gets no exemption here: a skill that sends a missile needs a row for it.
    static void checkMissile(const qyBaseSkill& skill) {
        EXPECT_TRUE(g_EffectTable.getRecord(skill.skillRecord->flyEffectId))
            << "no missile for " << skill.skillId;
    }
    void effect(const qyHero&, int id, BattleTime, const Playback&) override { check(id); }
    void groundEffect(const qyHero&, ForceType, CombatPos, int id, const Playback&) override { check(id); }
    void missile(const qyHero&, const qyHero&, const qyBaseSkill& skill, BattleTime) override {
        checkMissile(skill);
    }
    void missileAt(const qyBaseSkill& skill, CombatPos, CombatPos, BattleTime) override {
        checkMissile(skill);
    }
    void darkened(const qyHero&, bool) override { isDark = true; }
    void lightened() override { isDark = false; }
    // A flag and not a count: one lightened() ends the dark however many darkened() came before.
    // sweep() reads it after each cast.
    bool isDark = false;
};

// One way to set up the battle around the unit; fieldOf() turns it into a record.
struct Circumstances {
    bool isAwake;
    /// Those beyond the first two.
    bool hasLearnt;
    // Two companions and five foes if set, otherwise the unit alone against one foe.
    bool isCrowded;
    ForceType side;
};
// Six of the sixteen combinations, chosen so that any two fields still meet in all four pairs of
// their values. Keep that when changing a row.
constexpr Circumstances kCircumstances[] = {
    {false, true, true, ForceType::Left},   {true, true, true, ForceType::Right},
    {true, true, false, ForceType::Left},   {false, true, false, ForceType::Right},
    {false, false, true, ForceType::Right}, {true, false, false, ForceType::Left},
};

// Puts the unit on slot 5, first in the list of its formation. Crowded, unit 1001 gives
// "1001@5,991@1,993@9" against five foes; otherwise it is "1001@5" against "991@3".
BattleInfo fieldOf(int unit, const Circumstances& how) {
    BattleInfo record = recordOf({fmt::format("{}@5{}", unit, how.isCrowded ? ",991@1,993@9" : "")},
                                 {how.isCrowded ? "991@1,992@2,993@5,991@6,992@9" : "991@3"});
    BattleInfo::Hero& fighter = record.SelfFormation[0].HeroList[0];
    fighter.HeroBaseInfo.AwakeLevel = how.isAwake;
    // An explicit list with slots 0 and 1 at level 1, so 10010 and 10011 for unit 1001. Otherwise
    // the list stays as recordOf() made it.
    if (!how.hasLearnt)
        fighter.SkillList = {{.SkillId = unit * 10, .Level = 1}, {.SkillId = unit * 10 + 1, .Level = 1}};
    // This comes last because the lines above reach the unit through SelfFormation; after the swap
    // it stands in EnemyFormation, still on slot 5.
    if (how.side == ForceType::Right) std::swap(record.SelfFormation, record.EnemyFormation);
    return record;
}

// Casts slots 0 to 2 by hand, then slot 0 once more as part of a combo, and at last lets the same
// battle run to its result. One battle serves all casts, so what one leaves behind weighs on the
// next.
void sweep(int unit, const Circumstances& how) {
    // Declared before the battle, so that it outlives the battle that reports to it.
    EffectCheck view;
    Battle battle(fieldOf(unit, how), {.autoCombat = true}, view);
    qyHero& hero = *battle.getHeroOnSlot(how.side, 5);
    const auto cast = [&](qyBaseSkill& skill, bool asCombo) {
        SCOPED_TRACE(fmt::format("skill {}{}", skill.skillSeqIndex, asCombo ? " in a combo" : ""));
        // Whoever lives goes back to 800,000 of 1,000,000 hp before each cast. Earlier damage
        // doesn't add up to a death, and healing has room to show.
        for (qyHero* each : battle.getAllHeros()) {
            if (!each->isDie()) each->curHp = (each->maxHp = 1e6) * 0.8;
        }
        // An earlier cast may have decided the battle or cost the unit its life. What is left is
        // then skipped without a failure.
        if (battle.isFinished() || hero.isDie()) return;
        skill.execSkill(asCombo);
        playOut(battle);
        EXPECT_FALSE(view.isDark);
        // Only a living unit has to be back on its place; one that died on the way may lie
        // anywhere.
        EXPECT_TRUE(hero.isDie() || hero.position == hero.getFixPosition()) << "It stays away.";
    };
    // Set before the first round begins; the loop still advances into round 1, and what opens the
    // battle plays out before the first cast.
    battle.round.suspended = true;
    while (battle.round.getCurRound() < 1) battle.advance();
    playOut(battle);
    for (const int slot : {0, 1, 2}) {
        // A kit may leave one of these slots empty. Slot 0 is needed all the same, for the combo
        // below takes it without a check.
        if (qyBaseSkill* skill = hero.skill(slot)) cast(*skill, false);
    }
    cast(*hero.skill(0), true);

    // Its passives, and at last its death, come with the fight.
    battle.round.suspended = false;
    battle.round.maxRound = 8;
    // After thirty seconds the next damage is enough to kill it. The minimum leaves a unit that is
    // already dead at 0 instead of bringing it back with 1 hp.
    battle.later(30_s, [&] { hero.curHp = std::min(hero.curHp, 1.0); });
    battle.run();
    EXPECT_TRUE(endedByTheRules(battle));
}

class Kit : public testing::TestWithParam<int> {};

}  // namespace

TEST_P(Kit, PlaysEveryCastToItsEnd) {
    for (const Circumstances& how : kCircumstances) {
        SCOPED_TRACE(fmt::format("awake {}, learnt {}, crowded {}, on the left {}", how.isAwake,
                                 how.hasLearnt, how.isCrowded, how.side == ForceType::Left));
        sweep(GetParam(), how);
    }
}

// Compares both ways: a slot filled in the table needs a skill in the code, and an empty one must
// not have any. Slot 2 of unit 1001 asks for skill 10012.
TEST_P(Kit, HasTheSkillsOfItsRow) {
    // No battle is set up here, so the tables are loaded before the first look into them.
    loadTables();
    const qyHeroRecord& row = g_HeroTable.getOrEmpty(GetParam());
    for (std::size_t slot = 0; slot < row.skills.size(); ++slot)
        EXPECT_EQ(qySkillSystem::isSkillExist(GetParam() * 10 + static_cast<int>(slot)),
                  row.skills[slot].skillId > 0)
            << slot;
}

// Goes through all rows of the hero table, not just the units that Kit is run with.
TEST(Kits, SpendNoTurnOnAPassive) {
    loadTables();
    for (const qyHeroRecord& row : g_HeroTable.records()) {
        for (const int slot : row.skillSequence) {
            if (slot == 0) continue;  // statues do nothing at all
            SCOPED_TRACE(fmt::format("unit {}, slot {}", row.id, slot));
            Fight fight(fmt::format("{}@1,1@2", row.id), "1@1,1@2");
            fight.begin();
            fight.battle.round.suspended = true;
            playOut(fight.battle);
            qyBaseSkill* skill = fight.left(1).skill(slot);
            // ASSERT, because the lines below use the pointer; it ends the test for the remaining
            // rows too.
            ASSERT_TRUE(skill);
            EXPECT_EQ(skill->passiveTriggerType, EPassiveTriggerType{});
            // No time passes between this call and the check, so the cast must make the unit busy
            // at once.
            skill->execSkill();
            EXPECT_TRUE(fight.left(1).casting.busy()) << "It has no cast.";
        }
    }
}

/// Heroes' skills grow with the levels that players pay for; what troops and bosses learn does something.
/// Also where a skill chooses for itself.
TEST_P(Kit, StrikesWhoTauntsIt) {
    // Their blows go where stones fall, or the skill sheds the taunt first.
    const std::set<int> exceptions{11060, 11061, 11062, 41021};
    struct Struck final : BattleView {
        // Keeps the slot but not the side. The unit's own side starts with slot 5 alone, so a 9
        // means the taunter.
        void struck(const Hit& hit) override { targets.insert(hit.target.getFormationIndex()); }
        std::set<int> targets;
    };
    for (const int slot : {0, 1, 2}) {
        if (exceptions.contains(GetParam() * 10 + slot)) continue;
        // A skill that draws its targets could hit slot 9 by luck. Four seeds make that a poor
        // excuse.
        for (std::int64_t seed = 1; seed <= 4; ++seed) {
            Struck view;
            BattleInfo record =
                recordOf({fmt::format("{}@5", GetParam())}, {"991@1,992@2,993@3,991@4,992@9"});
            record.RandomSeed = seed;
            Battle battle(record, {}, view);
            while (battle.round.getCurRound() < 1) battle.advance();
            battle.round.suspended = true;
            playOut(battle);
            // Ten million hp each, so that a blow doesn't remove a target before the cast is
            // through.
            for (qyHero* hero : battle.getAllHeros()) hero->curHp = hero->maxHp = 1e7;
            qyHero& hero = *battle.getHeroOnSlot(ForceType::Left, 5);
            qyBaseSkill* skill = hero.skill(slot);
            if (!skill || !skill->isDamageSkill()) continue;
            // The taunt is written straight into the field, after the earlier casts have played
            // out, so it bears on this cast alone.
            hero.chaofengSrc = battle.getHeroOnSlot(ForceType::Right, 9);
            // Forgets whom the opening of the battle struck.
            view.targets.clear();
            skill->execSkill();
            playOut(battle);
            // A cast that strikes nobody passes. It fails if others were struck and the taunter
            // wasn't.
            EXPECT_TRUE(view.targets.empty() || view.targets.contains(9)) << "skill " << slot;
        }
    }
}

/// A mark or a taunt says whom it strikes, not how often.
TEST_P(Kit, StrikesAsOftenUnderAMark) {
    // The player's wish takes the place of what is drawn by the common rules.
    const std::set drawn{ETargetType::Random_2, ETargetType::Random_3, ETargetType::RandomRow};
    constexpr int kChoosesItsThree = 41141;
    // Each of several choices is the marked one; or their targets' state says how often they strike.
    const std::set exceptions{10171, 11042, 31011, 11061, 11062, 21081, 41122};
    enum class Call { None, Mark, Taunt };
    // Counts the blows of one cast in a fresh fight. A slot that is empty, does no damage or draws
    // by the common rules gives 0 whatever the call, so the comparison below holds for it. foe
    // matters only with a mark or a taunt.
    const auto blows = [&](int slot, bool isAwake, Call call, int foe) {
        // One in each row, so that there are as many around each of them.
        BattleInfo record = recordOf({fmt::format("{}@5", GetParam())}, {"991@1,992@2,993@3"});
        record.SelfFormation[0].HeroList[0].HeroBaseInfo.AwakeLevel = isAwake;
        Fight fight(record);
        fight.runToRound(1);
        fight.battle.round.suspended = true;
        playOut(fight.battle);
        // A chance of 999 per mille fails and one of 1000 succeeds, so a roll of this kind can't
        // make two counts differ.
        fight.battle.loadedDice = [](double perMille) { return perMille >= 1000; };
        for (qyHero* hero : fight.battle.getAllHeros()) hero->curHp = hero->maxHp = 1e7;
        for (const int place : {1, 2, 3}) {
            qyHero& enemy = fight.right(place);
            enemy.dodge = {};
            // Leaves 9,999,999 hp on slot 1 and 9,999,997 on slot 3. With force and intelligence
            // spread as well, a choice by any of the three values has no ties.
            enemy.curHp -= place;
            // One is stronger than everybody, another the wisest.
            enemy.force = place == 3 ? 1e6 : place;
            enemy.intelligence = 4 - place;
        }
        qyHero& hero = fight.left(5);
        qyBaseSkill* skill = hero.skill(slot);
        if (!skill || !skill->isDamageSkill()) return 0;
        if (drawn.contains(skill->targetType) && skill->skillId != kChoosesItsThree) return 0;
        if (call == Call::Mark) fight.battle.focus.setTarget(fight.right(foe));
        if (call == Call::Taunt) hero.chaofengSrc = &fight.right(foe);
        int count = 0;
        // Blows that get through and blows on an untouchable target both count, since the call may
        // lead to either. The comma hands the value back unchanged, so counting doesn't alter the
        // damage.
        for (const EHitStep met : {EHitStep::Through, EHitStep::Untouchable})
            fight.battle.formula.addRule(met, EHitRole::Attacker, hero,
                                         [&](double value, const Hit&) { return ++count, value; });
        skill->execSkill();
        playOut(fight.battle);
        return count;
    };
    for (const int slot : {0, 1, 2}) {
        if (exceptions.contains(GetParam() * 10 + slot)) continue;
        for (const bool isAwake : {false, true}) {
            const int usual = blows(slot, isAwake, Call::None, 0);
            for (const int foe : {1, 2, 3}) {
                // At least as many: a call may add blows but must not cost any.
                EXPECT_GE(blows(slot, isAwake, Call::Mark, foe), usual)
                    << "skill " << slot << ", marked " << foe;
                EXPECT_GE(blows(slot, isAwake, Call::Taunt, foe), usual)
                    << "skill " << slot << ", taunted by " << foe;
            }
        }
    }
}

/// Whoever promises a unit a critical action keeps it with all blows of its next one, whichever skill makes
/// them, and with no others. Passives that join in strike on their own account.
TEST_P(Kit, KeepsAPromiseInItsNextActionAlone) {
    // Its energy alone decides; its second skill is a passive.
    constexpr int kManchong = 1019, kLantern = 19;
    if (GetParam() == kManchong || GetParam() == kLantern) return;
    for (const int slot : {0, 1, 2}) {
        // Checked both ways: the promised action has only critical blows, and the one after a
        // promise has none left over.
        for (const bool isPromised : {true, false}) {
            Fight fight(fmt::format("{}@5,991@1", GetParam()), "991@1,991@2,991@3,991@4,991@5");
            fight.beginQuietly();
            fight.battle.round.suspended = true;
            qyHero& hero = fight.left(5);
            if (!hero.skill(slot)) continue;
            int wrong = 0;
            fight.battle.formula.addRule(
                EHitStep::Through, EHitRole::Attacker, hero, [&](double damage, const Hit& hit) {
                    // Slots above 2 are the passives that join in, and burning isn't a blow of the
                    // action; neither counts.
                    const bool isItsOwn = hit.skill.skillSeqIndex <= 2 && !hit.isBurn;
                    wrong += isItsOwn && hit.skill.mustViolent != isPromised;
                    return damage;
                });
            const auto act = [&](int with, bool isCritical) {
                hero.nextMustViolent = isCritical;
                // A full store brings in the skill that joins his attacks.
                hero.accumulator.value = hero.accumulator.max;
                fight.cast(*hero.skill(with));
                fight.runFor(2_s);
            };
            // The first attack of a battle may be another skill.
            for (int before = 0; before < 2; ++before) act(0, !isPromised);
            // The two casts before carry the opposite promise on purpose, so their blows have
            // counted as wrong. A flag they left behind would show in the cast that follows.
            wrong = 0;
            act(slot, isPromised);
            EXPECT_EQ(wrong, 0) << "skill " << slot << (isPromised ? ", promised" : ", not promised");
        }
    }
}

TEST_P(Kit, GainsFromEachOfItsSkills) {
    loadTables();
    const auto& skills = g_HeroTable.getOrEmpty(GetParam()).skills;
    const auto grows = [](int id) { return g_HeroSkillTable.getOrEmpty(id).skillGrowth > 0; };
    // Ids of skills not yet shown to matter. The test passes once it is empty.
    std::set<int> idle;
    for (std::size_t slot = 0; slot < skills.size(); ++slot) {
        const int id = skills[slot].skillId;
        // Slots 0 and 1 are asked only if their skill grows with its level; from slot 2 on each
        // filled slot is asked.
        if (id > 0 && (grows(id) || slot >= 2)) idle.insert(id);
    }
    if (GetParam() == kLaojunStatue) idle.clear();
    // Plays the battle of this seed with all the unit's skills at level 1 except the changed one,
    // which gets 61 if it grows and 0 if it doesn't. The baseline passes 0, an id that is never in
    // idle.
    const auto fight = [&](std::int64_t seed, int changed) {
        BattleInfo record = randomRecord(seed);
        BattleInfo::Hero& fighter = record.SelfFormation[0].HeroList[0];
        fighter.HeroBaseInfo.TemplateId = GetParam();
        fighter.HeroBaseInfo.AwakeLevel = 0;
        // Worked out after the unit's id and awakening are set, because it is made from them.
        fighter.HeroAttr = attributesOf(fighter.HeroBaseInfo);
        for (const auto& slot : skills)
            fighter.SkillList.push_back({.SkillId = slot.skillId,
                                         .Level = slot.skillId != changed ? 1
                                                  : grows(changed)        ? 61
                                                                          : 0});
        BattleLog log;
        Battle battle(record, randomOptions(seed), log);
        log.setClock(battle.clock);
        battle.round.maxRound = 12;
        battle.run();
        return log.getHash();
    };
    // Stops at the first seed that leaves nothing idle. Each seed costs one battle for the
    // baseline and one for each skill still in the set.
    for (std::int64_t seed = 1; seed <= 200 && !idle.empty(); ++seed) {
        const std::uint64_t before = fight(seed, 0);
        std::erase_if(idle, [&](int skill) { return fight(seed, skill) != before; });
    }
    EXPECT_THAT(idle, testing::IsEmpty())
        << "Battles go the same way whatever the level of these skills: getDamageAbsBase() grows with it.";
}

// GoogleTest calls getUnits() while it registers the tests, before a test body has loaded the
// tables. The names must be unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Sweep, Kit, testing::ValuesIn(qySkillSystem::getUnits()),
                         [](const auto& kit) { return qySkillSystem::getUnitName(kit.param); });
