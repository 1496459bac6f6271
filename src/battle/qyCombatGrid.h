#pragma once
#include "battle/qyCombatDefine.h"

// Each side stands on a grid of three by three slots:
//
//          front  middle  back
//     row 1    1       4     7
//     row 2    2       5     8
//     row 3    3       6     9

constexpr bool isFormationSlot(int slot) { return slot >= 1 && slot <= 9; }
/// 0 for what is no slot.
constexpr int getTargetFormationRow(int slot) { return isFormationSlot(slot) ? (slot - 1) % 3 + 1 : 0; }
constexpr int getTargetFormationColumn(int slot) { return isFormationSlot(slot) ? (slot - 1) / 3 + 1 : 0; }

/// Above, below, before or behind.
constexpr bool areNeighbours(int slot, int other) {
    const int apart = slot > other ? slot - other : other - slot;
    return (apart == 1 && getTargetFormationColumn(slot) == getTargetFormationColumn(other)) ||
           (apart == 3 && getTargetFormationRow(slot) == getTargetFormationRow(other));
}

/// A place on the battle screen of 1480 by 720 points, y upwards.
struct CombatPos {
    double x = 0;
    double y = 0;
    bool operator==(const CombatPos&) const = default;
};

/// The middle of the screen.
constexpr CombatPos kCombatCenter{740, 360};

namespace combatgrid {
constexpr double kWidth = 314;
constexpr double kUnitWidth = 68;
constexpr std::array<double, 3> kRowY{368, 277, 186};
constexpr std::array<double, 3> kLeftEdge{329, 301, 276};
constexpr std::array<double, 3> kRightEdge{830, 868, 893};
}  // namespace combatgrid

/// That many points further towards the enemy.
constexpr CombatPos ahead(ForceType side, CombatPos from, double points) {
    return {from.x + (side == ForceType::Left ? points : -points), from.y};
}

constexpr CombatPos getCombatHeroPos(ForceType side, int slot) {
    using namespace combatgrid;
    if (!isFormationSlot(slot)) return {};
    const std::size_t row = static_cast<std::size_t>(getTargetFormationRow(slot) - 1);
    const int column = getTargetFormationColumn(slot);
    const bool left = side == ForceType::Left;
    const double edge = left ? kLeftEdge[row] : kRightEdge[row];
    const std::array<double, 3> across{kUnitWidth / 2, kWidth / 2, kWidth - kUnitWidth / 2};
    return {edge + across[static_cast<std::size_t>(left ? 3 - column : column - 1)], kRowY[row]};
}

/// How far a unit stands forward of its slot when it steps up.
constexpr double getCombatGridOffset() { return combatgrid::kWidth / 2 - combatgrid::kUnitWidth / 2; }

/// The drawing order just above the units of the row at that height.
constexpr int getLineZOrder(double y) {
    return y >= combatgrid::kRowY[0] ? 4 : y >= combatgrid::kRowY[1] ? 14 : 24;
}

/// The middle of the column that holds the slot.
constexpr CombatPos getFormationRowCenterPos(ForceType side, int slot) {
    const int column = getTargetFormationColumn(slot);
    return column ? getCombatHeroPos(side, column * 3 - 1) : CombatPos{};
}

constexpr CombatPos getFormationCenterFrontPos(ForceType side, double offset = 80) {
    return ahead(side, getCombatHeroPos(side, 2), offset);
}

constexpr CombatPos getFormationRowFrontPos(ForceType side, int slot, double offset = 100) {
    return ahead(side, getCombatHeroPos(side, getTargetFormationRow(slot)), offset);
}
