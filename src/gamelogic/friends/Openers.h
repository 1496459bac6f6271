#pragma once
#include "gamelogic/scene/Opener.h"

struct FriendBoss;
struct FriendEntry;

OPENER(showFriendBossWnd, qyShowFriendBossWnd, refresh, Transition, FriendBoss boss);
OPENER(showFriendBossBalance, qyFriendBossBalanceWnd, refreshResultData, Free30);
OPENER(showFriendWnd, qyFriendWnd, refresh, Plain);
OPENER(showFriendBossListWnd, qyFriendBossListWnd, refresh, Free30);
OPENER(showFriendBubble, qyFriendBubbleWnd, refresh, Free30, Value friendDetail);
OPENER(showFriendJiohuWnd, qyFriendJiaohuWnd, refresh, Free30, FriendEntry friendEntry);
OPENER(showInviteWnd, qyInviteWnd, refresh, Free30);
OPENER(showInviteTipWnd, qyInviteTipWnd, refresh, Free30, OrNone<std::string> text);
OPENER(showInviteAppWnd, qyInviteAppWnd, refresh, Plain);
OPENER(showFacebookWnd, qyFacebookWnd, nothing, Free30);
OPENER(showGpAchieveSubWnd, qyGpAchieveSub, nothing, Free30);

/// Opens the friends window, once the server has told who they are.
void openFriend();
/// Shows a boss that the player has just found, once; false without one.
bool haveNewBoss();
