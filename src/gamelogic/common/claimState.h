#pragma once
#include "gamebase/widget/ClaimState.h"
#include "gamecore/player/AwardState.h"

/// How a button shows what the server says of an award.
inline ClaimState claimState(EAwardState state) {
    if (state == EAwardState::Taken) return ClaimState::Done;
    return state == EAwardState::Waiting ? ClaimState::Ready : ClaimState::NotYet;
}

/// The same for awards that the server keeps as a list of those taken.
inline ClaimState claimState(bool isReached, bool isTaken) {
    if (isTaken) return ClaimState::Done;
    return isReached ? ClaimState::Ready : ClaimState::NotYet;
}
