/*
 * Turns choices made in the bag's windows into requests to the server. sellStacks and openItems
 * issue their request themselves, while takeOffer returns an unsent one for its caller to send.
 * keysHeldFor and tellLackOfKeys belong together: the first checks the stock of keys, the second
 * tells the player what is short.
 */
#include "gamelogic/bag/itemRequests.h"

#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "protocol/activity/Messages.h"
#include "protocol/bag/Messages.h"
#include "protocol/kingroad/Messages.h"
#include "protocol/tavern/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/AwardEnums.h"

double sellValueOf(const std::vector<ItemEntry>& stacks) {
    double gold = 0;
    for (const ItemEntry& stack : stacks)
        gold += static_cast<double>(g_ItemTable.getOrEmpty(stack.TemplateId).sellPrice) * stack.Count;
    return gold;
}

void sellStacks(const std::vector<ItemEntry>& stacks) {
    Value pairs = Value::list();
    for (const ItemEntry& stack : stacks) pairs.push(Value::List{stack.TemplateId, stack.Count});
    ask::WS_Bag_SaleItem_Req(pairs);
}

UnsentRequest takeOffer(EBatchType mode, const Value& actId, const Value& index, int count) {
    if (mode == EBatchType::E_JIZI) return request::WS_ActivityGm_JiZiGet(actId, index, count);
    if (mode == EBatchType::E_EXCHANGE) return request::WS_ActivityGm_ItemExchange(actId, index, count);
    if (mode == EBatchType::E_MutualExchange)
        return request::WS_ActivityGm_MutualExchange(actId, index, count);
    if (mode == EBatchType::E_BARCARD) return request::WS_Common_BarCardExchange(count);
    if (mode == EBatchType::E_KINGROAD) return request::WS_KingRoad_Exchange(index, count);
    if (mode == EBatchType::E_GMSEVENDAYS)
        return request::WS_ActivityGm_SevenDaysScoreAward(actId, index, count);
    // A mode not listed above ends here with a default-made request that names no message.
    return {};
}

void openItems(const qyItemRecord& item, int count) {
    if (item.isMaterial(EMaterialType::GiftCard))
        ask::WS_Bag_OpenGiftCard_Req(count);
    else
        ask::WS_Bag_OpenBox_Req(item.id, count);
}

std::optional<int> keysHeldFor(const qyItemRecord& box) {
    // Nothing and 0 differ: a box whose key is 0 needs none, so a caller that compares the result
    // with 0 catches only a real lack of keys.
    if (box.key == 0) return std::nullopt;
    return g_Self->kBagItemHandler->getItemCountByTemplateId(box.key);
}

void tellLackOfKeys(const qyItemRecord& box) {
    // Names one key more than is held, 1 for a stock of 0 or 3 for a stock of 2, so the amount
    // given to lackOf exceeds the stock.
    g_Bubble.bubbleInfo(lackOf({{ECommonAwardType::Item, box.key, keysHeldFor(box).value_or(0) + 1}}));
}
