#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/shop/ShopEnums.h"

/// Something that a shop may have on offer.
struct qyShopRecord {
    int index = 0;
    EShopType shoptype{};
    ECommonAwardType awardType{};
    int templateId = 0;
    int count = 0;
    /// The player's first and last level at which it can be offered.
    int comeOutLevel = 0;
    int clearLevel = 0;
    int viplvl = 0;
    ECommonAwardType moneyType{};
    int price = 0;
    AnyNumber isSale;
    int grid = 0;
    int weight = 0;
    /// It shimmers.
    bool effect = false;

    Award award() const { return {awardType, templateId, count}; }
    Award cost() const { return {moneyType, 0, price}; }
};

using qyShopTable = KeyedTable<&qyShopRecord::index>;
extern qyShopTable g_ShopTable;
