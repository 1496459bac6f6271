#pragma once
#include "gamecore/player/newcomer/NewerEvent.h"

/// The events of a new player's first days.
class qyActivityNewerHandler {
public:
    qyActivityNewerHandler();

    /// From the first day on, and from the ninth.
    NewerEvent first, next;

    /// Whether the offer of one of the first event's days was bought.
    bool getNewerDiscountState(int day) const { return first.isOfferBought(day); }
};
