/*
 * Opens the boxes and gift cards in a player's bag. The handlers share one path: find the item in
 * the table, take it and its key from the bag through useUp, gather the gains and hand them over
 * in a single step. Taking comes before any draw or gift, so a refused payment yields nothing.
 * Boxes with a choice use one list of choices for both the preview and the opening, and a gift
 * card also counts towards recharges and VIP.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/bag/BoxSets.h"
#include "localserver/bag/TimeLimits.h"
#include "localserver/vip/VipGrowth.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/addAward.h"

namespace {

// Bounds the loops that go through the opened boxes one at a time.
constexpr int kMostAtOnce = 10000;

// The order matters: a request names its choice by the place in this list. A set is spread out
// into its single contents, so one entry of the box can make several choices.
std::vector<Award> choicesOf(const qyItemRecord& box) {
    std::vector<Award> choices;
    for (const qyItemContent& content : box.box) {
        if (content.award) {
            choices.push_back(*content.award);
            continue;
        }
        for (const auto* choice : g_ItemBoxTable.getRecord(content.itemId))
            choices.push_back({choice->awardType, choice->templateId, choice->count});
    }
    return choices;
}

/// Takes so many of an item, each with its key.
std::optional<EErrorCode> useUp(Role& role, const qyItemRecord& item, int count) {
    if (count > kMostAtOnce) return EErrorCode::IllegalRequest;
    const ItemEntry* held = role.game.BagItemList.find(item.id);
    // An expired item is refused even though it is still in the bag. An item that is not held
    // passes here and is left to the payment.
    if (held && hasExpired(*held)) return EErrorCode::NotOffered;
    std::vector<Award> costs{{ECommonAwardType::Item, item.id, 1}};
    if (item.key != 0) costs.push_back({ECommonAwardType::Item, item.key, 1});
    // The costs are for one box and are multiplied by the payment: 5 locked boxes take 5 boxes and
    // 5 keys.
    return payCosts(role, costs, count);
}

Value give(Role& role, const std::vector<Award>& gains) {
    giveAwards(role, gains);
    return Value::record({{"AwardList", awardList(gains)}});
}

const qyItemRecord& boxOf(const Request& request) {
    return g_ItemTable.getOrEmpty(request.body["TemplateId"].integer());
}

Reply openBox(const Request& request) {
    const qyItemRecord& box = boxOf(request);
    const int count = request.body["Count"].integer();
    if (!box.isBox(EBoxType::Normal)) return EErrorCode::IllegalRequest;
    if (const auto lack = useUp(request.role, box, count)) return *lack;

    Dice dice = diceFor(request);
    std::vector<Award> gains;
    for (const qyItemContent& content : box.box) {
        // An entry without a fixed award names a set to draw from: roundNum 2 and 5 boxes make 10
        // draws. A fixed award is added once for each box.
        if (!content.award) drawFromSet(gains, content.itemId, content.roundNum * count, dice);
        for (int opened = 0; content.award && opened < count; ++opened) addAward(gains, *content.award);
    }
    return give(request.role, gains);
}

Reply previewChoices(const Request& request) {
    const qyItemRecord& box = boxOf(request);
    if (!box.isBox(EBoxType::Selectable)) return EErrorCode::IllegalRequest;
    const Value awards = awardList(choicesOf(box));
    Value choices = Value::list();
    // The preview wraps each award in a record of its own but keeps the order, so the first one
    // shown is Index 1 when opening.
    for (const Value& award : awards.items()) choices.push(Value::record({{"Item", award}}));
    return Value::record({{"AwardList", choices}});
}

Reply openChoice(const Request& request) {
    const qyItemRecord& box = boxOf(request);
    const std::vector<Award> choices = choicesOf(box);
    const int count = request.body["Count"].integer(), place = request.body["Index"].integer();
    // Places count from 1, as the client sends them, hence the step down by one when the choice is
    // looked up.
    if (!box.isBox(EBoxType::Selectable) || place < 1 || place > std::ssize(choices))
        return EErrorCode::IllegalRequest;
    if (const auto lack = useUp(request.role, box, count)) return *lack;

    std::vector<Award> gains;
    for (int opened = 0; opened < count; ++opened)
        addAward(gains, choices[static_cast<std::size_t>(place - 1)]);
    return give(request.role, gains);
}

/// A card counts as a recharge of its diamonds.
Reply openGiftCard(const Request& request) {
    Role& role = request.role;
    const auto& items = g_ItemTable.records();
    // The request names no item, so the first gift card in the table is the one that is used.
    const auto card = std::ranges::find_if(
        items, [](const qyItemRecord& item) { return item.isMaterial(EMaterialType::GiftCard); });
    if (card == items.end()) return EErrorCode::NotOffered;
    const int count = request.body["Count"].integer();
    if (const auto lack = useUp(role, *card, count)) return *lack;

    // Three cards worth 60 make 180, and this one number is given as diamonds, reported as a
    // recharge and added to the VIP growth.
    const int diamonds = static_cast<int>(card->virtualValue) * count;
    const std::vector<Award> gains{{ECommonAwardType::Diamond, 0, diamonds}};
    giveAwards(role, gains);
    reportDeed(role, Deed::Recharge, diamonds);
    growVip(role, diamonds);
    // The answer is built last so that VipInfo and BaseInfo already show the diamonds and the
    // growth.
    return Value::record({{"AwardList", awardList(gains)},
                          {"VipInfo", role.game["VipInfo"]},
                          {"BaseInfo", toValue(role.game.BaseInfo)}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Bag_OpenBox_Req, openBox},
    {MSG_ID::WS_Bag_SelectableBoxPreView_Req, previewChoices},
    {MSG_ID::WS_Bag_SelectableBoxOpen_Req, openChoice},
    {MSG_ID::WS_Bag_OpenGiftCard_Req, openGiftCard},
};

}  // namespace
