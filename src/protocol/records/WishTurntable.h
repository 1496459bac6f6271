#pragma once
#include "protocol/records/ArtifactWheel.h"

/// The wish turntable as it stands today: ActivityAct.WishTurntable.
struct WishTurntable {
    using Slot = ArtifactWheel::Slot;

    int RunCount = 0;
    int RunMax = 0;
    /// Of the next run and the next refresh: 0 is free, anything else is one ticket.
    int RunCost = 1;
    int RefreshCount = 0;
    int RefreshMax = 0;
    int RefreshCost = 0;
    std::vector<Slot> SlotList;

    int runsLeft() const { return RunMax - RunCount; }
    int refreshesLeft() const { return RefreshMax - RefreshCount; }
};
BOOST_DESCRIBE_STRUCT(WishTurntable, (),
                      (RunCount, RunMax, RunCost, RefreshCount, RefreshMax, RefreshCost, SlotList))
