#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"
#include "tables/shop/ShopEnums.h"

/// One offer of a shop. Each can be bought once.
struct ShopItem {
    /// By this number it is bought: that of its row in the shop table, so that a shop which has changed its
    /// offers meanwhile never sells another thing.
    int ShopIndex = 0;
    Award Item;
    Award Price;
    bool IsSold = false;
    /// It shimmers.
    bool IsPrecious = false;
};
BOOST_DESCRIBE_STRUCT(ShopItem, (), (ShopIndex, Item, Price, IsSold, IsPrecious))

/// A shop with what it offers the player at present.
struct ShopInfo {
    EShopType ShopType{};
    std::vector<ShopItem> ItemList;
    /// How often the player had the offers renewed today; the next time costs accordingly.
    int RefreshCount = 0;
};
BOOST_DESCRIBE_STRUCT(ShopInfo, (), (ShopType, ItemList, RefreshCount))
