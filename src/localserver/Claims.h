#pragma once
#include <optional>

#include "protocol/ErrorCode.h"
#include "protocol/records/EAwardState.h"

// Awards that are earned first and taken later, once.

constexpr EAwardState awardState(bool isReached, bool isTaken) {
    if (isTaken) return EAwardState::Taken;
    return isReached ? EAwardState::Waiting : EAwardState::NotReached;
}

/// Why the award can't be taken; nothing when it waits.
constexpr std::optional<EErrorCode> refusalOf(EAwardState state) {
    if (state == EAwardState::Waiting) return std::nullopt;
    return state == EAwardState::Taken ? EErrorCode::AwardTaken : EErrorCode::TaskNotDone;
}
