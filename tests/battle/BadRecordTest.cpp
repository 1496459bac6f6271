/*
 * Spoils sound battle records in many ways and checks that the battle still comes to an end. Each
 * entry of kBadRecords pairs a label for the failure message with a function that damages the
 * record, and EndsAllTheSame plays each of them under three combat types. Two more tests build
 * battles that neither death nor the number of rounds would end soon.
 */
#include "battle/ECombatType.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "tests/Warnings.h"
#include "tests/battle/BattleFixture.h"

// Records come from outside. Whatever they say, the battle ends and says who won.

namespace {

// A lambda without captures converts to a plain function pointer, which lets the table below be
// constexpr.
struct BadRecord {
    std::string_view what;
    void (*spoil)(BattleInfo& record);
};

// The side must have a wave with a hero in it, so a spoiler has to call this before it empties
// anything.
BattleInfo::Hero& firstOf(std::vector<BattleInfo::Wave>& side) { return side[0].HeroList[0]; }

constexpr BadRecord kBadRecords[] = {
    {"nobody at all", [](BattleInfo& record) { record = {}; }},
    {"no enemy", [](BattleInfo& record) { record.EnemyFormation[0].HeroList.clear(); }},
    {"no team", [](BattleInfo& record) { record.SelfFormation.clear(); }},
    {"an unknown hero",
     [](BattleInfo& record) { firstOf(record.SelfFormation).HeroBaseInfo.TemplateId = 9; }},
    {"a hero that no table knows",
     [](BattleInfo& record) { firstOf(record.EnemyFormation).HeroBaseInfo.TemplateId = -77777; }},
    {"slots beyond the grid",
     [](BattleInfo& record) {
         // Slots run from 1 to 9, so one index lies below the grid and the other just above it.
         firstOf(record.SelfFormation).HeroBaseInfo.Index = -3;
         firstOf(record.EnemyFormation).HeroBaseInfo.Index = 10;
     }},
    {"everybody on one slot",
     [](BattleInfo& record) {
         for (auto& hero : record.SelfFormation[0].HeroList) hero.HeroBaseInfo.Index = 5;
     }},
    {"a crowd",
     [](BattleInfo& record) {
         auto& heroes = record.SelfFormation[0].HeroList;
         // Nine copies join the heroes already there, so there are more heroes than slots. The
         // copied element lies in the growing vector itself, which push_back has to cope with by
         // the standard.
         for (int slot = 1; slot <= 9; ++slot)
             heroes.push_back(heroes[0]), heroes.back().HeroBaseInfo.Index = slot;
     }},
    {"no skill learnt",
     [](BattleInfo& record) { firstOf(record.SelfFormation).SkillList = {{1, -1, 0}, {2, 999999, 7}}; }},
    {"attributes of nothing",
     [](BattleInfo& record) {
         firstOf(record.SelfFormation).HeroAttr = {{static_cast<EAttrType>(99), {}, 5},
                                                   {EAttrType::HP, {}, -5}};
     }},
    {"a factor of nothing", [](BattleInfo& record) { record.EnemyFormation[0].Factor = 0; }},
    {"buffs that nobody knows",
     [](BattleInfo& record) {
         // A real id stands behind the unknown ones, so the battle has to get past them to reach
         // it.
         record.SelfFormation[0].BuffList = {0, -1, 424242, BUFF_TYPE_CONTROL_CHAOFENG};
         // An empty entry, an unknown id, and a real shield with no parameters behind its id.
         record.SelfFormation[0].ParamsBuffList = {{}, {424242}, {BUFF_TYPE_SHIELD_PHYSICMAGIC}};
     }},
    {"skills of the highest level",
     [](BattleInfo& record) {
         BattleInfo::Hero& hero = firstOf(record.SelfFormation);
         // Anything added to this level would overflow an int.
         hero.SkillList = {{.SkillId = hero.HeroBaseInfo.TemplateId * 10, .Level = INT_MAX}};
     }},
    {"no rounds", [](BattleInfo& record) { record.MaxRound = -1; }},
    {"no rounds for three teams",
     [](BattleInfo& record) {
         record.MaxRound = -1;
         // Repeats the first wave until there are three, from a temporary copy that stands apart
         // from the growing vector.
         record.SelfFormation.resize(3, BattleInfo::Wave(record.SelfFormation[0]));
     }},
    {"a level of nothing",
     [](BattleInfo& record) { firstOf(record.SelfFormation).HeroBaseInfo.Level = -20; }},
};

}  // namespace

TEST(BadRecord, OfEndlessWavesOfNobodyEnds) {
    Fight fight(recordOf({"1"}, {"", ""}), {.trialType = ETrialType::LimitRoundSurvival});
    // The condition never holds, so the loop stops when the battle finishes or when runUntil
    // reaches its limit of 100000 steps. The check below tells the two apart.
    fight.runUntil([] { return false; });
    EXPECT_TRUE(fight.battle.isFinished());
}

TEST(BadRecord, OfEndlessRoundsAndHitPointsEnds) {
    BattleInfo record = recordOf({"991"}, {"991"});
    // With 1e15 hit points on both sides and INT_MAX rounds, something other than death or the
    // round count must stop the battle.
    record.MaxRound = INT_MAX;
    for (auto* side : {&record.SelfFormation, &record.EnemyFormation})
        firstOf(*side).HeroAttr = {{EAttrType::HP, {}, 1e15}};
    // A fight that nobody decides doesn't count as won by the left side.
    EXPECT_FALSE(Battle::fight(record, {}).isWon());
}

TEST(BadRecord, EndsAllTheSame) {
    allowWarnings();
    for (const BadRecord& bad : kBadRecords) {
        for (const ECombatType type : {COMBAT_TYPE_LEVEL, COMBAT_TYPE_ARENA, COMBAT_TYPE_WORLDBOSS}) {
            // Made anew for each run, so no damage piles up on another. The seed stays the same,
            // which leaves the spoiling and the combat type as the differences between runs.
            BattleInfo record = randomRecord(3);
            bad.spoil(record);
            BattleView nobody;
            Battle battle(record, {.combatType = type, .autoCombat = true}, nobody);
            battle.run();
            EXPECT_TRUE(battle.isFinished()) << bad.what;
            EXPECT_TRUE(battle.result.winForce) << bad.what;
            // Ending isn't enough: no cast may have gone missing on the way either.
            EXPECT_EQ(battle.lostCasts, 0) << bad.what;
        }
    }
}
