#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/bag/recycle/Pick.h"

/// A place for one pick, on a page or in the bar of a select window. A finger that rests on it brings the
/// tip.
class PickSlot : public Parts {
public:
    explicit PickSlot(Node& slot);
    PickSlot(const PickSlot&) = delete;

    const std::optional<Pick>& pick() const { return pick_; }
    void put(const Pick& pick);
    /// Holds the pick at once, and shows it after a while.
    void popIn(const Pick& pick, double delay);
    /// Gives the pick up; its icon flies to a point of the slot's parent and vanishes there.
    void flyTo(Vec2 target, double seconds);
    void empty();

    /// A touch on the icon that brought no tip.
    std::function<void()> tapped;

private:
    void showFilled(bool filled);
    void showTip();

    Node& icon_;
    Vec2 home_;
    std::optional<Pick> pick_;
    bool showsTip_ = false;
};

/// Those named "slot.1" to "slot.5".
std::vector<std::unique_ptr<PickSlot>> bindPickSlots(Parts& owner);
