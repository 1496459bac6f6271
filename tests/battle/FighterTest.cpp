/*
 * Checks what fighters have in common, mostly by walking the hero table and asking the skill
 * system which skill ids exist. Units without skills of their own must still fight and cast; the
 * others may name only ids that exist. The table walks need loadTables first, and print the id of
 * the unit that fails.
 */
#include "tests/Warnings.h"
#include "tests/battle/BattleFixture.h"
#include "tests/battle/FightOptions.h"

// What holds of all fighters. What sets each apart is tested in the folder `fighter`.

TEST(Fighters, WithoutAFileCastAsTheirKindDoes) {
    expectCasts("991", {{"0", "@7.5 >1x1"}, {"1", "@25 >1x3"}, {"2", "@20 >1x2"}});
    expectCasts("992", {{"0", "@5.4 ~1 >1x1"}, {"1", "@25 ~1 >1x3"}});
    expectCasts("993", {{"1", "@25 >1x1 >2x1 >3x1 >4x1 >9x1"}});
}

TEST(Fighters, WithoutAFileOfTheirOwnCanFight) {
    loadTables();
    for (const qyHeroRecord& unit : g_HeroTable.records()) {
        if (qySkillSystem::isSkillExist(unit.id * 10)) continue;
        Fight fight(fmt::format("{},1", unit.id), "2,2", pvp());
        fight.begin();
        fight.runToRound(7);
        // Only a unit whose first skill is missing too must have dealt damage by round 7; for the
        // others the ultimate and no lost cast are enough.
        if (!qySkillSystem::isSkillExist(unit.skills[0].skillId))
            EXPECT_GT(fight.left(1).damageStat, 0) << unit.id;
        EXPECT_FALSE(fight.said(fight.left(1).describe() + " casts the ultimate").empty()) << unit.id;
        EXPECT_EQ(fight.battle.lostCasts, 0) << unit.id;
    }
}

TEST(Fighters, AllButTheWoodenMenHaveSkillsOfAFile) {
    loadTables();
    for (const qyHeroRecord& unit : g_HeroTable.records()) {
        if (unit.id >= 991 && unit.id <= 994) continue;
        EXPECT_GT(unit.skills[1].skillId, 0) << unit.id;
        for (const auto& slot : unit.skills)
            EXPECT_TRUE(slot.skillId <= 0 || qySkillSystem::isSkillExist(slot.skillId))
                << unit.id << " " << slot.skillId;
    }
}

TEST(Fighters, HaveNoSkillsBeyondTheirFiles) {
    expectWarning("invalid skillId");
    Fight fight("22", "1");
    EXPECT_TRUE(qySkillSystem::isSkillExist(223));
    // Unit 22 owns 223, and 224 is the first id past it.
    for (const int id : {0, -1, 224, 10015}) {
        EXPECT_FALSE(qySkillSystem::isSkillExist(id)) << id;
        EXPECT_FALSE(qySkillSystem::createSkill(fight.left(1), id)) << id;
    }
}
