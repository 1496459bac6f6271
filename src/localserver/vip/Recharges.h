#pragma once
#include "localserver/Role.h"

/// What was recharged on one day, in diamonds. An order counts for the day on which it was accepted.
struct RechargeDay {
    std::int64_t Day = 0;
    std::int64_t Diamonds = 0;
    /// By one purchase alone.
    std::int64_t Greatest = 0;
};
BOOST_DESCRIBE_STRUCT(RechargeDay, (), (Day, Diamonds, Greatest))

/// Steps of `OnDeed` find the recharge itself in these from `Turn::Last` on.
RechargeDay rechargedOn(const Role& role, std::int64_t day);
/// The latest for which there is any; 0 for none.
std::int64_t lastRechargeDay(const Role& role);
/// All that had been recharged by the end of a day.
std::int64_t rechargedBy(const Role& role, std::int64_t day);
