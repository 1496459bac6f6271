#pragma once

/// Whether the player may take the award of a task, a chest or a pack. Servers tell it by these numbers.
enum class ClaimState { NotReached = 0, Waiting = 1, Taken = 2 };

/// The same for awards of which only those taken are noted.
constexpr ClaimState claimState(bool isReached, bool isTaken) {
    if (isTaken) return ClaimState::Taken;
    return isReached ? ClaimState::Waiting : ClaimState::NotReached;
}
