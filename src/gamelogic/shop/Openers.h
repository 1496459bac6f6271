#pragma once
#include "gamelogic/scene/Opener.h"

enum class EExchangeType;
enum class EShopTab;
enum class EShopType;
struct ItemEntry;
struct ShopItem;

OPENER(showHornBuyWnd, qyHornBuyWnd, refresh, Modal | Back | Free30);
OPENER(showGoldenTouch, qyGoldenTouchWnd, refresh, Modal | Back | Free30, EExchangeType exchangeType,
       OrNone<int> count);
OPENER(showShopWnd, qyShopWnd, refresh, Modal | Back | Fade | RefreshFirst | Covers, OrNone<EShopTab> tab);
OPENER(showShopWorldWnd, qyShopWorldWnd, refresh, Modal | Back | Free30);
OPENER(showShopBuyConfirm, qyShopBuyConfirmWnd, refresh, Modal | Back | Free30, ShopItem goods,
       EShopType shop);
OPENER(showShopBuyTool, qyShopBuyConfirmWnd, refreshTool, Modal | Back | Free30, ShopItem goods);
OPENER(showShopAutoSell, qyShopAutoSellWnd, refresh, Modal | Back | Free30, std::vector<ItemEntry> items);
