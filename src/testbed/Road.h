#pragma once
#include <span>
#include <string_view>

class Traveller;

/// A place on a new player's way from the icon to the first victory.
struct Station {
    std::string_view name;
    /// From the station before. Throws `Lost` where it can't go on; who is lost may try again.
    void (*reach)(Traveller& player);
};

/// In their order.
std::span<const Station> road();
/// To each of these stations in turn.
void travel(Traveller& player, std::initializer_list<std::string_view> stations);
