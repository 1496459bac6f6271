#pragma once
#include "gamelogic/scene/Opener.h"

enum class ETaskType;

OPENER(showTaskWnd, qyTaskWnd, refresh, Modal | Back | Fade | Covers, ETaskType taskType);
