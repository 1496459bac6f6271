/*
 * Declares the calls that open the gift windows, each tied to a window class and the method it
 * runs.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

enum class ECommonAwardType;

OPENER(showGiftWnd, qyGiftWnd, refresh, Fade, OrNone<int> tab);
OPENER(showGiftPriShopWnd, qyGiftWnd, refreshPriShop, Fade);
OPENER(showGrowthGift, qyGrowthGiftWnd, refresh, Free30);
OPENER(showIconGiftWnd, qyCoinGiftWnd, refresh, Plain, ECommonAwardType money);

WND_CALL(hasDirectBuyPage, qyGiftWnd, hasDirectBuyPage, bool);
