#pragma once
#include "gamelogic/state/GameState.h"

/// Shows the login screen until the game server lets the player in.
class qyLoginState : public GameState {
public:
    void onEnter() override;
    void onExit() override;
    void onUpdate(double seconds) override;

private:
    void loadCity();

    double untilKickNotice_ = 0;
    std::vector<std::string> cityPictures_;  ///< still to load
};
