#pragma once
#include "localserver/Role.h"
#include "protocol/records/BattleInfo.h"

/// Gives a wave the buffs in force in the rooms of its player's temple.
void addTempleBuffs(BattleInfo::Wave& wave, const GameData& game);
