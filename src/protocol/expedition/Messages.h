/*
 * Names the expedition messages. Bosses and fights go by Index, which the result has in its second
 * list.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Bgz_GetInfo);
MESSAGE(WS_Bgz_GetBossInfo, Index);
MESSAGE(WS_Bgz_GetAward);
MESSAGE(WS_Bgz_FightStart, Index);
SIGNED(WS_Bgz_FightResult, (RandomSeed, Result), (Energy, Index));
MESSAGE(WS_Bgz_GetScoreAward, Score);
MESSAGE(WS_Bgz_Reset);
MESSAGE(WS_Bgz_SaoDang);
