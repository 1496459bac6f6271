/*
 * Sets up the shop table, checks goods and prices, and records for each item on sale which shop it
 * comes from. Artifacts inside boxes on sale are recorded too, under the shop that sells the box.
 */
#include "tables/bag/qyItemBoxTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/DesignData.h"
#include "tables/shop/qyShopTable.h"

TABLE(g_ShopTable, "shop/shop");

namespace {

EItemGetWayType wayOf(EShopType shop) {
    using enum EItemGetWayType;
    static const std::map<EShopType, EItemGetWayType> ways = {
        {EShopType::Mystery, GetWay_ShopShenMi},      {EShopType::Honor, GetWay_ShopHonor},
        {EShopType::EquipSoul, GetWay_ShopEquipSoul}, {EShopType::Legion, GetWay_ShopLegion},
        {EShopType::Exploit, GetWay_ShopExploit},     {EShopType::World, GetWay_ShopWorld},
    };
    // Normal has no entry and ends here, as does any shop type that is added without one.
    return ways.contains(shop) ? ways.at(shop) : GetWay_ShopNormal;
}

/// The highest artifacts come out of boxes alone.
void addArtifactsIn(const Award& box, EItemGetWayType way) {
    // Ids of awards that aren't items belong to other tables, so 0 is looked up instead of them.
    for (const int set : setsIn(g_ItemTable.getOrEmpty(box.isItem() ? box.awardId : 0).box)) {
        for (const auto* content : g_ItemBoxTable.getRecord(set)) {
            // Other contents of the box get no way from here.
            if (g_ItemTable.getOrEmpty(content->templateId).isMaterial(EMaterialType::Artifact))
                g_GetWayItemTable.addItemNewWaysShop(content->templateId, way, content->awardType);
        }
    }
}

}  // namespace

CHECKS() {
    // The price is an award too, so its currency is checked along with the goods.
    Rows(g_ShopTable, &qyShopRecord::index).needAwards([](const qyShopRecord& goods) {
        return std::vector{goods.award(), goods.cost()};
    });
}

WAYS() {
    for (const qyShopRecord& goods : g_ShopTable.records()) {
        // Goods that aren't on sale would otherwise send players to a shop that doesn't offer
        // them.
        if (!goods.isSale) continue;
        g_GetWayItemTable.addItem(wayOf(goods.shoptype), goods.award());
        addArtifactsIn(goods.award(), wayOf(goods.shoptype));
    }
}
