#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/combat/GlidingBar.h"
#include "gamelogic/combat/TapFinger.h"

/// The player's treasure on the battle screen: its energy, and the button that lets it strike.
class CombatLegendButton {
public:
    explicit CombatLegendButton(Parts& screen);

    void refresh();
    void update();
    void onLegendTouch();
    /// Lets it strike, or says that it lacks the energy.
    bool execBigSkill();
    /// The flash with which it does.
    void showTrigger();

    /// Teaches what a full treasure is for.
    bool showsFinger = false;

private:
    void onDetail();

    Parts& screen_;
    GlidingBar energy_;
    Node& halo_;
    TapFinger finger_;
    bool isFull_ = false;
    /// The battle waits until the player has read what it does.
    bool isReading_ = false;
};
