/*
 * Pins the figures that growth, cost and bonus formulas give for fixed inputs, so that a changed
 * formula or table row shows up as a wrong number. Growth, equipment and artifact functions are
 * called directly with hand-made entries, and level progress is asked of the global tables. Where
 * a figure depends on the player, enter first sets one up from JSON and the handler is then
 * reached through g_Self. The boundaries matter as much as the amounts: exact hits, one unit
 * short, and caps on the level.
 */
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyEquipCuilianUpgradeTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "tests/gamecore/player/PlayerFixture.h"

// Every figure here was worked out on paper from the rows of the tables.

namespace {

using testing::ElementsAre;
using enum EAttrType;

class Figures : public PlayerTest {};

// The growth from getHeroGrow goes into heroAttributes, which adds it for each level above the
// first. Guanyu at level 11 has tili 29.568 + 10 x 8.33448 = 112.9128, and his 974.9128 hit points
// less that leave 862, the same as at level 1 (891.568 - 29.568).
TEST_F(Figures, OfHeroesAsTheyGrow) {
    struct Case {
        HeroEntry::Base hero;
        HeroGrowth growth;
        double hp, physicAttack, magicDefend;
    };
    const Case cases[] = {
        // Guanyu grows 3.584, 2.24, 2.464 from 43.008, 26.88, 29.568. As he is born: 1 x 1.2.
        {{.TemplateId = 2002, .Level = 1, .Quality = 1, .Star = 3},
         {4.3008, 2.688, 2.9568},
         891.568,
         155.584,
         46.88},
        // 2.05 x 1.5 x 1.1 = 3.3825, ten times over.
        {{.TemplateId = 2002, .Level = 11, .Quality = 10, .Star = 6, .AwakeLevel = 1},
         {12.12288, 7.5768, 8.33448},
         974.9128,
         481.3864,
         122.648},
        // Caiwenji grows 1.908, 2.862, 2.65 from 22.896, 34.344, 31.8. 1.6 x 1.1 = 1.76, twenty times over.
        {{.TemplateId = 4008, .Level = 21, .Quality = 7, .Star = 2},
         {3.35808, 5.03712, 4.664},
         1053.08,
         315.1952,
         155.0864},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.hero.Level);
        const HeroGrowth growth = getHeroGrow(each.hero, each.hero.Star, each.hero.Quality);
        EXPECT_NEAR(growth.force, each.growth.force, 1e-9);
        EXPECT_NEAR(growth.intelligence, each.growth.intelligence, 1e-9);
        EXPECT_NEAR(growth.tili, each.growth.tili, 1e-9);
        auto attributes =
            heroAttributes(*g_HeroTable.getRecord(each.hero.TemplateId), each.hero.Level, growth);
        EXPECT_NEAR(attributes[HP], each.hp, 1e-9);
        EXPECT_NEAR(attributes[PhysicAttack], each.physicAttack, 1e-9);
        EXPECT_NEAR(attributes[MagicDefend], each.magicDefend, 1e-9);
    }
}

TEST_F(Figures, OfAttributesAsTheServerSendsThem) {
    const auto shown = [](std::string_view hero) {
        return qyHeroHelper::getHeroAttributeTable(readAs<HeroEntry>(json(hero)));
    };
    using Shown = std::map<EAttrType, double>;
    // With 1 in the middle a value is rounded to the nearest whole. Type 6 comes twice, and the
    // later entry wins.
    EXPECT_EQ(shown(R"({"HeroAttr": [[4, 1, 10.5], [5, 1, 10.49], [6, 1, 1], [6, 1, 2]]})"),
              (Shown{{HP, 11}, {PhysicAttack, 10}, {PhysicDefend, 2}}));
    // Values are divided by Factor before they are rounded: 301 / 2 = 150.5 gives 151 and 300.2 /
    // 2 = 150.1 gives 150. With 2 in the middle the same 150.1 goes up to 151.
    EXPECT_EQ(shown(R"({"Factor": 2, "HeroAttr": [[4, 1, 301], [5, 1, 300.2], [6, 2, 300.2]]})"),
              (Shown{{HP, 151}, {PhysicAttack, 150}, {PhysicDefend, 151}}));
}

TEST_F(Figures, OfWhatHeroesCost) {
    using Reached = qyHeroUpgradeTable::Progress;
    const auto& levels = g_HeroUpgradeTable;
    EXPECT_EQ(levels.getLevelExpAfterAddExp(1, 5, 3, 100), (Reached{1, 8, 10}));
    EXPECT_EQ(levels.getLevelExpAfterAddExp(1, 5, 5, 100), (Reached{2, 0, 10}));
    // The result is the level, the experience left and what that level takes. 5 + 20 = 25 pays for
    // two levels at 10 each and leaves 5 of 20 at level 3.
    EXPECT_EQ(levels.getLevelExpAfterAddExp(1, 5, 20, 100), (Reached{3, 5, 20}));
    EXPECT_EQ(levels.getLevelExpAfterAddExp(1, 0, 1000, 2), (Reached{2, 10, 10}))
        << "held at the player's level";
    // At the top the surplus is dropped and the bar stays full, with the experience equal to the
    // requirement.
    EXPECT_EQ(levels.getLevelExpAfterAddExp(119, 0, 1e9, 110), (Reached{120, 1e7, 1e7}));

    // The cost is summed over the steps from the first level to the second. From 1 to 16 there are
    // fifteen: fourteen at 1 point and the last at 2.
    EXPECT_EQ(g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(1001, 1, 16), 14 + 2);
    EXPECT_EQ(g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(1001, 19, 25), 2 + 3 * 3 + 4 + 5);
    EXPECT_EQ(g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(1001, 76, 77), 186);
    const auto awakening = [](int star) {
        std::vector<int> counts;
        for (const Award& cost : awakeCosts({.TemplateId = 1001, .Star = star}))
            counts.push_back(cost.awardCount);
        return counts;
    };
    EXPECT_THAT(awakening(5), ElementsAre(660, 132)) << "of all five stars";
    EXPECT_THAT(awakening(8), ElementsAre(2660, 532));
    EXPECT_THAT(qualityCosts({.TemplateId = 1001, .Quality = 12}), testing::SizeIs(4)) << "with the gold";
    EXPECT_EQ(g_HeroMainAttrUpgradeTable.getMaxlvlCurrLevel(1, 10), 11);
    // 99 + 10 would be 109, but the result stops at 100.
    EXPECT_EQ(g_HeroMainAttrUpgradeTable.getMaxlvlCurrLevel(99, 10), 100);

    enter(R"({"HeroList": [{"HeroBaseInfo": {"TemplateId": 2002, "Star": 4}}]})");
    const auto needs = [](int hero) {
        const auto needed = g_Self->kHeroFragHandler->getHeroComposeNeeds(hero);
        return std::pair<int, int>(needed.needFrag, needed.needGold);
    };
    EXPECT_EQ(needs(2002), std::pair(120, 50000)) << "the fifth star";
    EXPECT_EQ(needs(4008), std::pair(20, 1000)) << "she is born with two";
}

TEST_F(Figures, OfEquipment) {
    // The horse: 400 + 40 hit points and 35 + 3 defence a level; 10 + 5 toughness and 35 + 3 magic defence a
    // refining.
    constexpr int kHorse = 1020201;
    const qyItemRecord& horse = *g_ItemTable.getRecord(kHorse);
    // Hit points count a tenth and the other attributes in full, each at its starting value: 40 +
    // 35 + 10 + 35 = 120.
    EXPECT_DOUBLE_EQ(qyBagEquipHandler::getFvBagEquip(kHorse), 400 * 0.1 + 35 + 10 + 35);
    // Level 11 is ten steps above the first: 400 + 10 x 40 = 800. Refining counts from zero
    // instead, so level 7 below gives 10 + 7 x 5 = 45.
    EXPECT_NEAR(equipMainAttribute(horse, horse.mainAttrList[0], {11, EItemQuality::Purple, 2, 0.2}),
                800 * 3 * 1.3, 1e-9);
    EXPECT_EQ(equipSubAttribute(horse.subAttrList[0], 7), 45);

    const auto worn = readAs<EquipEntry>(json(R"({"TemplateId": 1020201, "Level": 11, "Star": 2,
        "AttrInfo": {"Addition": 0.2, "MAttr": [[4, 1, 3119.2]], "SAttr": [[10, 2, 4.5]]}})"));
    const auto name = getItemPropStr;
    // The text is worked out from the table and the level, not taken from MAttr: 800 x 1.1 = 880
    // and 65 x 1.1 = 71.5, shown as 72.
    EXPECT_EQ(qyBagEquipHandler::getBagEquipMain(worn),
              fmt::format(" {}:880+168 {}:72+14", name(HP), name(PhysicDefend)));
    // This list shows the values the entry carries, rounded up: 3119.2 becomes 3120 and 4.5
    // becomes 5.
    EXPECT_THAT(qyBagEquipHandler::getBagEquipMainList(worn),
                ElementsAre(name(HP) + ": 3120（共鸣+20%）", name(Tough) + ": 5%"));

    using Refined = qyEquipCuilianUpgradeTable::Progress;
    const auto& refining = g_EquipCuilianUpgradeTable;
    // 120 pays for two levels, 100 together, and leaves 20 of the 50 that the third takes.
    EXPECT_EQ(refining.getCanUpgradeLevel(0, 0, 120, EItemQuality::Green, 100), (Refined{2, 20, 50}));
    EXPECT_EQ(refining.getCanUpgradeLevel(3, 100, 20, EItemQuality::Purple, 100), (Refined{4, 0, 120}));
    EXPECT_EQ(refining.getCanUpgradeLevel(0, 0, 9000, EItemQuality::Black, 5), (Refined{5, 800, 800}));
}

// A god's level rises only once the experience passes a bound: 1000 is still level 1 and 1001 is
// level 2, unlike a hero, who rises on reaching it. The player's level 30 ends the climb. The
// pattern for the skill text allows neither a digit nor a point after 1500, so 1500.4 must be
// shown without its fraction.
TEST_F(Figures, OfGods) {
    enter(R"({"BaseInfo": {"Level": 30}, "GodInfo": {"Level": 1, "Power": 1240}})");
    const qyGodHandler& gods = *g_Self->kGodHandler;
    for (const auto& [exp, level] :
         {std::pair{0., 1}, {1000, 1}, {1001, 2}, {3000, 2}, {3001, 3}, {1e12, 30}})
        EXPECT_EQ(gods.getLevelByexp(exp), level) << exp;
    EXPECT_EQ(gods.getGodMaxLevel(false), 110);
    EXPECT_DOUBLE_EQ(gods.getGodPower(2, 2), 1375.5);
    // 1240 x 1.1 x 1.1, and 20 + 2 x 2.
    EXPECT_THAT(gods.getGodSkillDesc(101, 2), testing::ContainsRegex("[^0-9]1500[^0-9.]+24%"));
}

TEST_F(Figures, OfArtifacts) {
    using Artifacts = qyArtiFactHandler;
    const auto& raises = *g_ArtiFactSkillTable.getRecord(1);
    const auto& lowers = *g_ArtiFactSkillTable.getRecord(5);
    // The sign depends on the record, and a space stands in front of it. A set level of 0 gives a
    // bare 0% with neither.
    EXPECT_EQ(Artifacts::getArtiFactLvAttr(15, raises, EItemQuality::Blue, 0), " +0.60%");
    EXPECT_EQ(Artifacts::getArtiFactLvAttr(10, lowers, EItemQuality::Red, 5), " -1.50%");
    EXPECT_EQ(Artifacts::getArtiFactSetLvAttr(3, raises, EItemQuality::Purple), " +9.36%");
    EXPECT_EQ(Artifacts::getArtiFactSetLvAttr(0, raises, EItemQuality::Purple), "0%");
    EXPECT_EQ(Artifacts::getArtiFactPhaseAttr({.Id = 101, .Star = 10}, 3).value, "-0.60%");
}

TEST_F(Figures, OfTechs) {
    const auto run = [this](int playerLevel, int food, int tech, int level) {
        enter(fmt::format(R"({{"BaseInfo": {{"Level": {}}}, "Wealth": {{"Food": {}}}}})", playerLevel, food));
        return g_Self->kTechHandler->getTechMaxUpgradeCost(tech, level);
    };
    using Run = TechRun;
    // 200 four times, then 300.
    EXPECT_EQ(run(20, 1100, 1001, 1), (Run{1100, 6}));
    // One short of 1100 leaves the fifth step, at 300, unpaid: the run ends at level 5 for 4 x 200
    // = 800.
    EXPECT_EQ(run(20, 1099, 1001, 1), (Run{800, 5}));
    // Without the 200 for the first step the result is a default-made Run, the same as for a tech
    // that may not rise.
    EXPECT_EQ(run(20, 199, 1001, 1), Run{});
    EXPECT_EQ(run(20, 999999, 1001, 20), Run{}) << "not beyond the player's level";
    // Scouting opens at 12 and rises every five levels, for 15000 and 60000 at first.
    EXPECT_EQ(run(16, 999999, 3001, 1), Run{});
    // Level 2 opens at 12 + 5 = 17 and level 3 at 22, so a player of 16 gets nothing and one of 22
    // pays 15000 + 60000 = 75000.
    EXPECT_EQ(run(22, 999999, 3001, 1), (Run{75000, 3}));
}

}  // namespace
