#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showShenShanListWnd, qyShenShanListWnd, refresh, Modal | Back | Free30);
OPENER(showPataBalanceWin, qyPataBalanceWinWnd, refreshResultData, Modal | Back | Free30);
OPENER(showPataWnd, qyPataWnd, refresh, Modal | Back | Covers);
OPENER(showPataFirstAwardWnd, qyPataFirstAwardWnd, refresh, Modal | Back | Free30);
OPENER(showPataSaoDangBuyWnd, qyPataSaoDangBuyWnd, refresh, Modal | Back | Free30, Value sweepInfo);
OPENER(showPataSaoDangAwardWnd, qyPataSaoDangAwardWnd, refresh, Modal | Back | Free30, Value awardList,
       OrNone<bool> ofArena);
OPENER(showPataScoreAwardWnd, qyPataScoreAwardWnd, refresh, Modal | Back | Free30);
