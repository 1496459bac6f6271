#pragma once
#include "localserver/Services.h"
#include "localserver/crossserver/Contest.h"
#include "tables/combat/CombatEnums.h"

// What all fights of the contest have in common.

/// So many of about the player's strength. Who wins meets stronger ones.
std::vector<Contest::Opponent> drawOpponents(const Request& request, std::size_t count);
/// One of them as they come to the fight.
Rival rivalOf(const Contest::Opponent& opponent);
/// Whom the next match or fight of a race is against.
Rival nextOpponent(const Request& request);

/// Starts a battle and tells who the opponent is. The terms are what the report must repeat beside them.
Reply startContestFight(const Request& request, const Rival& opponent, MessageId reportedBy,
                        Value terms = Value::record());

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
