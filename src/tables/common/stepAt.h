#pragma once
#include <algorithm>
#include <vector>

/// What one more costs, or brings, after so many: lists of settings go on for ever with their last entry. An
/// empty one asks and gives nothing.
template <class Step>
Step stepAt(const std::vector<Step>& steps, int taken) {
    if (steps.empty()) return Step{};
    return steps[std::min(static_cast<std::size_t>(std::max(taken, 0)), steps.size() - 1)];
}
