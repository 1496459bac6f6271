#pragma once
#include "gamecore/player/newcomer/NewerEvent.h"

/// The events of a new player's first days.
class qyActivityNewerHandler {
public:
    qyActivityNewerHandler();

    /// From the first day on, and from the ninth.
    NewerEvent first, next;

    /// The offer of one of the first event's days.
    bool getNewerDiscountState(int day) const { return first.told()["Discount"].contains(day); }
};
