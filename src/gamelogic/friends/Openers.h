#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showFriendBossWnd, qyShowFriendBossWnd, refresh, Modal | Back | Transition, Value boss);
OPENER(showFriendBossBalance, qyFriendBossBalanceWnd, refreshResultData, Modal | Back | Free30);
OPENER(showFriendWnd, qyFriendWnd, refresh, Modal | Back);
OPENER(showFriendBossListWnd, qyFriendBossListWnd, refresh, Modal | Back | Free30);
OPENER(showFriendBubble, qyFriendBubbleWnd, refresh, Modal | Back | Free30, Value friendDetail);
OPENER(showFriendJiohuWnd, qyFriendJiaohuWnd, refresh, Modal | Back | Free30, Value friendEntry);
OPENER(showInviteWnd, qyInviteWnd, refresh, Modal | Back | Free30);
OPENER(showInviteTipWnd, qyInviteTipWnd, refresh, Modal | Back | Free30, OrNone<std::string> text);
OPENER(showInviteAppWnd, qyInviteAppWnd, refresh, Modal | Back);
OPENER(showFacebookWnd, qyFacebookWnd, nothing, Modal | Back | Free30);
OPENER(showGpAchieveSubWnd, qyGpAchieveSub, nothing, Modal | Back | Free30);
