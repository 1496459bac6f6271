#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_GrowthGift);
