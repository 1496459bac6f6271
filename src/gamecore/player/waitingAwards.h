#pragma once
#include <algorithm>
#include <optional>

#include "base/data/entryWith.h"
#include "protocol/records/ScoreStep.h"
#include "tables/common/ClaimState.h"

// How the server tells which awards the player may take.

/// Where the first row of a list of records stands whose award waits.
template <class Row>
std::optional<int> firstWaiting(const std::vector<Row>& rows) {
    const auto found = std::ranges::find(rows, ClaimState::Waiting, &Row::State);
    return found == rows.end() ? std::nullopt : std::optional(static_cast<int>(found - rows.begin()));
}
template <class Row>
bool hasWaitingAward(const std::vector<Row>& rows) {
    return firstWaiting(rows).has_value();
}

/// The list as players want to see it: what waits for them, what is still to do, what they have had.
template <class Row>
std::vector<Row> waitingFirst(std::vector<Row> rows) {
    std::ranges::stable_sort(rows, {}, [](const Row& row) {
        return row.State == ClaimState::Waiting ? 0 : row.State == ClaimState::Taken ? 2 : 1;
    });
    return rows;
}

/// Whether a total score has reached a step of a table that isn't among those taken.
template <class Table>
bool hasWaitingScoreAward(const Table& steps, int total, const std::vector<ScoreStep>& taken) {
    return std::ranges::any_of(steps.records(), [&](const auto& step) {
        return step.score <= total && !entryWith(taken, &ScoreStep::Score, step.score);
    });
}

/// The place of a step among pages of ten, both counted from 1. The tenth of a page has place 0.
struct StepPlace {
    static constexpr int kStepsAPage = 10;
    int page = 1;
    int index = 1;
};

/// Of the first step that isn't taken, be it reached or not; the very first when all are.
template <class Table>
StepPlace firstUntakenStep(const Table& steps, const std::vector<ScoreStep>& taken) {
    int number = 0;
    for (const auto& step : steps.records()) {
        ++number;
        if (!entryWith(taken, &ScoreStep::Score, step.score))
            return {(number + StepPlace::kStepsAPage - 1) / StepPlace::kStepsAPage,
                    number % StepPlace::kStepsAPage};
    }
    return {};
}
