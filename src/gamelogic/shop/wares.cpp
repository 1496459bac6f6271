#include "gamelogic/shop/wares.h"

#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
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

bool hasGoldOrOffer(double price) {
    constexpr int kTooLittle = 10076;
    if (g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Gold, price)) return true;
    g_Bubble.bubbleInfo(kTooLittle);
    if (const std::vector<ItemEntry> sellable = wares(); !sellable.empty()) sellWaresForGold(sellable);
    return false;
}
