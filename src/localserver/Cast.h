#pragma once
#include "protocol/records/BattleInfo.h"
#include "protocol/records/GameData.h"

// The other players: always the same ones (config/localserver/cast.json), from beginners to the highest
// level. Each has a game like the player's own, with base info, heroes and line-up. They never change: what a
// player has done to one of them is a note of that player.

/// The strongest first.
const std::vector<GameData>& cast();
/// Null for anybody else.
const GameData* findInCast(std::int64_t playerId);
/// So many of them, those nearest to the level first.
std::vector<const GameData*> castNear(int level, std::size_t count);
/// The same by fight value: whom the player can beat, but not in their sleep.
std::vector<const GameData*> castLike(const GameData& player, std::size_t count);

/// What lists and battles show of a player, be it of the cast or not.
BattleInfo::Player playerCard(const GameData& game);
