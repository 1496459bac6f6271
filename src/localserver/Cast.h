#pragma once
#include "protocol/records/BattleInfo.h"
#include "protocol/records/GameData.h"

// The other players: always the same ones (config/localserver/cast.json), from beginners to the highest
// level. Each has a game like the player's own, with base info, heroes and line-up. These never change: what
// a player has done to one of them is a note of that player, and what they do themselves follows from the
// clock.

/// Those of the player's own server, the strongest first.
const std::vector<GameData>& cast();
/// Those of the other servers, whom players meet only where servers meet: in contests and raids.
const std::vector<GameData>& castAbroad();
/// Null for anybody else.
const GameData* findInCast(const ToldId& playerId);
/// So many of them, those nearest to the level first.
std::vector<const GameData*> castNear(int level, std::size_t count);
/// The same by fight value.
std::vector<const GameData*> castLike(double fightValue, std::size_t count,
                                      const std::vector<GameData>& among = cast());
/// Those whom the player can beat, but not in their sleep.
std::vector<const GameData*> castLike(const GameData& player, std::size_t count);

/// The level at which others are usually as strong as this player: the higher, the more it has trained.
int levelLike(const GameData& player);
int levelLike(double fightValue);

/// When one of the cast does what they do so many times a day, after `from` and up to `to`: at hours of their
/// own, the same whoever asks. So they live on by themselves, and only `from` needs to be remembered.
std::vector<std::int64_t> momentsOf(const GameData& other, double timesADay, std::int64_t from,
                                    std::int64_t to);
/// How many moments these are.
int timesDone(const GameData& other, double timesADay, std::int64_t from, std::int64_t to);

/// What lists and battles show of a player, be it of the cast or not.
BattleInfo::Player playerCard(const GameData& game);
