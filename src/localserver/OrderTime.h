#pragma once
#include "base/data/Value.h"
#include "localserver/ServerTime.h"

/// So long the store may take to tell that an order was paid.
constexpr std::int64_t kDaysForPayment = 7;

/// The moment for which an order counts, whenever it is paid.
struct OrderTime {
    OrderTime(std::int64_t accepted = serverTime(), Value ranThen = {})
        : moment(accepted), activities(std::move(ranThen)) {}
    operator std::int64_t() const { return moment; }

    std::int64_t moment;
    /// The operators' activities that it was accepted for, as they were then (`activitiesOn`). Nothing where
    /// only the moment is known.
    Value activities;
};
