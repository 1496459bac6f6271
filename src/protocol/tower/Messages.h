/*
 * Declares the messages of the tower: fights, layers, buffs, awards, ranking and the SaoDang
 * steps. COMPLETED and SIGNED take two lists of fields in parentheses, MESSAGE a plain one.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Pata_GetInfo);
COMPLETED(WS_Pata_FightStart, (unused), (Layer));
SIGNED(WS_Pata_FightResult, (RandomSeed, Result), (Energy, Layer));
MESSAGE(WS_Pata_BuyBuff, BuffId);
MESSAGE(WS_Pata_GetAward, BrandIndex);
COMPLETED(WS_Pata_NextLayer, (), (Layer));
MESSAGE(WS_Pata_StartSaoDang);
MESSAGE(WS_Pata_SaoDangNext);
MESSAGE(WS_Pata_SaoDangBuyBuff, BuffId);
MESSAGE(WS_Pata_SaoDangBuyBuffNext);
MESSAGE(WS_Pata_SaoDangTurnBrand, Layer, Index);
MESSAGE(WS_Pata_SaoDangTurnBrandNext);
MESSAGE(WS_Pata_RankData);
MESSAGE(WS_Pata_GetScoreAward, AwardScore);
