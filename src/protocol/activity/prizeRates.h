#pragma once
#include <array>
#include <string_view>

/// What each place of a ring of prizes wins in a hundred draws. Clients tell it, so servers draw by it.
using PrizeRates = std::array<double, 14>;
inline constexpr PrizeRates kPrivilegeRates{1.08, 8.24, 4.12, 8.24, 4.12, 8.24, 8.24,
                                            8.24, 8.24, 8.24, 8.24, 8.24, 8.24, 8.24};
inline constexpr PrizeRates kTreasureRates{1.07, 1.52, 15.22, 1.52,  15.22, 3.81, 15.22,
                                           3.81, 3.81, 7.61,  15.22, 7.61,  7.61, 0.76};

/// By the kind of activity. Null where all prizes are alike.
constexpr const PrizeRates* prizeRates(std::string_view kind) {
    if (kind == "PrivilegeDraw") return &kPrivilegeRates;
    return kind == "RobTreasure" ? &kTreasureRates : nullptr;
}
