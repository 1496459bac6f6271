#pragma once
#include "gamelogic/scene/Opener.h"

enum class ECommonAwardType;

OPENER(showGiftWnd, qyGiftWnd, refresh, Modal | Back | Fade, OrNone<int> tab);
OPENER(showGiftPriShopWnd, qyGiftWnd, refreshPriShop, Modal | Back | Fade);
OPENER(showGrowthGift, qyGrowthGiftWnd, refresh, Modal | Back | Free30);
OPENER(showIconGiftWnd, qyCoinGiftWnd, refresh, Modal | Back, ECommonAwardType money);

WND_CALL(hasDirectBuyPage, qyGiftWnd, hasDirectBuyPage, bool);
