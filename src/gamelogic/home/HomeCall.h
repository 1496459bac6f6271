#pragma once
#include <cstdint>

/// A red dot of the home screen. It calls once: who has looked at what is there sees no dot until more has
/// come, or a new day.
class HomeCall {
public:
    /// Once a second, with how many things call; a mere truth where they aren't counted.
    bool isNew(int calls);
    /// The player goes there.
    void look() { known_ = calls_; }

private:
    int calls_ = 0;
    /// Of those, as many as the player has looked at.
    int known_ = 0;
    std::int64_t day_ = 0;
};
