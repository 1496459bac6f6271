#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamelogic/net/Acks.h"
#include "protocol/Messages.h"

namespace {

void takeShops(const Answer& answer) { g_Self->kShopHandler->updateShopList(answer.data["AllShopInfo"]); }
void takeShop(const Answer& answer) { g_Self->kShopHandler->updateShopDetail(answer.data["ShopInfo"]); }

/// The offers may be others by now, or the purchase was made and only its answer is lost.
void askAgain() { g_WsMsgHandler->WS_Shop_GetShopItems_Req(); }

const Acks registered = {
    {MSG_ID::WS_Shop_GetShopItems_Ack, {takeShops}},
    {MSG_ID::WS_Shop_Refresh_Ack, {takeShop, change}},
    {MSG_ID::WS_Shop_Buy_Ack,
     {hide("qyShopBuyConfirmWnd"), takeShop, change, tell(qyGameEvent::Event_ShopItemBuySuccess)}},
};

const Failures failures = {
    {MSG_ID::WS_Shop_Refresh_Ack, askAgain},
    {MSG_ID::WS_Shop_Buy_Ack, askAgain},
};

}  // namespace
