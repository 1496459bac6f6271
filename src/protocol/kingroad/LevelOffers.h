#pragma once
#include "protocol/ErrorCode.h"
#include "protocol/records/KingRoadInfo.h"

/// Why levels of the king road can't be bought so many times.
std::optional<EErrorCode> refusalOf(const KingRoadInfo::Awards& road, int index, int times);
