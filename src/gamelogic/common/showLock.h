#pragma once
#include "gamebase/Ui.h"
#include "gamebase/window/Parts.h"
#include "tables/city/CityEnums.h"

/// A card that leads to a feature: grey, and telling on its `lock` what opens it, for as long as it is
/// closed.
void showLock(Parts card, EFuncType function);

/// Any other way into a feature: for as long as that is closed it is grey and bears a padlock, and a tap
/// tells what opens it.
void onTapWhenOpen(Control& way, EFuncType function, std::function<void()> enter);
/// Only the looks, for tabs and others that refuse by themselves.
void lockWhileClosed(Node& way, EFuncType function);
