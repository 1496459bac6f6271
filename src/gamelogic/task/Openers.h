/*
 * Lets other code open the task window for a given ETaskType.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

enum class ETaskType;

OPENER(showTaskWnd, qyTaskWnd, refresh, Fade | Covers, ETaskType taskType);
