#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/formation/EmbattleModes.h"

class HeroFigure;

/// One side's slots on a formation screen: the layout's nodes "slot.1", "slot.2" and so on.
class EmbattleGrid {
public:
    EmbattleGrid(Node& grid, ForceType side, int slots = 9);

    /// Whoever isn't named leaves.
    void show(const LineUp& lineUp);
    /// The same, but the heroes step up one after the other.
    void showOneByOne(const LineUp& lineUp);
    /// Marks the cells of a formation, until `redraw`.
    void showSlotFormationTip(int techId);
    /// Puts down whoever is in hand, and takes all marks off.
    void redraw();
    /// The heroes that can be seen, in slot order.
    LineUp shown() const;
    /// Nobody can be put on a locked slot or taken from it.
    void setLocked(int slot, bool locked) { slots_.at(slot - 1).isLocked = locked; }

    /// What the player does; all but the first may be left out.
    struct Moves {
        std::function<void(int from, int to)> moved;
        std::function<void(int from, Vec2 world)> droppedOutside{};
        std::function<void(int slot)> tapped{};
        std::function<void(int slot)> touchedLock{};
    };
    /// Lets the player carry heroes from slot to slot; the one in hand is drawn in the layer.
    void allowMoves(Node& dragLayer, Moves moves);
    /// Shows a hero in hand, and the slot that it would go to. Slot 0: it comes from elsewhere.
    void carry(const Standing& hero, Vec2 world);
    /// 0 outside the grid and on a locked slot.
    int slotAt(Vec2 world) const;

private:
    struct Slot {
        Parts parts;
        /// The room that a hero takes above the ground.
        Node* body;
        HeroFigure* figure;
        Standing hero;
        bool isLocked = false;
    };
    static void draw(Slot& slot);
    Slot* placeOf(const Standing& hero);
    bool touch(Slot& slot, const engine::Touch& touch);
    void drop(int from, Vec2 world);

    std::vector<Slot> slots_;
    HeroFigure* inHand_ = nullptr;
    /// The slot whose hero is in hand, 0 for none.
    int lifted_ = 0;
    /// The finger has gone too far for a tap.
    bool isDrag_ = false;
    Moves moves_;
};
