#pragma once
#include "localserver/Services.h"
#include "localserver/combat/Rival.h"
#include "protocol/records/BattleInfo.h"

// Every battle goes the same way: the server sends both sides and a seed, the client fights and reports.

/// A hero on a cell of the grid, 1 to 9.
BattleInfo::Hero fighter(const HeroEntry& hero, int slot, bool isBoss = false);
/// The line-up of the player or of one of the cast, with its battle treasure.
BattleInfo::Wave waveOf(const GameData& game);
/// The same as screens show it before the battle: their `HeroList`.
std::vector<BattleInfo::HeroBase> shownLineUp(const GameData& game);

/// The player's line-up against a wave. A feature may add to it before it starts: buffs, waves, rounds.
BattleInfo battleAgainst(const Role& role, BattleInfo::Wave enemies);
BattleInfo battleAgainst(const Role& role, const Rival& rival);

/// Seeds and signs the battle, and from now on awaits its result, and no other, in the request `reportedBy`.
/// Answers the terms, a record of what the battle is about, with the `BattleInfo` added; refuses a player
/// without fighters.
Reply startBattle(const Request& request, BattleInfo battle, MessageId reportedBy, Value terms);

/// The battle that the request reports, which is over with that. Nothing when it isn't the one awaited, or
/// differs from it in the seed or in a term that it repeats: refuse that as `WrongBattleResult`. A result
/// that is sent again never gets this far; the game server repeats its answer.
std::optional<Fight> endBattle(const Request& request);
/// One that was left and can't be reported any more, as its place is passed another way. Battles of other
/// features stay.
void forgetBattle(Role& role, MessageId reportedBy);
/// One of the cast as they came to that battle.
Rival rivalIn(const Fight& fight, const GameData& other);
/// How many of today's fights it was: 1, or 0 for one that began before midnight.
int countsToday(const Fight& fight);
