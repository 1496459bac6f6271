#pragma once
#include "protocol/records/OnlineBoxes.h"

// The boxes that open when their time is up.

double secondsLeft(const OnlineBoxes::Slot& slot);
/// What it costs to open it now, in diamonds.
int priceToOpen(const OnlineBoxes::Slot& slot);
/// Boxes open one after the other: this one's own wait hasn't begun.
bool isQueueing(const OnlineBoxes::Slot& slot);

/// Does it if the player has the diamonds; else it offers to get more.
void payDiamonds(int price, const std::function<void()>& pay);
/// Tells why not, and leads to where diamonds and VIP levels are sold.
void offerVip(int text);
