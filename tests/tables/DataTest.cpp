#include <gmock/gmock.h>

#include "gamecore/table/DataCheck.h"
#include "gamecore/table/qyItemTable.h"

namespace {

class Data : public testing::Test {
protected:
    static void SetUpTestSuite() { faults = checkData(); }
    static inline std::vector<std::string> faults;
};

TEST_F(Data, HasNoBrokenRowAndNoIdThatPointsNowhere) { EXPECT_THAT(faults, testing::IsEmpty()); }

TEST_F(Data, HasItemsForEverythingThatGrows) {
    ASSERT_EQ(g_ItemTable.getHeroLevelUpItems().size(), 5u);
    EXPECT_EQ(g_ItemTable.getHeroLevelUpItems().front()->virtualValue, 100);
    EXPECT_FALSE(g_ItemTable.getGodLevelUpItems().empty());
    EXPECT_FALSE(g_ItemTable.getGodStarUpItems().empty());
    EXPECT_FALSE(g_ItemTable.getGodSkillUpItems().empty());
    EXPECT_TRUE(g_ItemTable.getHeroTupoItems());
}

}  // namespace
