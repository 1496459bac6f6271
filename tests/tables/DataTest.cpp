#include <gmock/gmock.h>

#include "gamecore/table/DataCheck.h"
#include "gamecore/table/qyItemTable.h"
#include "gamecore/table/qyVipTable.h"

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

TEST_F(Data, KnowsTheLowestVipLevelThatMaySweep) {
    EXPECT_EQ(g_VipTable.minlevelSweepOpenlv, 1);
    EXPECT_EQ(g_VipTable.minheroTrialSweepOpenlv, 2);
    EXPECT_EQ(g_VipTable.yuanzhengResetOpenViplv, 11);
    ASSERT_TRUE(g_VipTable.getRecord(20));
    EXPECT_EQ(g_VipTable.getRecord(20)->tiliMax, 5000) << "the last column";
}

}  // namespace
