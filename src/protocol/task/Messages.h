/*
 * Declares the messages for daily, main and target tasks and for claiming their awards.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_DailyTask_GetData);
MESSAGE(WS_DailyTask_Complete, TaskType);
MESSAGE(WS_DailyTask_Award, Active);
MESSAGE(WS_DailyTask_WeekAward, Active);
MESSAGE(WS_MainTask_GetData);
MESSAGE(WS_MainTask_Award, TaskId);
MESSAGE(WS_TargetTask_Award, TaskId);
