#pragma once
#include "protocol/records/OnlineBoxes.h"

// The boxes that open when their time is up.

double secondsLeft(const OnlineBoxes::Slot& slot);
/// What it costs to open it now, in diamonds.
int priceToOpen(const OnlineBoxes::Slot& slot);
/// Boxes open one after the other: this one's own wait hasn't begun.
bool isQueueing(const OnlineBoxes::Slot& slot);
/// The player's VIP level doesn't open it yet.
bool isLocked(const OnlineBoxes::Slot& slot);
/// Whether another box finds a place.
bool hasRoom(const OnlineBoxes& boxes);
