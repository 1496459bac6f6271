/*
 * Declares the openers for the level-up window and the windows that follow a battle, and the calls
 * that reach the win window's onNext and onReturn.
 */
#pragma once
#include "battle/qyCombatDefine.h"
#include "gamelogic/scene/Opener.h"

OPENER(showLevelUpWnd, qyShowLevelUpWnd, refresh, Free30);
OPENER(showBalanceWin, qyBalanceWinWnd, refreshResultData, Plain, OrNone<bool> showTalk);
OPENER(showBalanceLose, qyBalanceLoseWnd, refreshResultData, Plain);
OPENER(showBalanceData, qyBalanceWnd, refresh, Plain, Value resultData, ECombatType combatType,
       bool showTabs);

WND_CALL(balanceWinNext, qyBalanceWinWnd, onNext, void);
WND_CALL(balanceWinReturn, qyBalanceWinWnd, onReturn, void);
