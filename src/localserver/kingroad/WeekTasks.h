#pragma once
#include "localserver/kingroad/KingRoad.h"

void beginWeek(Role& role, std::int64_t week);
/// As the client is told of them.
Value weekTaskInfo(const Role& role);
Value weekExchangeInfo(const KingRoad& road);
