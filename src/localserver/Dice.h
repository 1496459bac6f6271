#pragma once
#include <functional>
#include <random>

#include "localserver/Services.h"

// What luck decides. Tests fix its seed (`TestSwitches`).

using Dice = std::mt19937;

inline Dice diceFor(const Request& request) { return Dice(static_cast<unsigned>(request.test.newSeed())); }

/// The place of one of several, the likelier the greater its weight: a member, a function of the entry, or
/// the name of a member of a `Value`.
template <class Entries, class Weight>
std::size_t placeByWeight(const Entries& entries, Weight weight, Dice& dice) {
    std::vector<double> weights;
    for (const auto& entry : entries) {
        if constexpr (std::invocable<Weight, decltype(entry)>)
            weights.push_back(std::invoke(weight, entry));
        else
            weights.push_back(entry[weight].number());
    }
    return std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(dice);
}

inline std::size_t placeByRate(const std::vector<double>& rates, Dice& dice) {
    return std::discrete_distribution<std::size_t>(rates.begin(), rates.end())(dice);
}

/// One of several. There must be one.
template <class Entries, class Weight>
const auto& drawByWeight(const Entries& entries, Weight weight, Dice& dice) {
    return entries[placeByWeight(entries, weight, dice)];
}
