/*
 * Sells off goods on entering the shop, looks at its tabs, then buys the first mystery offer and
 * refreshes the list. Amounts owned are read through the player's handlers before and after each
 * deal, so price and goods are both checked.
 */
#include "base/text/AmountText.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

namespace {

// The list must hold at least one item. The reference points into the shop's own data, so ask
// again after a change.
const ShopItem& firstOffer(EShopType shop) {
    return g_Self->kShopHandler->getShopData(shop)->ItemList.front();
}

double owned(const Award& award) { return g_Self->kWealthHandler->getOwnedCount(award); }

}  // namespace

WALK(shop_buy, Veteran) {
    const double gold = g_GameData.Wealth[ECommonAwardType::Gold];
    visitBuilding(player, EBuildingType::Shop);
    player.waitForWindow("qyShopAutoSellWnd");
    const std::string worth = player.read("lbMoney");
    player.tap("btnSure");
    // The window shows a formatted amount, so the gain goes through amountText before the two are
    // compared as text.
    CHECK_EQ(amountText(g_GameData.Wealth[ECommonAwardType::Gold] - gold), worth);
    player.rest(3);

    for (int tab = 1; tab <= 6; ++tab) {
        player.tap(fmt::format("tab{}", tab));
        CHECK_EQ(player.countRows(), 10);
    }

    player.tap("tab2");
    // A copy, so the item and price stay those of the bought offer when the list changes.
    const ShopItem goods = firstOffer(EShopType::Mystery);
    const double held = owned(goods.Item), money = owned(goods.Price);
    player.tapRow(0);
    player.tap("btnBuy");
    CHECK_EQ(owned(goods.Item), held + goods.Item.awardCount);
    CHECK_EQ(owned(goods.Price), money - goods.Price.awardCount);
    CHECK(!player.seesWindow("qyShopBuyConfirmWnd") && firstOffer(EShopType::Mystery).IsSold);
    player.rest(3);
    picture("sold");

    const double diamonds = g_GameData.Wealth[ECommonAwardType::Diamond];
    player.tap("btnRefresh");
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], diamonds - 20);
    CHECK(!firstOffer(EShopType::Mystery).IsSold);
}
