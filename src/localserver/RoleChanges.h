#pragma once
#include "protocol/records/GameData.h"

/// Adds to an answer's data what became of the player's belongings: Wealth, and DataChange with what is new,
/// different or gone.
void tellChanges(const GameData& before, const GameData& after, Value& answer);
