#pragma once
#include <optional>

#include "engine/Touch.h"
#include "gamelogic/state/GameState.h"

/// While it lives nothing on the screen moves, and no touch counts.
class Standstill {
public:
    Standstill() { hold(); }
    ~Standstill();
    /// Every frame, for others set the pace too.
    void hold();

private:
    engine::TouchLock touches_{"standstill"};
    double pace_ = 1;
};

/// The player is in the game. It owns all that lives from the game login to the logout.
class qyMainState : public GameState {
public:
    void onEnter() override;
    void onExit() override;
    void onUpdate(double seconds) override;
    void onEnterBackground() override;
    void onEnterForeground() override;

private:
    bool isWakingUp();
    void resetState();

    /// Since the return to the foreground, for as long as the windows rest.
    std::optional<Standstill> standstill_;
    /// The first frame after the return to the foreground.
    std::optional<double> wokeAt_;
};
