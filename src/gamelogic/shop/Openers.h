/*
 * Declares how other code opens the shop's windows, naming for each opener the window, the method
 * that fills it and the arguments. The purchase and the sale window have two openers each, with a
 * filling method apiece.
 */
#pragma once
#include "gamelogic/scene/Opener.h"

/* Declared without an underlying type, these enums are int, and their definitions have to agree. */
enum class EExchangeType;
enum class EShopTab;
enum class EShopType;
struct ItemEntry;
struct ShopItem;

OPENER(showHornBuyWnd, qyHornBuyWnd, refresh, Free30);
OPENER(showGoldenTouch, qyGoldenTouchWnd, refresh, Free30, EExchangeType exchangeType);
OPENER(showShopWnd, qyShopWnd, refresh, Fade | RefreshFirst | Covers, OrNone<EShopTab> tab);
OPENER(showShopWorldWnd, qyShopWorldWnd, refresh, Free30);
OPENER(showShopBuyConfirm, qyShopBuyConfirmWnd, refresh, Free30, ShopItem goods, EShopType shop);
OPENER(showShopBuyTool, qyShopBuyConfirmWnd, refreshTool, Free30, ShopItem goods);
OPENER(showShopAutoSell, qyShopAutoSellWnd, refresh, Free30, std::vector<ItemEntry> items);
OPENER(sellWaresForGold, qyShopAutoSellWnd, refreshForGold, Free30, std::vector<ItemEntry> items);
