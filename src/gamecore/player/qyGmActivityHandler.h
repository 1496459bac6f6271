#pragma once
#include "gamebase/data/Value.h"
#include "gamecore/table/GameEnums.h"

/// The activities that the game's operators run for a while: g_GameData["ActivityGm"].
class qyGmActivityHandler {
public:
    /// Whether the server's time lies between the two, both included. From 0 to 0 is always.
    bool isShowTime(double start, double end) const;
    /// The same for the run of an activity's entry.
    bool isRunning(const Value& entry) const;

    bool getGmActivityDoubleDrop(EActDoubleDropType type) const;
    bool isDiscountBar() const { return isFirstRunning("DiscountBar"); }
    bool isDiscountShop() const { return isFirstRunning("DiscountShop"); }

private:
    bool isFirstRunning(std::string_view kind) const;
};
