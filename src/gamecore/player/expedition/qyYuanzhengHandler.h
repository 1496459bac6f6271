#pragma once

/// The expedition: eight levels against other players' line-ups.
class qyYuanzhengHandler {
public:
    /// Opens the expedition, or tells what unlocks it.
    void openYuanzheng() const;
    /// Whether the city is to remind the player of the expedition.
    bool hasNews() const;
    /// Whether a new run, or the award of the level just won, waits for the player.
    bool isWaiting() const;
    /// Whether an award for the total score waits to be taken.
    bool getJiFenNotify() const;
};
