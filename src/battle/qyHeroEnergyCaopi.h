#pragma once
#include <algorithm>
#include <array>

#include "battle/BattleDice.h"

enum class EQizi { None, Black, White };

/// The stones that CaopiSP gathers for his board.
class qyHeroEnergyCaopi {
public:
    static constexpr int maxCount = 5;
    /// Filled from the first on.
    std::array<EQizi, maxCount> slots{};
    /// The battle screen shows it.
    bool visible = false;

    int getCount() const { return maxCount - static_cast<int>(std::ranges::count(slots, EQizi::None)); }
    void addHeiqiCount() { add(EQizi::Black); }
    void addBaiqiCount() { add(EQizi::White); }
    /// Throws for the colour even when there is no room.
    void addRandomQizi(BattleDice& dice) { add(dice.isSucceedRate(500) ? EQizi::Black : EQizi::White); }
    void clearCount() { slots = {}; }

private:
    void add(EQizi stone) {
        if (getCount() < maxCount) slots[static_cast<std::size_t>(getCount())] = stone;
    }
};
