#pragma once
#include "gamelogic/state/GameState.h"

class qyBaseWnd;

/// Shows the maker's mark; the login screen follows when it has faded, or at a tap.
class qyLogoState : public GameState {
public:
    void onEnter() override;
    void onExit() override;
    void onUpdate(double seconds) override;

private:
    std::shared_ptr<qyBaseWnd> logo_;
    double secondsLeft_ = 0;
};
