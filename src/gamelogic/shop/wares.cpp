/*
 * Picks the stacks in the bag that are only there to be sold, up to the limit of one sale, and
 * leads a player who wants gold to that sale or, without wares, to the exchange.
 */
#include "gamelogic/shop/wares.h"

#include "gamecore/GameData.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/shop/Openers.h"
#include "tables/bag/qyItemTable.h"

static bool isWare(const ItemEntry& stack) {
    const qyItemRecord& item = g_ItemTable.getOrEmpty(stack.TemplateId);
    return item.isMaterial(EMaterialType::OnlySale) && item.canSell == 0;
}

std::vector<ItemEntry> wares() {
    std::vector<ItemEntry> found;
    double worth = 0;
    for (const ItemEntry& stack : g_GameData.BagItemList) {
        if (!isWare(stack)) continue;
        const double added = sellValueOf({stack});
        // Skips a stack that is too much but goes on: with a limit of 100, stacks of 60, 50 and 30
        // give 60 and 30.
        if (worth + added > kMostGoldASale) continue;
        worth += added;
        found.push_back(stack);
    }
    return found;
}

void offerGold() {
    const std::vector<ItemEntry> sellable = wares();
    if (sellable.empty())
        showGoldenTouch(EExchangeType::Gold);
    else
        sellWaresForGold(sellable);
}
