#pragma once
#include "localserver/Services.h"
#include "tables/combat/CombatEnums.h"

struct Contest;

// What all fights of the contest have in common.

/// Somebody of the player's strength, or so many of them.
const GameData& drawOpponent(const Request& request);
std::vector<ToldId> drawOpponents(const Request& request, std::size_t count);

/// Starts a battle and tells who the opponent is. The terms are what the report must repeat beside them.
Reply startContestFight(const Request& request, const GameData& opponent, MessageId reportedBy,
                        Value terms = Value::record(), int ladderRank = 0);

/// A battle that is over, counted, recorded and paid for.
struct ContestFight {
    const GameData& opponent;
    Value terms;
    bool isWon;
    /// How many of the fights until the next refresh it was: 0 for one that began before the last.
    int fightsToday;
    /// Its result and awards: the beginning of the answer.
    Value answer;
};
/// Nothing when the request reports another battle than the one awaited.
std::optional<ContestFight> endContestFight(const Request& request, EBattleType kind);
