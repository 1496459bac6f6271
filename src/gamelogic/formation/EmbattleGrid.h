#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/formation/EmbattleModes.h"

class HeroFigure;

/// One side's nine slots on the formation screen: the layout's nodes "slot.1" to "slot.9".
class EmbattleGrid {
public:
    EmbattleGrid(Node& grid, ForceType side);

    /// Whoever isn't named leaves.
    void show(const LineUp& lineUp);
    /// The heroes that can be seen, in slot order.
    LineUp shown() const;

    /// Lets the player carry heroes from slot to slot; the one in hand is drawn in the layer.
    using Move = std::function<void(int from, int to)>;
    void allowMoves(Node& dragLayer, Move onMove);

private:
    struct Slot {
        Parts parts;
        /// The room that a hero takes above the ground.
        Node* body;
        HeroFigure* figure;
        Standing hero;
    };
    void redraw();
    bool touch(Slot& slot, const engine::Touch& touch);
    void carry(Slot& slot, const engine::Touch& touch);
    void drop(const Slot& slot, int target);
    /// 0 outside the grid.
    int slotAt(Vec2 world) const;

    std::vector<Slot> slots_;
    HeroFigure* inHand_ = nullptr;
    /// The slot whose hero is in hand, 0 for none.
    int lifted_ = 0;
    Move onMove_;
};
