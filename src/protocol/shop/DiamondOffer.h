#pragma once
#include "tables/common/CommonSettings.h"

/// What diamonds buy, and for how many.
const CommonSettings::Offer& diamondOffer(EExchangeType type);
/// Of one. On the tavern's days of half price, what it takes costs half.
int diamondPrice(EExchangeType type, bool isHalfPriceDay);
