#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"
#include "localserver/ServerTime.h"

/// The clock was wrong while the player was here, and has been set back since: what they did by then was
/// noted for days that are still to come. Whoever closes something for a while says how long that lasts at
/// most:
///
///     const OnSetBack rested{[](Role& role) { endPause(kDispute.of(role).AttackNextTm, kBetweenAttacks); }};
using OnSetBack = Hook<struct SetBackMoment, Role&>;

/// A moment further off than its pause counts as past.
inline void endPause(std::int64_t& until, std::int64_t pause) {
    if (until > serverTime() + pause) until = serverTime();
}
