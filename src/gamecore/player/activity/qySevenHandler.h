#pragma once

/// The seven days after a server's opening, of which `ActivityOs` tells.
class qySevenHandler {
public:
    /// The server told only how long the event still lasts.
    void update(double seconds);
    bool getSevenVisible() const;
    double getSevenLessTime() const;
    /// Whether an award waits in any of its sections.
    bool hasSevenGift() const;

    /// The hero in the level award that the player is claiming, 0 for none.
    int lastTemplateId = 0;
};
