#pragma once
#include "gamebase/window/Parts.h"
#include "tables/city/CityEnums.h"

/// A card that leads to a feature: grey, and telling on its `lock` what opens it, for as long as it is
/// closed.
void showLock(Parts card, EFuncType function);
