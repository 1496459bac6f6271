#pragma once

class Traveller;

/// Agrees where a purchase leads to the store: the desktop's takes no money.
void payInStore(Traveller& player);
/// The same, and closes what a risen VIP level opens when the goods have come.
void payAndSeeVipRise(Traveller& player);
