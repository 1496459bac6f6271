#pragma once
#include "battle/qyCombatDefine.h"
#include "gamebase/window/Parts.h"

class qyHero;

/// A combo on the battle screen: the ring that closes around its target, how well it was tapped, and the
/// count of its blows. The rules time and grade the tap.
class CombatCombo {
public:
    explicit CombatCombo(Parts& screen);

    /// For a new battle.
    void refresh();
    void updateQte();

    // What the rules tell.
    void showQteFx(const qyHero& target, double seconds);
    void showEval(EQTEEval grade);
    void hitShowCombo(int blows);

private:
    Parts& screen_;
    Node& ring_;
    Node& count_;
    bool isCountLeaving_ = false;
};
