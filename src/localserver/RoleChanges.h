#pragma once
#include "protocol/records/GameData.h"

struct Role;

/// Where a role is no longer as it was.
struct ChangedParts {
    std::vector<std::string> game;  ///< their names
    bool notes = false, notebook = false;

    ChangedParts(const Role& before, const Role& after);
    bool empty() const { return game.empty() && !notes && !notebook; }
};

/// Adds to an answer's data what became of the player's belongings: Wealth, and DataChange with what is new,
/// different or gone. A list or a number has no members, and stays as it is.
void tellChanges(const GameData& before, const GameData& after, Value& answer);
