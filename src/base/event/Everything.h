#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Everything);  ///< stands for all others: whatever has changed, every window then shows it
