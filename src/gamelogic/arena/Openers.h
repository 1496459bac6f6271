/*
 * Declares the functions that open the arena's windows, each tied to a window class and its
 * refresh, and a call that passes canChanllenge on to qyArenaWnd.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showBattleRecord, qyBattleRecordWnd, refresh, Free30 | Covers, Value records);
OPENER(showArenaWnd, qyArenaWnd, refresh, Fade | RefreshFirst | Covers);
OPENER(showArenaRecordWnd, qyArenaRecordWnd, refresh, Free30);
OPENER(showArenaHistoryBestWnd, qyArenaHistoryBestWnd, refresh, Free30);
OPENER(showArenaRankUp, qyArenaRankUpWnd, refresh, Free30);
OPENER(showArenaWorshipWnd, qyArenaWorshipWnd, refresh, Free30 | Covers);

WND_CALL(canChanllenge, qyArenaWnd, canChanllenge, bool);
