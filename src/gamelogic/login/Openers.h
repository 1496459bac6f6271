/*
 * Declares the openers of the login windows. Each line ties an opener to a window class, the
 * method for opening it (nothing if there is none) and its flags, which can be joined with |, as
 * for showLoadingWnd. Two openers may share a window class, as showAccount and showSignIn do.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showLogin, qyLoginWnd, nothing, TouchesBeneath);
OPENER(showAgePop, qyAgePopWnd, nothing, NoBackKey);
OPENER(showChangeAccount, qyAccountChange, nothing, Plain);
OPENER(showLimmitPop, qyLimmitPopWnd, nothing, Plain);
OPENER(showAppUpdateWnd, qyAppUpdateTip, nothing, Plain);
OPENER(showServerList, qyServerListWnd, refresh, Free30);
OPENER(showLoadingWnd, qyLoadingWnd, beginLoad, NoBackKey | Free30);
/// With the panel that it last had; and for whoever is to sign in.
OPENER(showAccount, qyAccountWnd, nothing, Free30);
OPENER(showSignIn, qyAccountWnd, showSignIn, Free30);
OPENER(showSdkAccount, qyAccountSdkPop, nothing, Free30);
OPENER(showAccountAwardWnd, qyAcccountAwardWnd, refresh, Free30);
OPENER(showServerNotice, qyServerNoticeWnd, refresh, Free30);
OPENER(showAppCommentWnd, qyAppComment, nothing, NoBackKey);
OPENER(showExitGameWnd, qyExitGameWnd, nothing, Free30);
