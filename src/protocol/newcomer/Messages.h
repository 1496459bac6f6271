/*
 * Names the messages of the newcomers' activity and of the one that follows it, which has no
 * discount.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_ActivityNewer_GetData);
MESSAGE(WS_ActivityNewer_TaskAward, TaskId);
MESSAGE(WS_ActivityNewer_Discount, Day);
MESSAGE(WS_ActivityNewer_Score, Score);
MESSAGE(WS_ActivityNewerNext_GetData);
MESSAGE(WS_ActivityNewerNext_TaskAward, TaskId);
MESSAGE(WS_ActivityNewerNext_Score, Score);
