/*
 * Checks the real design data: first that the general check finds no fault, then rules that it
 * takes several tables together to see. Some tests pin single values, others walk through whole
 * tables and demand that heroes can be obtained, that harder levels are harder and that prices
 * don't fall. The data is checked once before the first test, and the tests then read the global
 * tables without changing them. A failure here may come from an edited table as well as from code.
 */
#include <gmock/gmock.h>

#include <set>

#include "base/text/qyLanguage.h"
#include "tables/bag/qyGetWayItemTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/campaign/CampaignSettings.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceStarAwardTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/common/Currency.h"
#include "tables/common/DataCheck.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/tech/qyTechUpgradeTable.h"
#include "tables/vip/qyVipTable.h"
#include "tables/world/WorldSettings.h"

namespace {

using enum ELevelType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

class Data : public testing::Test {
protected:
    // The faults are kept for the one test that compares them; the other tests have no loading
    // step of their own.
    static void SetUpTestSuite() { faults = checkData(); }
    static inline std::vector<std::string> faults;
};

TEST_F(Data, HasNoBrokenRowAndNoIdThatPointsNowhere) { EXPECT_THAT(faults, testing::IsEmpty()); }

TEST_F(Data, HasItemsForEverythingThatGrows) {
    // Must hold before front() below may be used, hence an assertion that ends the test.
    ASSERT_EQ(g_ItemTable.getHeroLevelUpItems().size(), 5u);
    EXPECT_EQ(g_ItemTable.getHeroLevelUpItems().front()->virtualValue, 100);
    EXPECT_FALSE(g_ItemTable.getGodLevelUpItems().empty());
    EXPECT_FALSE(g_ItemTable.getGodStarUpItems().empty());
    EXPECT_FALSE(g_ItemTable.getGodSkillUpItems().empty());
    EXPECT_TRUE(g_ItemTable.getHeroTupoItems());
}

TEST_F(Data, SaysOfEveryThingMoreThanItsName) {
    for (const Currency& currency : currencies()) {
        // Zero marks a currency without a description, so there is nothing to compare.
        if (currency.description == 0) continue;
        EXPECT_NE(getStringTable(currency.description), getStringTable(currency.name));
    }
    // A description fails if it is empty or only repeats the name.
    for (const qyItemRecord& item : g_ItemTable.records())
        EXPECT_THAT(item.description.text, Not(testing::AnyOf("", item.name.text))) << item.id;
}

TEST_F(Data, KnowsTheLevelThatOpensLegions) { EXPECT_EQ(OPEN_LEGION_LEVEL, 18); }

TEST_F(Data, KnowsTheLowestVipLevelThatMaySweep) {
    EXPECT_EQ(g_VipTable.minlevelSweepOpenlv, 1);
    EXPECT_EQ(g_VipTable.minheroTrialSweepOpenlv, 2);
    EXPECT_EQ(g_VipTable.yuanzhengResetOpenViplv, 11);
    // The record is used on the next line, so the test has to stop here if level 20 is missing.
    ASSERT_TRUE(g_VipTable.getRecord(20));
    EXPECT_EQ(g_VipTable.getRecord(20)->tiliMax, 5000) << "the last column";
}

TEST_F(Data, HasABoxForEveryStarTotalThatTheMapOffers) {
    EXPECT_THAT(g_ForceSetTable.getNeedStarCount(Elite, 2), ElementsAre(3, 6, 9));
    EXPECT_THAT(g_ForceSetTable.getNeedStarCount(Nightmare, 2), ElementsAre(1, 2, 3));
    for (int chapter = 1; chapter <= 36; ++chapter) {
        for (const ELevelType difficulty : {Normal, Elite, Nightmare}) {
            // The totals and the awards come from different tables; each total needs a box with
            // exactly three awards.
            for (const int stars : g_ForceSetTable.getNeedStarCount(difficulty, chapter))
                EXPECT_THAT(g_ForceStarAwardTable.getRecord(difficulty, chapter, stars), SizeIs(3))
                    << chapter;
        }
    }
}

TEST_F(Data, FieldsEveryTroopAndEachBossOnceInAChapter) {
    std::set<int> fielded;
    std::map<int, std::vector<int>> bosses;
    for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
        // Only the line-up at normal difficulty counts, for the troops and the bosses alike.
        for (const qyForceEnemy& enemy : g_ForceSetTable.getLevelHeroList(level.id, Normal)) {
            fielded.insert(enemy.templateId);
            if (enemy.boss) bosses[level.forceId].push_back(enemy.templateId);
        }
    }
    // Each troop has an elite form whose id is higher by 100: for troop 1, both 1 and 101 must
    // appear somewhere.
    constexpr int kTroops = 25, kElite = 100;
    for (int troop = 1; troop <= kTroops; ++troop)
        EXPECT_TRUE(fielded.contains(troop) && fielded.contains(troop + kElite)) << troop;
    // The set drops repeats, so this counts different bosses: three in an even chapter and two in
    // an odd one.
    for (const auto& [chapter, led] : bosses)
        EXPECT_EQ(std::set(led.begin(), led.end()).size(), chapter % 2 == 0 ? 3u : 2u) << chapter;
}

TEST_F(Data, AsksForMoreStrengthWithEachDifficultyOfALevel) {
    for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
        for (const ELevelType harder : {Elite, Nightmare}) {
            // A level lacks the forms above its own type. Its list of enemies would be empty
            // there, and front() below needs at least one.
            if (level.levelType < harder) continue;
            const auto strength = [&](ELevelType difficulty) {
                // The first enemy stands for the whole line-up.
                const qyForceEnemy leader = g_ForceSetTable.getLevelHeroList(level.id, difficulty).front();
                return std::pair(leader.level, leader.difficult);
            };
            // Steps down by one difficulty, from Nightmare to Elite or from Elite to Normal. This
            // needs the enumerators to have consecutive values in that order.
            const auto [easyLevel, easy] = strength(static_cast<ELevelType>(static_cast<int>(harder) - 1));
            const auto [hardLevel, hard] = strength(harder);
            // Both values must rise strictly; an equal level or an equal difficulty fails.
            EXPECT_GT(hardLevel, easyLevel) << level.id;
            EXPECT_GT(hard, easy) << level.id;
        }
    }
}

TEST_F(Data, AnswersNeutrallyForWhatTheCampaignLacks) {
    EXPECT_THAT(g_ForceStarAwardTable.getRecord(Elite, 2, 2), IsEmpty());
    // A zero difficulty is none of the three and finds nothing.
    EXPECT_THAT(g_ForceStarAwardTable.getRecord(ELevelType{}, 1, 2), IsEmpty());
    EXPECT_THAT(g_ForceSetTable.getNeedStarCount(Normal, 99), ElementsAre(0, 0, 0));
    EXPECT_EQ(g_ForceSetTable.getLastLevelId(99), 0);
    // Unlike the lookups above, this one answers with scene 1 for an unknown level.
    EXPECT_EQ(g_ForceSetTable.getSceneId(990001), 1);
    EXPECT_EQ(g_ForceSetTable.getLoginAndWinTili(10001, ELevelType{}), std::pair(0, 0));
    // The first level has no elite form.
    EXPECT_THAT(g_ForceSetTable.getLevelHeroList(10001, Elite), IsEmpty());
    EXPECT_THAT(g_ForceSetTable.getLevelAwardItems(10001, Elite).drops, IsEmpty());
}

TEST_F(Data, TranslatesItsSettings) {
    // The table keeps the key of the text, while the settings built from it hold the text itself.
    // The key ends in 2 because it counts from one, and at(1) is that same second entry.
    EXPECT_EQ(kWorldBaseTable.special.list.at(1).desc, "worldBase.special.list.desc.2");
    EXPECT_EQ(m_kWorldBaseCfg.special.list.at(1).desc, "一名江湖豪客邀您划拳，赢了有赏！");
    EXPECT_EQ(m_kWorldBossCfg.buffList.at(0).desc, "攻击+10%");
}

TEST_F(Data, LeadsToNormalDropsOnlyThroughGeneralLevels) {
    std::vector<std::pair<int, int>> firstChapter;
    for (const qyItemWay& way : g_GetWayItemTable.getWays(2020301)) {
        // Chapter 1 alone keeps the expected list short. Pairs hold the level and its difficulty,
        // so (10006, 3) is the nightmare form of level 10006.
        if (way.forceId == 1) firstChapter.emplace_back(way.levelId, way.levelType);
    }
    // Every level of the chapter drops it.
    EXPECT_THAT(firstChapter, ElementsAre(std::pair(10003, 1), std::pair(10003, 2), std::pair(10006, 1),
                                          std::pair(10006, 2), std::pair(10006, 3)));
}

TEST_F(Data, HasAWayToEveryHero) {
    for (const qyHeroRecord& unit : g_HeroTable.records()) {
        // Only ids from 1001 to 4999 count as heroes here; other units in the table pass without a
        // way.
        const bool isHero = unit.id > 1000 && unit.id < 5000;
        EXPECT_TRUE(!isHero || !g_GetWayItemTable.getWays(unit.id).empty()) << unit.id;
    }
}

TEST_F(Data, HasAWayToEveryPieceThatAFateAsksFor) {
    int pieces = 0;
    for (const qyItemRecord& item : g_ItemTable.records()) {
        // Looks only at pieces that some fate asks for, as others may do without a way.
        if (!g_FateTable.isFateEquip(item.id)) continue;
        ++pieces;
        EXPECT_FALSE(g_GetWayItemTable.getWays(item.id).empty()) << item.id;
    }
    // Without this the test would also pass if no item counted as a piece for a fate.
    EXPECT_GT(pieces, 100);
}

TEST_F(Data, AsksInAFateOnlyForPiecesThatTheHeroCanWear) {
    for (const qyFateRecord& fate : g_FateTable.records()) {
        const EHeroType type = g_HeroTable.getOrEmpty(fate.templateId).heroType;
        for (const int id : fate.fateCondition) {
            const qyItemRecord* piece = g_ItemTable.getRecord(id);
            // A condition may also name something that is no item; such ids have no record and are
            // passed over.
            if (piece) EXPECT_THAT(piece->heroTypeList, testing::Contains(type)) << fate.id;
        }
    }
}

TEST_F(Data, NeverMakesAHigherTechLevelCheaper) {
    for (int level = 1; level < 500; ++level) {
        // Neighbours are compared up to 499 with 500. An equal price is allowed, a lower one
        // isn't.
        EXPECT_LE(g_TechUpgradeTable.getTechUpgradeCost(1001, level),
                  g_TechUpgradeTable.getTechUpgradeCost(1001, level + 1))
            << level;
    }
}

TEST_F(Data, KeepsTheLastPriceForLaterResets) {
    // The list of prices ends at 200, and any count past its end, such as 50, gets that last
    // price.
    for (const auto& [resets, price] : {std::pair(0, 20), {4, 200}, {5, 200}, {50, 200}})
        EXPECT_EQ(kForceBaseTable.resetPrice(resets), price);
}

}  // namespace
