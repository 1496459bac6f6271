/*
 * Names the battle pass messages; all but WS_ActivityZhanLing_GetData carry a Score.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_ActivityZhanLing_GetData);
MESSAGE(WS_ActivityZhanLing_BarMoney, Score);
MESSAGE(WS_ActivityZhanLing_Gold, Score);
MESSAGE(WS_ActivityZhanLing_HeroUpgrade, Score);
MESSAGE(WS_ActivityZhanLing_HeroXilian, Score);
