#pragma once
#include "gamecore/player/serverNow.h"
#include "tables/common/ClaimState.h"

// What the handlers of activities ask of the server's records. Nothing holds of a number that is absent.

inline bool equals(const Value& value, double number) {
    return !value.isNothing() && value.number() == number;
}
template <class Test>
bool anyRow(const Value& list, Test test) {
    return std::ranges::any_of(list.items(), test);
}
inline bool isWaiting(const Value& state) { return equals(state, static_cast<int>(ClaimState::Waiting)); }

/// Whether a step of a table lies beyond the last one taken and has been reached.
template <class Table, class Record>
bool hasStepBetween(const Table& table, int Record::* step, double taken, double reached) {
    return std::ranges::any_of(table.records(),
                               [&](const Record& row) { return row.*step > taken && row.*step <= reached; });
}
