#pragma once
#include <optional>

#include "gamelogic/state/GameState.h"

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

    bool bEnterForeFround_ = false;
    /// The first frame after the return to the foreground.
    std::optional<double> wokeAt_;
};
