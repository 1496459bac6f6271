#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/shop/Messages.h"

namespace {

void takeShops(const Answer& answer) { g_Self->kShopHandler->updateShopList(answer.data["AllShopInfo"]); }

// Not every server tells what is sold and how often the offers were renewed; the player has just done it.

void takeRenewal(const Answer& answer) {
    qyShopHandler& shops = *g_Self->kShopHandler;
    Value shop = answer.data["ShopInfo"];
    const ShopInfo* known = shops.getShopData(readAs<EShopType>(shop["ShopType"]));
    if (known && !shop.has("RefreshCount")) shop.set("RefreshCount", known->RefreshCount + 1);
    shops.updateShopDetail(shop);
}

void takePurchase(const Answer& answer) {
    qyShopHandler& shops = *g_Self->kShopHandler;
    Value shop = answer.data["ShopInfo"];
    const auto type = readAs<EShopType>(shop["ShopType"]);
    if (const ShopInfo* known = shops.getShopData(type); known && !shop.has("RefreshCount"))
        shop.set("RefreshCount", known->RefreshCount);
    if (shop.has("ItemList"))
        for (Value& goods : shop.member("ItemList").changeItems()) {
            if (goods.has("IsSold")) continue;
            const ShopItem* before = shops.getShopItemByShopIndex(type, goods["ShopIndex"].integer());
            const bool isBought = goods["ShopIndex"] == answer.asked["ShopItemIndex"];
            goods.set("IsSold", isBought || (before && before->IsSold));
        }
    shops.updateShopDetail(shop);
}

/// The offers may be others by now, or the purchase was made and only its answer is lost.
void askAgain() { ask::WS_Shop_GetShopItems_Req(); }

const Acks registered = {
    {MSG_ID::WS_Shop_GetShopItems_Ack, {takeShops}},
    {MSG_ID::WS_Shop_Refresh_Ack, {takeRenewal, change}},
    {MSG_ID::WS_Shop_Buy_Ack,
     {hide(showShopBuyConfirm), takePurchase, change, tell(qyGameEvent::Event_ShopItemBuySuccess)}},
};

const Failures failures = {
    {MSG_ID::WS_Shop_Refresh_Ack, askAgain},
    {MSG_ID::WS_Shop_Buy_Ack, askAgain},
};

}  // namespace
