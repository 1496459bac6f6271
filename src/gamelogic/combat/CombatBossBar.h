#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/combat/GlidingBar.h"

class qyHero;

/// A boss on the battle screen: its hit points as a stack of coloured layers, its morale and its ultimate.
class CombatBossBar {
public:
    explicit CombatBossBar(Parts& screen);

    /// For the wave that has just come in.
    void refreshBossHud();
    /// The display comes back.
    void showUI();
    void updateBossHp();

private:
    void showLayer(int layer);
    void onSkillDetailDown();

    Parts& screen_;
    GlidingBar hp_, mp_;
    const qyHero* bossHero_ = nullptr;
    /// The one that is being emptied; the last is 1.
    int layer_ = 0;
};
