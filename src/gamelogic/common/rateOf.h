/*
 * Makes a list of type, id, count and rate, 12.5 becoming "12.50".
 */
#pragma once
#include "base/data/Value.h"
#include "tables/common/Award.h"

/// A row for `showRateWnd`.
inline Value rateOf(const Award& award, double percent) {
    return Value::list({award.awardType, award.awardId, award.awardCount, fmt::format("{:.2f}", percent)});
}
