#pragma once
#include "localserver/Role.h"
#include "protocol/ErrorCode.h"
#include "tables/common/Award.h"

/// Why the player can't pay currencies, items and fragments so many times over; nothing when they can.
std::optional<EErrorCode> lackOf(const Role& role, const std::vector<Award>& costs, int times = 1);

/// Takes all of the costs, or nothing and answers why:
///
///     if (const auto lack = payCosts(role, {{ECommonAwardType::Gold, 0, price}})) return *lack;
[[nodiscard]] std::optional<EErrorCode> payCosts(Role& role, const std::vector<Award>& costs, int times = 1);
