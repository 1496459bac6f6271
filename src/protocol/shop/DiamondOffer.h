#pragma once
#include "tables/common/CommonSettings.h"

/// What diamonds buy, and for how many.
const CommonSettings::Offer& diamondOffer(EExchangeType type);
