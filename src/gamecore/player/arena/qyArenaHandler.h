#pragma once

/// The player's standing in the arena.
class qyArenaHandler {
public:
    /// Whether fights are left today.
    bool hasArenaCanFight() const;
};
