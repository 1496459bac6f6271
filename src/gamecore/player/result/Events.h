/*
 * Declares the two balance-over events, one for winning, one for losing.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_BalanceOver_Win);
EVENT(Event_BalanceOver_Lose);
