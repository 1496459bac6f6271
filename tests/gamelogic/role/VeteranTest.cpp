/*
 * Checks the state in which the AsVeteran fixture hands over the game. After three seconds the
 * city stands uncovered, every record of the unlock table is open, and each hero is strictly below
 * the player's level, so each can still rise.
 */
#include "gamecore/player/city/qyFunHelper.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

TEST_F(AsVeteran, StandsInTheCityWithEveryFeatureOpenAndRoomToGrow) {
    player.rest(3);
    EXPECT_TRUE(g_MainScene->isOnlyMainVisible());
    for (const qyFunctionUnlockRecord& feature : g_FunctionUnlockTable.records())
        EXPECT_FALSE(qyFunHelper::isLockNoTip(feature.id)) << static_cast<int>(feature.id);

    EXPECT_GT(g_GameData.HeroList.size(), 50u);
    for (const HeroEntry& hero : g_GameData.HeroList)
        EXPECT_LT(hero.HeroBaseInfo.Level, g_GameData.BaseInfo.Level);
    EXPECT_FALSE(g_GameData.HeroList.find(2002)->EquipList.empty());
    EXPECT_GT(g_GameData.GodInfo.GodList.size(), 1u);
    EXPECT_GT(g_GameData.GodInfo.Power, 1240);
}

}  // namespace
