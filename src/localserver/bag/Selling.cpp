/*
 * Turns items from the bag into gold, either the stacks a request lists or all that have run out
 * of time. Both services go through sell, which takes the items first and then credits the price.
 */
#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/bag/TimeLimits.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"

namespace {

std::optional<EErrorCode> sell(Role& role, int templateId, int count) {
    // Payment comes first, so a stack that is too small earns no gold.
    if (const auto lack = payCosts(role, {{ECommonAwardType::Item, templateId, 1}}, count)) return lack;
    const double price = g_ItemTable.getOrEmpty(templateId).sellPrice;
    role.earn(ECommonAwardType::Gold, price * count);
    return std::nullopt;
}

Reply sellItems(const Request& request) {
    const Value& stacks = request.body["ItemList"];
    if (stacks.items().empty()) return EErrorCode::IllegalRequest;
    for (const Value& stack : stacks.items()) {
        if (!g_ItemTable.isItemCanSell(stack[0].integer())) return EErrorCode::NotOffered;
        if (const auto lack = sell(request.role, stack[0].integer(), stack[1].integer())) return *lack;
    }
    return Value::record({});
}

Reply sellExpired(const Request& request) {
    // Copies are collected first, because sell changes the bag list that a direct loop would be
    // walking through.
    std::vector<ItemEntry> expired;
    std::ranges::copy_if(request.role.game.BagItemList, std::back_inserter(expired), hasExpired);
    for (const ItemEntry& stack : expired) {
        if (const auto lack = sell(request.role, stack.TemplateId, stack.Count)) return *lack;
    }
    return Value::record({});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Bag_SaleItem_Req, sellItems},
    {MSG_ID::WS_Bag_SaleLimit_Req, sellExpired},
};

}  // namespace
