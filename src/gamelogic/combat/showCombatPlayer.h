#pragma once
#include "gamebase/Ui.h"
#include "protocol/records/BattleInfo.h"

/// A side that no player stands behind.
bool isNobody(const BattleInfo::Player* player);

/// Fills the template "player" of the battle screen's layout.
void showCombatPlayer(Node& place, const BattleInfo::Player& player, bool hidesLevel = false);
