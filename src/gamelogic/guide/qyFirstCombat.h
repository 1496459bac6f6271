#pragma once

/// The scripted battle with which a new player's game begins.
class qyFirstCombat {
public:
    /// While it runs, the battle screen shows the heroes' cards and little else.
    bool isActive() const { return active; }
    bool active = false;
};
inline qyFirstCombat g_FirstCombat;
