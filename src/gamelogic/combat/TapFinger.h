#pragma once
#include "gamebase/window/Parts.h"

/// Points a new player at something on the battle screen as soon as a tap there would strike; until then the
/// battle stands still.
class TapFinger {
public:
    explicit TapFinger(Node& finger);

    void update(bool points);
    bool isShown() const { return finger_.isVisible(); }
    /// The player has understood.
    void followed();

private:
    Node& finger_;
};
