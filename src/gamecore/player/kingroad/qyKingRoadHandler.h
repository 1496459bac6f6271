#pragma once

/// The king road: a season from the 1st of each month at 5 to the 25th at 22 o'clock.
class qyKingRoadHandler {
public:
    bool isKingRoadOpen() const;
    struct Season {
        /// After a season's end this is the next one's.
        double start = 0;
        double end = 0;
    };
    Season getKingRoadStartTmAndEndTm() const;
    int getLevelLimit() const;
    bool hasKingRoadGift() const;

    /// The player has looked at it since the login.
    bool firstKingRoad = false;
};
