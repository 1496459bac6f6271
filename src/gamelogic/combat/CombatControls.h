#pragma once

class Parts;

/// The battle screen's buttons for auto-battle, speed and fast result: who may use them, how they look, and
/// what the device remembers of them.
class CombatControls {
public:
    explicit CombatControls(Parts& screen);
    /// Whether the player is far enough for auto-battle.
    static bool isAutoOpen();

    /// For a new battle: the player's choices hold again.
    void refresh();

private:
    void onAuto();
    void onSpeed();
    void onBreak();
    void applySpeed();
    void updateLooks();

    Parts& screen_;
    double lastSpeed_;
};
