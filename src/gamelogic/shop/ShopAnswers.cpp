#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/shop/Messages.h"

namespace {

// Not every server tells what is sold and how often the offers were renewed. The player has done it, and the
// client remembers it for as long as the shop offers the same.

qyShopHandler& shops() { return *g_Self->kShopHandler; }
EShopType typeOf(const Value& shop) { return readAs<EShopType>(shop["ShopType"]); }

void keepWhatWasDone(Value& shop, const Value& boughtNow = {}) {
    const ShopInfo* known = shops().getShopData(typeOf(shop));
    if (!known || !shop["ItemList"].isList()) return;
    if (!shop.has("RefreshCount")) shop.set("RefreshCount", known->RefreshCount);
    for (Value& goods : shop.member("ItemList").changeItems()) {
        if (goods.has("IsSold")) continue;
        const ShopItem* before =
            shops().getShopItemByShopIndex(known->ShopType, goods["ShopIndex"].integer());
        goods.set("IsSold", goods["ShopIndex"] == boughtNow || (before && before->IsSold));
    }
}

bool offersTheSame(const Value& shop) {
    const ShopInfo* known = shops().getShopData(typeOf(shop));
    return known && !shops().needRefreshShop(known->ShopType) &&
           std::ranges::equal(known->ItemList, readAs<ShopInfo>(shop).ItemList, {}, &ShopItem::ShopIndex,
                              &ShopItem::ShopIndex);
}

void takeShops(const Answer& answer) {
    Value all = answer.data["AllShopInfo"];
    if (all["AllShopList"].isList())
        for (Value& shop : all.member("AllShopList").changeItems())
            if (offersTheSame(shop)) keepWhatWasDone(shop);
    shops().updateShopList(all);
}

void takeRenewal(const Answer& answer) {
    Value shop = answer.data["ShopInfo"];
    const ShopInfo* known = shops().getShopData(typeOf(shop));
    if (known && !shop.has("RefreshCount")) shop.set("RefreshCount", known->RefreshCount + 1);
    shops().updateShopDetail(shop);
}

void takePurchase(const Answer& answer) {
    Value shop = answer.data["ShopInfo"];
    keepWhatWasDone(shop, answer.asked["ShopItemIndex"]);
    shops().updateShopDetail(shop);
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
