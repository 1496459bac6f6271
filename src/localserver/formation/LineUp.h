#pragma once
#include "localserver/Players.h"
#include "protocol/records/BattleInfo.h"

/// Gives a wave what its player's studied formation and supporters add.
void addLineUpBonuses(BattleInfo::Wave& wave, const GameData& game);

/// Lets up to two others fight on when the player's heroes have fallen. False when the list names anybody who
/// may not help, or one twice.
bool addHelpers(BattleInfo& battle, Players& players, const Value& teamList,
                const std::function<bool(const ToldId& playerId)>& mayHelp);
