/*
 * Declares the messages for the season's awards and the month's tasks.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Season_DailyAward);
MESSAGE(WS_Season_DailyBigAward);
MESSAGE(WS_Season_MonthAward);
MESSAGE(WS_MonthTask_GetData, openMonthTask);
MESSAGE(WS_MonthTask_TaskAward, TaskId);
MESSAGE(WS_MonthTask_ScoreAward, Score);
