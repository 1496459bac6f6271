/*
 * Reads the campaign tables through their global objects and checks that they agree with each
 * other and how they answer for keys they lack. Such lookups give empty lists, zeros or a default
 * instead of failing, and callers may rely on that.
 */
#include <gmock/gmock.h>

#include "gamecore/table/qyDataConfig.h"
#include "gamecore/table/qyForceSetTable.h"
#include "gamecore/table/qyForceStarAwardTable.h"

namespace {

using enum ELevelType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class CampaignTables : public testing::Test {
protected:
    // Made once for the whole suite, as the tests only read from it.
    static void SetUpTestSuite() { g_DataConfig = std::make_unique<qyDataConfig>(); }
};

TEST_F(CampaignTables, HoldABoxForEveryStarTotalThatTheMapOffers) {
    EXPECT_THAT(g_ForceSetTable.getNeedStarCount(Elite, 2), ElementsAre(3, 6, 9));
    EXPECT_THAT(g_ForceSetTable.getNeedStarCount(Nightmare, 2), ElementsAre(1, 2, 3));
    for (int chapter = 1; chapter <= 36; ++chapter) {
        for (const ELevelType difficulty : {Normal, Elite, Nightmare}) {
            // The star totals come from one table and the awards from another, so a total changed
            // in only one of them shows up here.
            for (const int stars : g_ForceSetTable.getNeedStarCount(difficulty, chapter))
                EXPECT_THAT(g_ForceStarAwardTable.getRecord(difficulty, chapter, stars), SizeIs(3))
                    << chapter;
        }
    }
}

TEST_F(CampaignTables, AnswerNeutrallyForWhatTheyLack) {
    // Chapter 2 has elite boxes at 3, 6 and 9 stars, so 2 finds none.
    EXPECT_THAT(g_ForceStarAwardTable.getRecord(Elite, 2, 2), IsEmpty());
    EXPECT_THAT(g_ForceStarAwardTable.getRecord(ELevelType{}, 1, 2), IsEmpty());
    EXPECT_THAT(g_ForceSetTable.getNeedStarCount(Normal, 99), ElementsAre(0, 0, 0));
    EXPECT_EQ(g_ForceSetTable.getLastLevelId(99), 0);
    // An unknown level falls back to scene 1, not to zero.
    EXPECT_EQ(g_ForceSetTable.getSceneId(990001), 1);
    EXPECT_EQ(g_ForceSetTable.getLoginAndWinTili(10001, ELevelType{}), std::pair(0, 0));
    // The first level has no elite form.
    EXPECT_THAT(g_ForceSetTable.getLevelHeroList(10001, Elite), IsEmpty());
    EXPECT_THAT(g_ForceSetTable.getLevelAwardItems(10001, Elite).drops, IsEmpty());
}

TEST_F(CampaignTables, KeepTheLastPriceForLaterResets) {
    // The price reaches 200 by the fourth reset, and fifty resets still cost the same.
    for (const auto& [resets, price] : {std::pair(0, 20), {4, 200}, {5, 200}, {50, 200}})
        EXPECT_EQ(g_DataConfig->getLevelResetPrice(resets), price);
}

}  // namespace
