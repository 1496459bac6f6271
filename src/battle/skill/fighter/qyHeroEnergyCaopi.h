#pragma once
#include <algorithm>
#include <array>

#include "battle/BattleDice.h"
#include "battle/qyHeroEnergy.h"

enum class EQizi { None, Black, White };

/// The stones that CaopiSP gathers for his board.
class qyHeroEnergyCaopi final : public HeroCounter {
public:
    /// Filled from the first on.
    std::array<EQizi, maxCount> slots{};

    int getCount() const override {
        return maxCount - static_cast<int>(std::ranges::count(slots, EQizi::None));
    }
    void addHeiqiCount() { add(EQizi::Black); }
    void addBaiqiCount() { add(EQizi::White); }
    /// Throws for the colour even when there is no room.
    void addRandomQizi(BattleDice& dice) { add(dice.isSucceedRate(500) ? EQizi::Black : EQizi::White); }
    void clearCount() { slots = {}; }

    std::string_view pip(int place) const override {
        constexpr std::string_view kStones[] = {"energy_caopiempty", "energy_caopihei", "energy_caopibai"};
        return kStones[static_cast<int>(slots[static_cast<std::size_t>(place)])];
    }
    std::string_view halo() const override { return "energy_caopi_halo"; }

private:
    void add(EQizi stone) {
        if (getCount() < maxCount) slots[static_cast<std::size_t>(getCount())] = stone;
    }
};
