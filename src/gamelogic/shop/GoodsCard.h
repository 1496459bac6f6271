#pragma once
#include "gamebase/window/RowList.h"
#include "protocol/records/Shop.h"

/// Shows an offer on the card "goods" of ui/layout/shop/shop.xml. A tap leads to its purchase.
void showGoods(Row& card, const ShopItem& goods, EShopType shop);
