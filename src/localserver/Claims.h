#pragma once
#include <optional>

#include "protocol/ErrorCode.h"
#include "tables/common/ClaimState.h"

// Awards that are earned first and taken later, once.

/// Why the award can't be taken; nothing when it waits.
constexpr std::optional<EErrorCode> refusalOf(ClaimState state) {
    if (state == ClaimState::Waiting) return std::nullopt;
    return state == ClaimState::Taken ? EErrorCode::AwardTaken : EErrorCode::TaskNotDone;
}
