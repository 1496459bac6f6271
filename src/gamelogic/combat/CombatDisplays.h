#pragma once
#include "gamebase/Ui.h"

class Parts;

/// What the battle screen tells of how the battle stands: round and wave, goal, time left, who fights whom,
/// and that the player's side is close to its end.
class CombatDisplays {
public:
    explicit CombatDisplays(Parts& screen);

    /// For a new battle.
    void refresh();
    void newRound();
    void update();

private:
    void showGoal(int roundsLeft);
    void refreshRecord();
    void updateCountdown();
    void updateWarning();

    Parts& screen_;
    Label& countdown_;
    bool isWarning_ = false;
    bool hasToldTimeOver_ = false;
};
