#pragma once
#include "gamebase/window/RowList.h"
#include "tables/common/Award.h"

/// Something that the points of an event can be exchanged for.
struct ScoreOffer {
    Award award;
    int price = 0;
    /// How often at all, 0 for any number, and how often it was done.
    int limit = 0, made = 0;
    /// What the player has.
    int points = 0;
    /// Why not yet; empty once the exchange is open.
    std::string lock;
    std::function<bool()> isWaiting;
    /// Whether the player wants to be told that it waits.
    bool isReminded = true;
    std::function<void(bool reminded)> remind;
    /// Lets the player choose how often.
    std::function<void(int most)> choose;
};

/// Shows it on a row like "offer" of common/award_track.
void showScoreOffer(Row& row, const ScoreOffer& offer);
