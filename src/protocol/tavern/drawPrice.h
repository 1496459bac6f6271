#pragma once
#include "protocol/records/BarInfo.h"
#include "protocol/records/Wealth.h"
#include "tables/common/Award.h"

/// What so many draws from a pool cost, but for the day's free one: tickets as long as they last, then
/// diamonds where the pool takes them.
inline Award drawPrice(const Wealth& wealth, EBarType type, const BarPool& pool, int count) {
    using enum ECommonAwardType;
    const Award ticket{type == EBarType::Friend ? BarCard : BarMoney, 0, count};
    if (type == EBarType::Friend || wealth[ticket.awardType] >= count) return ticket;
    return {Diamond, 0, count == 1 ? pool.OneDiamond : pool.TenDiamond};
}
