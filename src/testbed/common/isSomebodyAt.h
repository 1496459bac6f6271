#pragma once
#include <algorithm>
#include <string_view>

#include "gamebase/Ui.h"

/// Whether a tap there would greet a `Stroller` who walks by, on whom players tap the control of that name.
template <class Stroller>
bool isSomebodyAt(Vec2 place, const Node& street, std::string_view touched) {
    if (!street.isVisible()) return false;
    if (dynamic_cast<const Stroller*>(&street)) return street.find(touched)->containsWorld(place);
    return std::ranges::any_of(street.children(), [&](const NodePtr& child) {
        return isSomebodyAt<Stroller>(place, *child, touched);
    });
}
