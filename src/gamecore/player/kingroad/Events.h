#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_UpdateKingRoadAwardInfo);
EVENT(Event_UpdateKingRoadExchangeInfo);
EVENT(Event_UpdateKingRoadGetRankList);
EVENT(Event_UpdateKingRoadWeekTaskInfo);
