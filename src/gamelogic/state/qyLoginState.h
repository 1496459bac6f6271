#pragma once
#include "gamelogic/state/GameState.h"

/// Shows the login screen until the game server lets the player in.
class qyLoginState : public GameState {
public:
    void onEnter() override;
    void onExit() override;
    void onUpdate(double seconds) override;

private:
    double untilKickNotice_ = 0;
};
