#pragma once
#include "gamecore/player/activity/gmActivities.h"
#include "protocol/records/GmDraw.h"
#include "tables/common/Award.h"

/// The first of the operators' turntables, or an empty one.
inline GmDraw turntable() { return readAs<GmDraw>(currentGmActivity("LocalTurntable")); }

/// Of 1 turn or of 10.
inline Award turnsPrice(int turns) {
    const GmDraw told = turntable();
    return {ECommonAwardType::GoldenKey, 0, turns == 1 ? told.OnceCost : told.TenCost};
}
