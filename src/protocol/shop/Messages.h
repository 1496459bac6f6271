/*
 * Declares the messages for diamond exchanges and for the shops' offers.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Common_DiamondExchange, ExchangeType, CountTime);
MESSAGE(WS_Shop_GetShopItems);
MESSAGE(WS_Shop_Refresh, ShopType);
MESSAGE(WS_Shop_Buy, ShopType, ShopItemIndex);
