#include <gmock/gmock.h>

#include "gamecore/table/DataCheck.h"
#include "gamecore/table/qyDataConfig.h"
#include "gamecore/table/qyItemTable.h"

namespace {

TEST(Data, HasNoBrokenRowAndNoIdThatPointsNowhere) { EXPECT_THAT(checkData(), testing::IsEmpty()); }

TEST(Data, HasItemsForEverythingThatGrows) {
    const qyDataConfig loaded;
    ASSERT_EQ(g_ItemTable.getHeroLevelUpItems().size(), 5u);
    EXPECT_EQ(g_ItemTable.getHeroLevelUpItems().front()->virtualValue, 100);
    EXPECT_FALSE(g_ItemTable.getGodLevelUpItems().empty());
    EXPECT_FALSE(g_ItemTable.getGodStarUpItems().empty());
    EXPECT_FALSE(g_ItemTable.getGodSkillUpItems().empty());
    EXPECT_TRUE(g_ItemTable.getHeroTupoItems());
}

}  // namespace
