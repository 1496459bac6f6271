#pragma once
#include "localserver/kingroad/KingRoad.h"

/// What was done counts as the tasks end, also where the player hasn't said so.
void payDoneTasks(Role& role);
void beginWeek(Role& role, std::int64_t week);
/// As the client is told of them.
KingRoadInfo::Week weekTaskInfo(const Role& role);
KingRoadInfo::Exchanges weekExchangeInfo(const KingRoad& road);
