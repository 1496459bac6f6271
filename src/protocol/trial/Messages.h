/*
 * Declares the messages of the trials; only the fight's result is SIGNED.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Trial_GetInfo);
MESSAGE(WS_Trial_FightStart, TrialType, Level);
SIGNED(WS_Trial_FightResult, (TrialType, Level, HpPercent, Result, RandomSeed), (Energy));
MESSAGE(WS_Trial_SaoDang, TrialType, Level);
