/*
 * Declares what opens the home screen and the new-feature window, and two calls answered by the
 * latter.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showMain, qyMainWnd, nothing, TouchesBeneath | NoBackKey);
OPENER(showNewFuncWnd, qyShowNewFuncWnd, nothing, Plain);

WND_CALL(announceNewFunction, qyShowNewFuncWnd, refresh, bool, bool atOnce);
WND_CALL(announceFunction, qyShowNewFuncWnd, refreshFunRecord, bool, int functionId);
