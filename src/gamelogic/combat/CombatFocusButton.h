#pragma once
#include "gamebase/window/Parts.h"

/// The battle screen's way to choosing whom to strike first, with the rounds until the next choice.
class CombatFocusButton {
public:
    explicit CombatFocusButton(Parts& screen);

    void refresh();
    void updateFocus();

private:
    Parts& screen_;
    Label& countdown_;
    int shownRounds_ = -1;
};
