#pragma once
#include "base/data/Value.h"

// A purchase: the game server makes an order, the channel's kit takes the money and tells the game server.
namespace qyChannelUtil_Pay {

/// Lets the player choose how to pay.
void onPay(int goodsId);
/// Orders at once.
void onPayWithMoney(int goodsId);
/// Hands the server's order to the channel's kit.
void onPayOrderInfoReqByChanelType(const Value& order);

}  // namespace qyChannelUtil_Pay
