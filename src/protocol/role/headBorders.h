#pragma once
#include "protocol/records/GameData.h"

/// What the player has done besides, as far as frames around the portrait ask for it.
struct BorderDeeds {
    int friends = 0;
    int towerLayer = 0;
    /// The server's time.
    double now = 0;
};

/// Whether the player has done what a frame asks for. One without a condition asks nothing.
bool isHeadBorderEarned(int borderId, const GameData& player, const BorderDeeds& deeds);
