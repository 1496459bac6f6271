#pragma once

/// How far a new player has come.
enum class EProcessTracking {
    FirstRoleNameEnd = 1,
    FirstMainCityIn,
    FirstBarIn,
    FirstBarEnd,
    FirstFormationEnd,
    FirstForceLevelStart,
    FirstForceLevelBeforeEnd,
    FirstForceLevelEnd,
};
