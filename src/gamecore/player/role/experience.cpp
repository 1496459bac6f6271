/*
 * Words the player's experience as text and sums up what is missing to a given level.
 */
#include "gamecore/player/role/experience.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/GameData.h"
#include "tables/role/qyPlayerUpgradeTable.h"

std::string experienceText() {
    constexpr int kHighestLevel = 21409;
    const BaseInfo& player = g_GameData.BaseInfo;
    // The top level has no next need to show, so a fixed text replaces the fraction.
    if (player.Level >= MAX_ROLE_LEVEL) return getStringTable(kHighestLevel);
    return amountText(player.Exp) + "/" + amountText(g_PlayerUpgradeTable.getExpNeed(player.Level));
}

double experienceUntil(int level) {
    // At level 3 with 50 held, and needs of 100 and 200 for levels 3 and 4, reaching level 5 takes
    // -50 + 100 + 200 = 250. A level already reached gives 0.
    double missing = -g_GameData.BaseInfo.Exp;
    for (int on = g_GameData.BaseInfo.Level; on < level; ++on) missing += g_PlayerUpgradeTable.getExpNeed(on);
    return std::max(missing, 0.0);
}
