/*
 * Maps the server's answers about bag items to the steps that handle them, and completes one
 * request before it is sent. The box preview spans both tables: its request is given a template
 * id, and its answer opens the choice window with the item that was asked about. Opening such a
 * box may then close that window again.
 */
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/Acks.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Award.h"
#include "tables/common/EChengGongFX.h"

namespace {

using namespace MSG_ID;

void showChoices(const Answer& answer) {
    std::vector<Award> choices;
    for (const Value& choice : answer.data["AwardList"].items()) choices.push_back(readAward(choice["Item"]));
    showItemCanSelcetWnd(choices, readAs<ItemEntry>(answer.asked["bagItem"]));
}

/// The window has nothing left to show when no more of them can be opened.
void closeEmptied(const Answer& answer) {
    const int box = answer.asked["TemplateId"].integer();
    // Where a key count exists it decides alone, even when it is 0: three boxes without a key give
    // 0 and the window closes. Only without such a count do the boxes in the bag decide.
    const int left = keysHeldFor(g_ItemTable.getOrEmpty(box))
                         .value_or(g_Self->kBagItemHandler->getItemCountByTemplateId(box));
    if (left <= 0) hide(showItemCanSelcetWnd)(answer);
}

void cheerComposing(const Answer&) { showEffectUIPlayWnd(EChengGongFX::Hecheng); }

const BeforeSending prepared = {
    {WS_Bag_SelectableBoxPreView_Req,
     [](Value& request, const Value& call) {
         // Only the template id is lifted out of the item; showChoices() later reads the whole
         // item back from what was asked.
         request.set("TemplateId", call["bagItem"]["TemplateId"]);
         return true;
     }},
};

const Acks registered = {
    {WS_Bag_SaleItem_Ack, {change}},
    {WS_Bag_SaleLimit_Ack, {change}},
    {WS_Bag_OpenBox_Ack, {change}},
    {WS_Bag_SelectableBoxPreView_Ack, {showChoices}},
    {WS_Bag_SelectableBoxOpen_Ack, {change, closeEmptied}},
    {WS_Bag_OpenGiftCard_Ack, {change, storeGiven({"VipInfo"}), takeBaseInfo}},
    {WS_Bag_ItemCompose_Ack, {change, cheerComposing}},
    {WS_Equip_Compose_Ack, {change, tellAnyway(qyGameEvent::Event_WS_Equip_Compose_Ack)}},
};

}  // namespace
