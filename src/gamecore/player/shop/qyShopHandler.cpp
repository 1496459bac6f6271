#include "gamecore/player/shop/qyShopHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/shop/Events.h"
#include "platform/Log.h"
#include "protocol/shop/ShopTerms.h"

namespace {

double localTime() { return serverNow() + g_Self->kTimeHandler->getTimeZoneDelt(); }

}  // namespace

void qyShopHandler::updateShopList(const Value& allShopInfo) {
    if (!allShopInfo.isTable()) return platform::logWarning("invalid allShopInfo");
    if (const Value& shops = allShopInfo["AllShopList"]; shops.isTable())
        shops_ = readAs<std::vector<ShopInfo>>(shops);
    for (const ShopInfo& shop : shops_) toldAt_[shop.ShopType] = serverNow();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Shop);
}

void qyShopHandler::updateShopDetail(const Value& shopInfo) {
    if (!shopInfo.isTable()) return platform::logWarning("invalid shopInfo");
    const auto renewed = readAs<ShopInfo>(shopInfo);
    const auto known = std::ranges::find(shops_, renewed.ShopType, &ShopInfo::ShopType);
    if (known == shops_.end()) return;
    *known = renewed;
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Shop);
}

const ShopInfo* qyShopHandler::getShopData(EShopType shop) const {
    const auto known = std::ranges::find(shops_, shop, &ShopInfo::ShopType);
    return known == shops_.end() ? nullptr : &*known;
}

std::vector<ShopItem> qyShopHandler::getShopListByType(EShopType shop) const {
    const ShopInfo* known = getShopData(shop);
    return known ? known->ItemList : std::vector<ShopItem>();
}

const ShopItem* qyShopHandler::getShopItemByShopIndex(EShopType shop, int shopIndex) const {
    const ShopInfo* known = getShopData(shop);
    if (!known) return nullptr;
    const auto found = std::ranges::find(known->ItemList, shopIndex, &ShopItem::ShopIndex);
    return found == known->ItemList.end() ? nullptr : &*found;
}

bool qyShopHandler::needRefreshShop(EShopType shop) const {
    const auto told = toldAt_.find(shop);
    if (told == toldAt_.end()) return true;
    const auto sinceRenewal = sinceShopRenewal(shop, localTime());
    return sinceRenewal && std::round(serverNow()) - std::round(told->second) > *sinceRenewal;
}

double qyShopHandler::getNextRefreshTime(EShopType shop) const {
    return untilShopRenewal(shop, localTime()).value_or(0);
}

double qyShopHandler::gethaveShopItem(ECommonAwardType awardType, int id) const {
    return g_Self->kWealthHandler->getOwnedCount({awardType, id, 0});
}
