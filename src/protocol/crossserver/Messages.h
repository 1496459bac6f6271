/*
 * Names the messages for play across servers: rankings, ladder, logs and fights. Each of the five
 * kinds of fight has a FightStart and a SIGNED FightResult. The results all list startRecord and
 * Result first, and PlayerId, ServerId, RandomSeed and Energy in the second list. Only the common
 * fight has no ResultInfo. WS_CrossServer_MatchFightStart takes no opponent, though its result
 * names one.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_CrossServer_GetData);
MESSAGE(WS_CrossServer_GetSelfDetail);
MESSAGE(WS_CrossServer_GetLadderList);
MESSAGE(WS_CrossServer_GetRankInfo);
MESSAGE(WS_CrossServer_CombatPlayerList);
MESSAGE(WS_CrossServer_CombatBuy);
MESSAGE(WS_CrossServer_LadderNumReset);
MESSAGE(WS_CrossServer_HistoryRankInfo, HistoryId);
MESSAGE(WS_CrossServer_Worship, PlayerId);
MESSAGE(WS_CrossServer_GetLogData, LogType);
MESSAGE(WS_CrossServer_MatchFightStart);
SIGNED(WS_CrossServer_MatchFightResult, (startRecord, Result, ResultInfo),
       (PlayerId, ServerId, RandomSeed, Energy));
MESSAGE(WS_CrossServer_CombatFightStart, PlayerId, ServerId);
SIGNED(WS_CrossServer_CombatFightResult, (startRecord, Result, ResultInfo),
       (PlayerId, ServerId, RandomSeed, Energy));
MESSAGE(WS_CrossServer_DanRaceFightStart, SeqId);
SIGNED(WS_CrossServer_DanRaceFightResult, (startRecord, Result, ResultInfo),
       (SeqId, PlayerId, ServerId, RandomSeed, Energy));
MESSAGE(WS_CrossServer_DanRaceConfirm);
MESSAGE(WS_CrossServer_LadderFightStart, PlayerId, ServerId, PlayerRank);
SIGNED(WS_CrossServer_LadderFightResult, (startRecord, Result, ResultInfo),
       (PlayerRank, PlayerId, ServerId, RandomSeed, Energy));
MESSAGE(WS_CrossServer_CommonFightStart, PlayerId, ServerId, kind);
SIGNED(WS_CrossServer_CommonFightResult, (startRecord, Result), (PlayerId, ServerId, RandomSeed, Energy));
