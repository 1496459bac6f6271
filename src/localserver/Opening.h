#pragma once
#include "localserver/Role.h"
#include "tables/city/CityEnums.h"

/// From when on players may ask for something.
struct Opening {
    /// As functionUnlock.csv says, to which clients keep too.
    constexpr Opening(EFuncType opened) : feature(opened) {}
    /// With a level of the player.
    constexpr Opening(int from) : level(from) {}
    /// As openings.json says of what players are told of: "ActivityGm.Fund".
    constexpr Opening(std::string_view told) {
        if (told.size() >= std::size(offer)) throw std::length_error("the name of an offer is too long");
        std::ranges::copy(told, offer);
    }
    template <std::size_t Size>
    constexpr Opening(const char (&told)[Size]) : Opening(std::string_view(told)) {}

    bool isReached(const Role& role) const;

    EFuncType feature{};
    int level = 0;
    char offer[40]{};
};

/// What every player may ask for, or what has a rule of its own.
constexpr Opening kAlways{0};
