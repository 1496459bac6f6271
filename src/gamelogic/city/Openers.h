#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showMain, qyMainWnd, nothing, Plain);
OPENER(showNewFuncWnd, qyShowNewFuncWnd, nothing, Modal | Back);

WND_CALL(announceNewFunction, qyShowNewFuncWnd, refresh, bool, bool atOnce);
WND_CALL(announceFunction, qyShowNewFuncWnd, refreshFunRecord, bool, int functionId);
