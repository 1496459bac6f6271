#pragma once
#include <array>
#include <optional>
#include <string_view>

class qyHero;

/// The first of a unit's energy counters that is switched on, as its card draws it.
struct EnergyLook {
    /// A counter that holds more is one icon with a number.
    static constexpr int kPips = 5;

    int count = 0;
    /// 0 when no counter shows.
    int maxCount = 0;
    /// Stands beside one icon, in place of the count.
    std::optional<double> share{};
    /// Names of pictures, pip by pip, and of what flashes over a new one.
    std::array<std::string_view, kPips> pips{};
    std::string_view halo{};
    /// Other counters have a picture for an empty pip.
    bool greysEmptyPips = false;

    static EnergyLook of(const qyHero& hero);
    bool operator==(const EnergyLook&) const = default;
};
