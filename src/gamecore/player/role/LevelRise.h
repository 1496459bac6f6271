#pragma once

/// The level from which the player has risen since a rise was last celebrated.
struct LevelRise {
    int from = 0;
};
