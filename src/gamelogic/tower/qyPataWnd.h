#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/tower/HeldBuffs.h"
#include "gamelogic/tower/TowerScene.h"
#include "gamelogic/tower/qyPataWnd_Award.h"
#include "gamelogic/tower/qyPataWnd_Buff.h"
#include "gamelogic/tower/qyPataWnd_Fight.h"

/// The tower: the layer on which the player stands, what awaits them there, and the way up.
class qyPataWnd : public qyBaseWnd {
public:
    qyPataWnd();
    void refresh();
    void onFight();

private:
    void build() override;
    void onNext();
    void onSweep();
    void climb();
    void beginDay();
    void toastOutcome(int text) const;

    void hideLayer();
    void drawLayer();
    void followSweep() const;
    void showPreview();
    void showFirstClear();

    bool isClimbing_ = false;
    PataInfo tower_;
    TowerScene scene_;
    HeldBuffs heldBuffs_;
    qyPataWnd_Fight fight_;
    qyPataWnd_Buff buff_;
    qyPataWnd_Award award_;
};
