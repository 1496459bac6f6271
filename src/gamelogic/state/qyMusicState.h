#pragma once
#include <string_view>

/// Chooses the background music: windows don't start any themselves.
class qyMusicState {
public:
    /// Every frame; looks around five times a second.
    void update(double seconds);

private:
    double accumTime_ = 0;
};
