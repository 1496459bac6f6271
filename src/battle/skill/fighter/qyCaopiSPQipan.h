#pragma once
#include "battle/Battle.h"
#include "battle/skill/fighter/qyHeroEnergyCaopi.h"

/// The board on a side's nine slots, on which CaopiSP plays. Its stones stay for the whole battle. They count
/// from the moment they are set or removed, though they show it later.
class qyCaopiSPQipan {
public:
    /// The stone touches its slot, or leaves it.
    using HitCallback = std::function<void(int slot)>;
    /// It has played its animation; may be empty.
    using EndCallback = std::function<void()>;

    static qyCaopiSPQipan& of(Battle& battle, ForceType side);

    EQizi getQizi(int slot) const { return isFormationSlot(slot) ? slots_[placeOf(slot)] : EQizi::None; }
    int getCount(EQizi colour) const { return static_cast<int>(std::ranges::count(slots_, colour)); }
    bool isFull() const { return getCount(EQizi::None) == 0; }
    bool isEmpty() const { return getCount(EQizi::None) == std::ssize(slots_); }

    /// On any empty slot; nothing on a full board.
    void setRandomPosQizi(EQizi colour, BattleTime delay, HitCallback lands, EndCallback ends);
    /// Nothing for an empty slot.
    void removeQizi(int slot, BattleTime delay, HitCallback lifts, EndCallback ends);

private:
    static std::size_t placeOf(int slot) { return static_cast<std::size_t>(slot - 1); }
    int findEmptyPos();
    void change(int slot, EQizi to, BattleTime delay, std::string_view animation, HitCallback hits);
    /// Dropped when the slot changes before it is due.
    void later(int slot, BattleTime after, std::function<void()> step);
    void show(int slot, std::string_view animation, bool loop) const;

    Battle* battle_ = nullptr;
    ForceType side_{};
    std::array<EQizi, 9> slots_{};
    std::array<int, 9> changes_{};
};
