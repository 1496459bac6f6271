/*
 * Writes the two money shelves of the VIP window from the shop table, each with the player's own
 * purchase counts. They are built anew every new day and after each purchase.
 */
#include "localserver/NewDay.h"
#include "localserver/vip/Purchase.h"
#include "protocol/records/VipInfo.h"

// What the VIP window sells for money: diamonds and cards, and purple diamonds.
namespace {

void fillShelves(Role& role) {
    std::vector<VipGoods> diamonds;
    std::vector<PurpleGoods> purple;
    for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
        const int bought = timesBought(role, goods.id);
        const double price = goods.price;
        if (goods.gameShow != "1") continue;
        // Any purple diamonds put a row on the purple shelf, even if it brings ordinary ones too.
        if (goods.purpleDiamond > 0)
            purple.push_back({goods.id, price, goods.purpleDiamond, goods.firstPurpleDiamond, bought});
        else
            diamonds.push_back({goods.id, bought, goods.isHot, price, goods.diamond, goods.icon,
                                goods.goodsType, goods.firstDiamond, goods.followDiamond});
    }
    role.game.store("VipInfo.VipShop", toValue(diamonds));
    role.game.store("VipInfo.PurpleShop", toValue(purple));
}

const OnNewDay filled{fillShelves};
// `deliver` has raised the count before this step runs, so the shelves already show the new
// purchase.
const OnPurchase refilled{[](Role& role, Purchase&) { fillShelves(role); }, Turn::Last};

}  // namespace
