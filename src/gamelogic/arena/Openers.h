#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showBattleRecord, qyBattleRecordWnd, refresh, Modal | Back | Free30 | Covers, Value records);
OPENER(showArenaWnd, qyArenaWnd, refresh, Modal | Back | Fade | RefreshFirst | Covers);
OPENER(showArenaRecordWnd, qyArenaRecordWnd, refresh, Modal | Back | Free30);
OPENER(showArenaHistoryBestWnd, qyArenaHistoryBestWnd, refresh, Modal | Back | Free30);
OPENER(showArenaRankUp, qyArenaRankUpWnd, refresh, Modal | Back | Free30);
OPENER(showArenaWorshipWnd, qyArenaWorshipWnd, refresh, Modal | Back | Free30 | Covers);

WND_CALL(canChanllenge, qyArenaWnd, canChanllenge, bool);
