/*
 * Spends what a player has gathered on growth, by a fixed run of requests to the server. trade()
 * opens boxes, then hunts, then sells, then buys, so that a sale comes after the steps that fill
 * the bag and before the one that spends. Each step reads the player's role afresh instead of
 * being handed something by the step before. A refused request stops nothing: the steps that
 * follow are still tried.
 */
#include "programs/balance/Trade.h"

#include "protocol/bag/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/records/Shop.h"
#include "protocol/shop/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/campaign/qyTreaSureTable.h"

namespace {

// A copy, so that callers can send requests while they walk through it, even if the role's own
// list changes meanwhile.
std::vector<ItemEntry> bagOf(ModelPlayer& player) {
    std::vector<ItemEntry> bag;
    std::ranges::copy(player.role().game.BagItemList, std::back_inserter(bag));
    return bag;
}

void openBoxes(ModelPlayer& player) {
    for (const ItemEntry& stack : bagOf(player)) {
        const qyItemRecord& box = g_ItemTable.getOrEmpty(stack.TemplateId);
        if (box.type != EItemType::Box) continue;
        // Looked up in the role's present bag and not in the copy, which could still list keys
        // that an earlier stack has used up.
        const ItemEntry* keys = player.role().game.BagItemList.find(box.key);
        // Five boxes with three keys open three; a box whose key is 0 needs none. Without keys the
        // count is 0 and no request goes out.
        const int count = box.key == 0 ? stack.Count : std::min(stack.Count, keys ? keys->Count : 0);
        const Value terms = Value::record({{"TemplateId", box.id}, {"Count", count}, {"Index", 1}});
        const bool chooses = box.isBox(EBoxType::Selectable);
        if (count > 0)
            player.ask(chooses ? MSG_ID::WS_Bag_SelectableBoxOpen_Req : MSG_ID::WS_Bag_OpenBox_Req, terms);
    }
}

/// In the latest chapter that has one, with all magnifiers.
void huntTreasure(ModelPlayer& player) {
    const ItemEntry* magnifiers = player.role().game.BagItemList.find(kMagnifier);
    if (!magnifiers) return;
    // One request takes at most 1000: with 2500 magnifiers it still asks for 1000 hunts.
    const int hunts = std::min(magnifiers->Count, 1000);
    for (const qyTreaSureRecord& hunt : g_TreaSureTable.records() | std::views::reverse) {
        const Value chapter = Value::record({{"ForceId", hunt.chapterId}});
        // No answer means that this chapter can't be hunted in, so the one before it is tried. The
        // first that answers has its three boxes fetched and ends the search. Count is set on a
        // copy, which leaves the chapter's record bare for the box requests.
        if (!player.ask(MSG_ID::WS_Treasure_TenStart_Req, Value(chapter).set("Count", hunts))) continue;
        for (int box = 1; box <= 3; ++box)
            player.ask(MSG_ID::WS_Treasure_GetBoxAward_Req, Value(chapter).set("BoxIndex", box));
        return;
    }
}

/// What is only there to be sold, and the pills that nobody needs before the next level.
void sell(ModelPlayer& player) {
    constexpr int kPillsKept = 500;
    Value sold = Value::list();
    for (const ItemEntry& stack : bagOf(player)) {
        const qyItemRecord& item = g_ItemTable.getOrEmpty(stack.TemplateId);
        // Of 620 pills 120 are sold; of 300 none, as fewer are there than are kept. What is
        // neither pill nor ware keeps its whole stack and so never gets into the list.
        const int kept = item.isMaterial(EMaterialType::HeroExpPill) ? kPillsKept
                         : item.isMaterial(EMaterialType::OnlySale)  ? 0
                                                                     : stack.Count;
        if (stack.Count > kept) sold.push(Value::list({stack.TemplateId, stack.Count - kept}));
    }
    if (!sold.empty()) player.ask(MSG_ID::WS_Bag_SaleItem_Req, Value::record({{"ItemList", sold}}));
}

// The order of the tests decides: diamonds rule out an offer of any kind, but fragments of a hero
// in the formation are taken before soul jade as a price rules out the rest.
bool isWanted(const GameData& game, const ShopItem& offer) {
    // Diamonds go to the tavern, and each star takes soul jade.
    if (offer.Price.awardType == ECommonAwardType::Diamond) return false;
    if (offer.Item.awardType == ECommonAwardType::HeroFrag)
        return std::ranges::count(game.Formation.Layout, offer.Item.awardId) > 0;
    if (offer.Price.awardType == ECommonAwardType::Soul) return false;
    constexpr std::array kGrowBy = {EMaterialType::HeroXilian,    EMaterialType::HeroTupo,
                                    EMaterialType::HeroSkillBook, EMaterialType::HeroQuality,
                                    EMaterialType::UpStarStone,   EMaterialType::GodStar,
                                    EMaterialType::GodSkill};
    const qyItemRecord& item = g_ItemTable.getOrEmpty(offer.Item.awardId);
    return offer.Item.awardType == ECommonAwardType::EquipFrag ||
           std::ranges::any_of(kGrowBy, [&](EMaterialType kind) { return item.isMaterial(kind); });
}

void buy(ModelPlayer& player) {
    const Value told = player.ask(MSG_ID::WS_Shop_GetShopItems_Req).value_or(Value());
    for (const auto& shop : readAs<std::vector<ShopInfo>>(told["AllShopInfo"]["AllShopList"]))
        for (const ShopItem& offer : shop.ItemList)
            if (!offer.IsSold && isWanted(player.role().game, offer))
                player.ask(MSG_ID::WS_Shop_Buy_Req,
                           Value::record({{"ShopType", shop.ShopType}, {"ShopItemIndex", offer.ShopIndex}}));
}

}  // namespace

void trade(ModelPlayer& player) {
    openBoxes(player);
    huntTreasure(player);
    sell(player);
    buy(player);
}
