#pragma once

/// The seven days after a server's opening, of which `ActivityOs` tells.
class qySevenHandler {
public:
    /// The server told only how long the event still lasts.
    void update(double seconds);
    bool getSevenVisible() const;
    double getSevenLessTime() const;
    // Whether an award waits in one of its sections, and in any.
    bool hasSignGift() const;
    bool hasStarGift() const;
    bool hasLevelGift() const;
    bool hasPataGift() const;
    bool hasArenaGift() const;
    bool hasPowerGift() const;
    bool hasChargeGift() const;
    bool hasSevenGift() const;
};
