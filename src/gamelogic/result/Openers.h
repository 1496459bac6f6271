#pragma once
#include "battle/qyCombatDefine.h"
#include "gamelogic/scene/Opener.h"

OPENER(showLevelUpWnd, qyShowLevelUpWnd, refresh, Modal | Back | Free30);
OPENER(showBalanceWin, qyBalanceWinWnd, refreshResultData, Modal | Back, OrNone<bool> showTalk);
OPENER(showBalanceLose, qyBalanceLoseWnd, refreshResultData, Modal | Back);
OPENER(showBalanceData, qyBalanceWnd, refresh, Modal | Back, Value resultData, ECombatType combatType,
       bool showTabs);

WND_CALL(balanceWinNext, qyBalanceWinWnd, onNext, void);
WND_CALL(balanceWinReturn, qyBalanceWinWnd, onReturn, void);
