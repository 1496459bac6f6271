/*
 * Four of these openers name the same window, qyVipWnd, and differ in the method they call, so
 * each lands on another tab of it.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showVipLevelUpWnd, qyShowVipLevelUpWnd, refresh, Free30);
OPENER(showVipBuyWnd, qyVipWnd, showVipBuy, Fade | Covers | Refreshed);
OPENER(showPurpleBuyWnd, qyVipWnd, showPurpleBuy, Fade | Covers | Refreshed);
OPENER(showVipTequan, qyVipWnd, showVipTequan, Fade | Covers | Refreshed);
OPENER(showVipGift, qyVipWnd, showVipGift, Fade | Covers | Refreshed);
OPENER(showVipPayFuncWnd, qyVipPayFuncWnd, refresh, NoBackKey, int goodsId, OrNone<double> price);
OPENER(showVipBookWnd, qyVipBookWnd, refresh, Free30);
