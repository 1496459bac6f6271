#pragma once
#include "gamelogic/scene/Opener.h"

OPENER(showVipLevelUpWnd, qyShowVipLevelUpWnd, refresh, Modal | Back | Free30);
OPENER(showVipBuyWnd, qyVipWnd, showVipBuy, Modal | Back | Fade | Covers | Refreshed);
OPENER(showPurpleBuyWnd, qyVipWnd, showPurpleBuy, Modal | Back | Fade | Covers | Refreshed);
OPENER(showVipTequan, qyVipWnd, showVipTequan, Modal | Back | Fade | Covers | Refreshed);
OPENER(showVipGift, qyVipWnd, showVipGift, Modal | Back | Fade | Covers | Refreshed);
OPENER(showVipPayFuncWnd, qyVipPayFuncWnd, refresh, Modal, int goodsId, OrNone<double> price);
OPENER(showVipBookWnd, qyVipBookWnd, refresh, Modal | Back | Free30);
