/*
 * Fills one side of the battle screen from a player's record and tells whether a side has anybody
 * behind it.
 */
#include "gamelogic/combat/showCombatPlayer.h"

#include "gamebase/window/Parts.h"
#include "tables/common/qyIconHelper.h"
#include "tables/role/qyHeadBorderTable.h"

// One filled field makes somebody: a record with only Level 1 counts. Null is tested first, so no
// field is read through it.
bool isNobody(const BattleInfo::Player* player) {
    return !player ||
           (player->RoleName.empty() && player->Level == 0 && player->HeadId == 0 && player->FV == 0);
}

void showCombatPlayer(Node& place, const BattleInfo::Player& player, bool hidesLevel) {
    Parts side(place);
    side.setText("lbName", player.RoleName);
    side.setDigits("lbLevel", hidesLevel ? "==" : std::to_string(player.Level));
    // Cut down, not rounded: 1234.9 shows as 1234.
    side.setDigits("lbFightValue", std::floor(player.FV));
    side.setPicture("spriteHead", qyIconHelper::getPlayerHeadIconPath(player.HeadId));
    side.setPicture("spriteBorder", g_HeadBorderTable.getHeadBorderPath(player.HeadBorderId).path);
}
