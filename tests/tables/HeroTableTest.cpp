/*
 * Small CSV texts go through TableLoader into table objects, and the lookups on the loaded tables
 * are then checked, along with what they answer for unknown ids, slots and levels. Hero rows come
 * from shared helpers that place cells by column number, while the other tables are written out as
 * text. The two HeroSkill tests skip loading and fill a record by hand. Tests share no table, and
 * those that touch the log declare their warnings before loading.
 */
#include <gmock/gmock.h>

#include "base/data/LoadTable.h"
#include "tables/combat/qyAnimationTable.h"
#include "tables/combat/qySkillTable.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroKnowledgeTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/Warnings.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// A row of the hero table with the given cells, by column number.
std::string heroRow(const std::map<int, std::string>& cells) {
    std::string row;
    for (int column = 1; column <= 104; ++column) {
        const auto cell = cells.find(column);
        // Cells are joined as they are, so a value that holds a comma must bring its own quotes,
        // as "[0,2]" does in the skill test.
        row += (cell == cells.end() ? "" : cell->second) + (column < 104 ? "," : "\n");
    }
    return row;
}

// Puts two header rows before the data, and heroRow pads them to the same 104 cells as the rest.
qyHeroTable heroTable(const std::vector<std::map<int, std::string>>& rows) {
    std::string text = heroRow({{1, "captions"}}) + heroRow({{1, "id"}});
    for (const auto& row : rows) text += heroRow(row);
    qyHeroTable table;
    TableLoader(table).loadText(text, "heroes");
    return table;
}

TEST(HeroTable, CountsFragmentsUpToAStar) {
    const auto table =
        heroTable({{{1, "1001"}, {20, "10"}, {21, "20"}, {22, "50.5"}, {47, "1.2"}}, {{1, "1002"}}});

    // Star 1 is column 20, so two stars need 10 + 20 = 30 and three need 80.5, which becomes 81. A
    // star past the last one gives the full sum.
    EXPECT_EQ(table.getHeroStarRate(1001, 2), 30);
    EXPECT_EQ(table.getHeroStarRate(1001, 3), 81) << "rounded up";
    EXPECT_EQ(table.getHeroStarRate(1001, 99), 81) << "all 25 stars";
    EXPECT_EQ(table.getHeroStarRate(1002, 25), 0);
    EXPECT_EQ(table.getHeroStarRate(9, 3), 0);
    EXPECT_EQ(table.getHeroStarAttrGrow(1001, 3), 1.2);
    EXPECT_EQ(table.getHeroStarUpNeedFrag(1001, 0), 0);
    EXPECT_EQ(table.getHeroStarUpNeedFrag(1001, 26), 0);
}

TEST(HeroTable, AnswersSkillsBySlot) {
    const auto table =
        heroTable({{{1, "1001"}, {70, "10010"}, {71, "0"}, {78, "10014"}, {79, "10"}, {80, "\"[0,2]\""}}});

    // Slots take two columns each, id then unlock level, from column 70 on: slot 5 is at 78 and
    // 79. Slots outside 1 to 5 answer 0.
    EXPECT_EQ(table.getHeroSkillId(1001, 1), 10010);
    EXPECT_EQ(table.getHeroSkillId(1001, 5), 10014);
    EXPECT_EQ(table.getHeroSkillLockLevel(1001, 5), 10);
    EXPECT_EQ(table.getHeroSkillId(1001, 0), 0);
    EXPECT_EQ(table.getHeroSkillId(1001, 6), 0);
    EXPECT_THAT(table.getRecord(1001)->skillSequence, ElementsAre(0, 2));
}

TEST(HeroTable, ListsHeroesByLabelOwnedOnesFirst) {
    const auto hero = [](const char* id, const char* preShow, const char* label) {
        return std::map<int, std::string>{{1, id}, {98, preShow}, {102, label}, {103, "6100"}};
    };
    // Hero 1004 differs in column 98 and 1011 in its label, so both must stay out of the list for
    // 6203.
    const auto table =
        heroTable({hero("1001", "1", "6203"), hero("1002", "1", "6203"), hero("1003", "1", "6203"),
                   hero("1004", "2", "6203"), hero("1010", "1", "6203"), hero("1011", "1", "6204")});

    std::vector<int> ids;
    for (const auto* each :
         table.getHeroListByBuffId(6203, [](int id) { return id == 1001 || id == 1003; })) {
        ids.push_back(each->id);
    }
    // Within the owned and the unowned group, higher ids come first.
    EXPECT_THAT(ids, ElementsAre(1003, 1001, 1010, 1002));
    EXPECT_THAT(table.getTagListByHeroId(1001), ElementsAre(6203));
    EXPECT_THAT(table.getTagListByHeroId(5), IsEmpty());
    EXPECT_TRUE(table.getNeedShowList().contains(1004));
}

TEST(HeroTable, KnowsTheFragmentThatStandsInForAHero) {
    const auto table = heroTable({{{1, "1"}, {104, "2"}}, {{1, "2"}, {104, "4"}}});
    // The answer hangs on column 104: 2 gives this id, while 4 gives -1, just as an unknown hero
    // does.
    EXPECT_EQ(table.getUniversalFragIdByHeroId(1), 3062473);
    EXPECT_EQ(table.getUniversalFragIdByHeroId(2), -1);
    EXPECT_EQ(table.getUniversalFragIdByHeroId(3), -1);
}

TEST(HeroSkill, StepsUpEveryFiveLevels) {
    qyHeroSkillRecord skill;
    skill.skillBase = 100;
    skill.skillGrowth = 10;
    // The values fit (base + growth * level) * (1 + steps) / 2, where steps is level / 5 rounded
    // up. Level 5 gives 150 * 1 and level 6 gives 160 * 1.5 = 240; level 0 has no step, hence 100
    // * 0.5 = 50.
    const std::vector<std::pair<int, double>> cases = {{0, 50},   {1, 110},  {5, 150},    {6, 240},
                                                       {10, 300}, {11, 420}, {100, 11550}};
    for (const auto& [level, value] : cases) EXPECT_EQ(skill.valueAt(level), value) << level;
}

TEST(HeroSkill, ShowsWhatTheNextLevelGives) {
    qyHeroSkillRecord skill;
    skill.skillBase = 100;
    // Makes level 1 come to 112.5 and level 2 to exactly 125, so a dropped fraction shows in the
    // first only.
    skill.skillGrowth = 12.5;
    skill.descBase.text = "Hits all (three times)";
    skill.descLevel.text = "Adds [%d] damage";

    const auto label = qyHeroSkillTable::getSkillLabel(1, skill);
    EXPECT_THAT(label.description, HasSubstr("0x61E23E"));
    EXPECT_THAT(label.level, HasSubstr("112[")) << "without the fraction and the brackets around it";
    EXPECT_THAT(label.nextLevel, HasSubstr("125["));
    // Level 0 shows the level 1 text as its current level and leaves the next one empty.
    EXPECT_EQ(qyHeroSkillTable::getSkillLabel(0, skill).level, label.level);
    EXPECT_EQ(qyHeroSkillTable::getSkillLabel(0, skill).nextLevel, "");
    // Without parentheses there is nothing to colour, and the text comes back unchanged.
    skill.descBase.text = "Hits all";
    EXPECT_EQ(qyHeroSkillTable::getSkillLabel(1, skill).description, "Hits all");
}

TEST(AvatarTable, FallsBackToAUsableLook) {
    allowWarnings("1 columns where");
    expectWarning("no avatar 7");
    qyAvatarTable table;
    TableLoader(table).loadText("caption\navatarId\n1011,,,,bone,,,,150,,click,skill\n", "avatars");

    // The offset is the cell's 150 plus 7, and the focus sits at half of that sum.
    EXPECT_EQ(table.getRecord(1011)->hudOffsetY(), 157);
    EXPECT_EQ(table.getRecord(1011)->focusOffsetY(), 78.5);
    // Avatar 7 has no row, so 1011 stands in for it, for its sounds as well.
    EXPECT_EQ(table.getRecord(7)->templateId, 1011);
    EXPECT_EQ(table.getAvatarSoundPath(7, EAvatarSoundType::Skill), "skill");
}

TEST(AnimationTable, PrefersALooksOwnTimes) {
    qyAnimationTable table;
    TableLoader(table).loadText("caption,,\navatarId,sequence,duration\n0,skill1,2\n0,die,1\n1001,skill1,3\n",
                                "animations");

    // The look's own row wins, then the row of avatar 0, and 0 is the answer when neither has the
    // sequence.
    EXPECT_EQ(table.getAnimDuration(1001, "skill1"), 3);
    EXPECT_EQ(table.getAnimDuration(1001, "die"), 1);
    EXPECT_EQ(table.getAnimDuration(5, "skill1"), 2);
    EXPECT_EQ(table.getAnimDuration(5, "dodge"), 0);
}

TEST(SkillTable, DescribesALevel) {
    allowWarnings("1 columns where");
    qySkillTable table;
    TableLoader(table).loadText("captions\nid\n7,,Luck,1,,,,,,,0.5,,,,,,Finds gold\n", "skills");

    EXPECT_EQ(table.getRecord(7)->findMoreGold, 0.5);
    EXPECT_EQ(table.getHeroSkillLevelDesc(7, 3).description, "Finds gold");
    // Level 0 reads "not learned" and level 3 "level 3"; at level 10 the level text is empty.
    EXPECT_EQ(table.getHeroSkillLevelDesc(7, 0).level, "未学会");
    EXPECT_EQ(table.getHeroSkillLevelDesc(7, 3).level, "3级");
    EXPECT_THAT(table.getHeroSkillLevelDesc(7, 10).level, IsEmpty());
    EXPECT_THAT(table.getHeroSkillLevelDesc(8, 3).description, IsEmpty());
}

TEST(HeroKnowledgeTable, TellsWhatTheNextLevelAdds) {
    using enum EAttrType;
    qyHeroKnowledgeTable table;
    // Hero 8 has a higher level, upgradeNum and attribute than hero 7, so rows mixed up between
    // ids would change the results below.
    TableLoader(table).loadText(R"(captions,,,,,,,
id,knowledgeLv,gold,item,speedIncrease,needMainLv,upgradeNum,attrIncrease
7,1,100,"[[501,2],[502,3]]",0,10,8,"[[1,10]]"
7,2,200,,0,20,5,"[[2,4],[1,25]]"
8,3,300,,0,30,9,"[[1,99]]"
)",
                                "knowledge");

    EXPECT_THAT(table.getOrEmpty(7, 1).item,
                ElementsAre(Award{ECommonAwardType::Item, 501, 2}, Award{ECommonAwardType::Item, 502, 3}));
    EXPECT_EQ(table.getNeedMainLvLimit(7, 2), 20);
    // The gain is the next level's amount minus this one's: 25 - 10 = 15. An attribute missing at
    // this level counts from 0.
    EXPECT_EQ(table.getAttrById(7, 1, Force), 15);
    EXPECT_EQ(table.getAttrById(7, 1, Intelligence), 4) << "new at the next level";
    EXPECT_EQ(table.getAttrById(7, 2, Force), 0) << "the highest level";
    EXPECT_EQ(table.getMaxLvById(7), 2);
    EXPECT_EQ(table.getMaxExpById(7), 8);
    // An id without rows has a highest level of 1, not 0.
    EXPECT_EQ(table.getMaxLvById(9), 1);
}

}  // namespace
