#pragma once
#include "gamebase/window/Parts.h"

/// What the battle screen tells on request of what both sides have brought along: their bonuses, the steps
/// that their countries reach, and the tower's buffs. The battle goes on beneath; one tip shows at a time.
class CombatTips {
public:
    explicit CombatTips(Parts& screen);

    /// For a new battle.
    void refresh();
    void close();

    void onMyBuffTip();
    void onEnemyBuffTip();
    void onBuffList();

private:
    /// A template of the tips' layout.
    Parts open(std::string_view name);

    Parts& screen_;
};
