#pragma once
#include "tables/common/Award.h"
#include "tables/shop/ShopEnums.h"

// When shops renew their offers, and for what price at once. `time` is the server's, in its own zone.

/// Seconds since the last of the day's renewals, 0 in the very second; nothing for a shop that has none.
std::optional<double> sinceShopRenewal(EShopType shop, double time);
/// Seconds until the next one.
std::optional<double> untilShopRenewal(EShopType shop, double time);

/// After so many purchased renewals today.
Award shopRenewalPrice(EShopType shop, int renewals);
/// How many offers the shop has at a time.
int shopPlaces(EShopType shop);
