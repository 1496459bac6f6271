#pragma once
#include "protocol/records/Shop.h"

/// What the shops offer the player, as the server told last.
class qyShopHandler {
public:
    /// All shops, as the record that holds their `AllShopList`.
    void updateShopList(const Value& allShopInfo);
    /// One of the known shops.
    void updateShopDetail(const Value& shopInfo);

    /// Null for a shop that the server hasn't told of.
    const ShopInfo* getShopData(EShopType shop) const;
    std::vector<ShopItem> getShopListByType(EShopType shop) const;
    /// Null for what isn't on offer.
    const ShopItem* getShopItemByShopIndex(EShopType shop, int shopIndex) const;

    /// The shop has had new offers since it was asked.
    bool needRefreshShop(EShopType shop) const;
    /// Seconds until it has new ones; 0 for a shop that never does.
    double getNextRefreshTime(EShopType shop) const;

    /// How many of such a thing the player owns.
    double gethaveShopItem(ECommonAwardType awardType, int id) const;

private:
    std::vector<ShopInfo> shops_;
    /// When all shops were told last, by the server's clock.
    std::map<EShopType, double> toldAt_;
};
