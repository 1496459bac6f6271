/*
 * Makes items out of others, either by an item's own recipe or by turning fragments and gold into
 * a piece of equipment. Both handlers work out the costs of a single item and leave the payment
 * and the gift to make, which gives nothing if the payment fails.
 */
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyEquipQualityTable.h"
#include "tables/bag/qyItemTable.h"

namespace {

using enum ECommonAwardType;

Reply make(Role& role, const qyItemRecord& item, const std::vector<Award>& costs, int count) {
    if (const auto lack = payCosts(role, costs, count)) return *lack;
    giveAwards(role, {{Item, item.id, count}});
    return Value::record({});
}

Reply composeItem(const Request& request) {
    const qyItemRecord& item = g_ItemTable.getOrEmpty(request.body["TemplateId"].integer());
    if (item.itemCompose.empty()) return EErrorCode::IllegalRequest;
    std::vector<Award> costs;
    // The costs are for one item; with 2 of an ingredient in the recipe, a Count of 3 takes 6.
    for (const qyItemContent& ingredient : item.itemCompose)
        costs.push_back({Item, ingredient.itemId, ingredient.roundNum});
    return make(request.role, item, costs, request.body["Count"].integer());
}

Reply composeEquip(const Request& request) {
    const qyItemRecord& item = g_ItemTable.getOrEmpty(request.body["TemplateId"].integer());
    const qyEquipQualityRecord& needs = g_EquipQualityTable.getOrEmpty(item.quality);
    // A quality that needs no fragments cannot be composed at all, so it is refused and never made
    // for free.
    if (item.type != EItemType::Equip || needs.composeFragNum <= 0) return EErrorCode::IllegalRequest;
    return make(request.role, item,
                {{EquipFrag, item.id, needs.composeFragNum}, {Gold, 0, needs.composeGold}}, 1);
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Bag_ItemCompose_Req, composeItem},
    {MSG_ID::WS_Equip_Compose_Req, composeEquip},
};

}  // namespace
