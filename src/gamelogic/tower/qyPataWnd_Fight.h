#pragma once
#include "gamelogic/tower/TowerScene.h"
#include "protocol/records/PataInfo.h"

/// A layer with an opponent, who is fought or, where the player has been before, swept past.
class qyPataWnd_Fight {
public:
    qyPataWnd_Fight(Parts& wnd, TowerScene& scene);
    void refresh(const PataInfo& tower);
    /// While a sweep is under way.
    void offerOnlySweep();
    /// Walks up to the opponent and lines up before them.
    void onFight();

private:
    void showOpponent(const BattleInfo::Player& player);

    Parts& wnd_;
    TowerScene& scene_;
    PataInfo tower_;
    bool isWalking_ = false;
};
