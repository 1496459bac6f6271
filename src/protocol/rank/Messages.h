/*
 * Names the messages of the rankings, the server opening's activity and the office award, with
 * their fields.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Rank_GetData, RankType);
MESSAGE(WS_Rank_Arena, refreshOnly);
MESSAGE(WS_Rank_Comm, RankType);
MESSAGE(WS_Rank_Legion);
MESSAGE(WS_Rank_Hero);
MESSAGE(WS_ActivityOpenSer_GetData);
MESSAGE(WS_ActivityOpenSer_GetRank, RankType);
ANSWER(WS_ActivityOpenSer_GetLegionRank);
MESSAGE(WS_Office_GetAward);
