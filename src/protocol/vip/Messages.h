/*
 * Declares the messages for orders, VIP gifts, growth gifts and subscriptions. Those that are
 * COMPLETED keep their fields in two separate lists, which mustn't be mixed.
 */
#pragma once
#include "protocol/Messages.h"

COMPLETED(WS_Vip_CreateOrder, (GoodsId), (ChannelId, PayChannel));
COMPLETED(WS_Vip_CreateOrderX7, (GoodsId), (PayChannel));
COMPLETED(WS_Vip_VerifyOrder, (record), (GameOrderId));
MESSAGE(WS_Vip_SuccessOrder);
MESSAGE(WS_Vip_VipGiftBuy, VipLevel);
MESSAGE(WS_Vip_LimitAward, GoodsId);
QUIET(WS_Vip_ActivateGrowthGift, GoodsId);
MESSAGE(WS_Vip_PurpleConsume, GoodsId);
MESSAGE(WS_Vip_SubscribeData);
MESSAGE(WS_Vip_SubscribeAward, Type);
MESSAGE(WS_Vip_SubscribeShop, Index);
