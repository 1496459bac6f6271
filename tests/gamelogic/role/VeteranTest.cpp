#include "localserver/campaign/CampaignProgress.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

TEST_F(AsVeteran, StandsInTheCityWithEveryFeatureOpenAndRoomToGrow) {
    player.rest(3);
    EXPECT_TRUE(g_MainScene->isOnlyMainVisible());
    for (const qyFunctionUnlockRecord& feature : g_FunctionUnlockTable.records()) {
        EXPECT_GE(g_GameData.BaseInfo.Level, feature.requireLevel);
        if (feature.requireForce == 0) continue;
        EXPECT_TRUE(isLevelWon(game.role(), g_ForceSetTable.getLastLevelId(feature.requireForce),
                               ELevelType::Normal));
    }
    EXPECT_TRUE(isLevelOpen(game.role(), {25, 250001, ELevelType::Normal}));

    EXPECT_GT(g_GameData.HeroList.size(), 50u);
    for (const HeroEntry& hero : g_GameData.HeroList)
        EXPECT_LT(hero.HeroBaseInfo.Level, g_GameData.BaseInfo.Level);
    EXPECT_FALSE(g_GameData.HeroList.find(2002)->EquipList.empty());
    EXPECT_GT(g_GameData.GodInfo.GodList.size(), 1u);
    EXPECT_GT(g_GameData.GodInfo.Power, 1240);
}

}  // namespace
