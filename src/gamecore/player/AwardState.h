#pragma once
#include "base/data/Value.h"

// How the server tells which awards the player may take.

/// The `State` of a task, a chest or a pack.
enum class EAwardState { NotReached = 0, Waiting = 1, Taken = 2 };

inline bool hasWaitingAward(const Value& list) {
    return !list.entryWith("State", static_cast<int>(EAwardState::Waiting)).isNothing();
}

/// Whether a total score has reached a step of a table whose `Score` isn't among those taken.
template <class Table>
bool hasWaitingScoreAward(const Table& steps, const Value& total, const Value& taken) {
    return std::ranges::any_of(steps.records(), [&](const auto& step) {
        return step.score <= total.number() && taken.entryWith("Score", step.score).isNothing();
    });
}
