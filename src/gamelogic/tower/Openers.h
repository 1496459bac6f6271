/*
 * Declares the openers of the tower's windows, each with the window's class, the method that takes
 * the arguments and, for the two sweep windows, the values passed to it.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showShenShanListWnd, qyShenShanListWnd, refresh, Free30);
OPENER(showPataBalanceWin, qyPataBalanceWinWnd, refreshResultData, Free30);
OPENER(showPataWnd, qyPataWnd, refresh, Covers);
OPENER(showPataFirstAwardWnd, qyPataFirstAwardWnd, refresh, Free30);
OPENER(showPataSaoDangBuyWnd, qyPataSaoDangBuyWnd, refresh, Free30, Value sweepInfo);
// The tower leaves ofArena out when it follows its own sweep.
OPENER(showPataSaoDangAwardWnd, qyPataSaoDangAwardWnd, refresh, Free30, Value awardList,
       OrNone<bool> ofArena);
OPENER(showPataScoreAwardWnd, qyPataScoreAwardWnd, refresh, Free30);

/// Opens the tower, or tells what unlocks it.
void openPata();
