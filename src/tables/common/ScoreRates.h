#pragma once
#include "base/data/Described.h"

/// By how much a battle's grade, 1 to 3 stars, multiplies the score for what was won.
struct ScoreRate {
    int result = 0;
    double rate = 1;
};
BOOST_DESCRIBE_STRUCT(ScoreRate, (), (result, rate))

using ScoreRates = std::vector<ScoreRate>;

inline double rateOf(const ScoreRates& rates, int result) {
    const auto found = std::ranges::find(rates, result, &ScoreRate::result);
    return found == rates.end() ? 1 : found->rate;
}
