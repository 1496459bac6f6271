#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showLogin, qyLoginWnd, nothing, Back);
OPENER(showAgePop, qyAgePopWnd, nothing, Modal);
OPENER(showChangeAccount, qyAccountChange, nothing, Modal | Back);
OPENER(showLimmitPop, qyLimmitPopWnd, nothing, Modal | Back);
OPENER(showAppUpdateWnd, qyAppUpdateTip, nothing, Modal | Back);
OPENER(showServerList, qyServerListWnd, refresh, Modal | Back | Free30);
OPENER(showLoadingWnd, qyLoadingWnd, beginLoad, Modal | Free30);
OPENER(showAccount, qyAccountWnd, nothing, Modal | Back | Free30);
OPENER(showSdkAccount, qyAccountSdkPop, nothing, Modal | Back | Free30);
OPENER(showAccountAwardWnd, qyAcccountAwardWnd, refresh, Modal | Back | Free30);
OPENER(showServerNotice, qyServerNoticeWnd, refresh, Modal | Back | Free30);
OPENER(showAppCommentWnd, qyAppComment, nothing, Modal);
OPENER(showExitGameWnd, qyExitGameWnd, nothing, Modal | Back | Free30);
