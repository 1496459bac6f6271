/*
 * Declares the arena's requests with their answers, among them a fight's start and its signed
 * result.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Arena_GetData);
MESSAGE(WS_Arena_FightStart, PlayerId);
SIGNED(WS_Arena_FightResult, (PlayerId, RandomSeed, Result, ResultInfo), (Energy));
MESSAGE(WS_Arena_RecordList);
MESSAGE(WS_Arena_Reset);
MESSAGE(WS_Arena_SaoDang, PlayerId);
MESSAGE(WS_Arena_Like, PlayerId);
