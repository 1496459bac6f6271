#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/common/Award.h"
#include "tables/common/EChengGongFX.h"

namespace {

using enum MSG_ID;

void showContents(const Answer& answer) {
    constexpr std::size_t kInARow = 5;
    const std::vector<Award> awards = readAwards(answer.data["AwardList"]);
    if (awards.size() > kInARow)
        showAwardMuchWnd(awards);
    else if (!awards.empty())
        showAwardWnd(awards);
}

void showChoices(const Answer& answer) {
    std::vector<Award> choices;
    for (const Value& choice : answer.data["AwardList"].items()) choices.push_back(readAward(choice["Item"]));
    const Value& canSelectBagItem = g_WsMsgHandler->lastCall(WS_Bag_SelectableBoxPreView_Req)["bagItem"];
    showItemCanSelcetWnd(choices, readAs<ItemEntry>(canSelectBagItem));
}

void showChosen(const Answer& answer) {
    const Award first = readAward(answer.data["AwardList"][0]);
    if (first.awardType != ECommonAwardType::Hero) return showContents(answer);
    showPubGetHeroWnd(first, std::function<void()>(), false);
}

void showGiftCard(const Answer& answer) {
    if (g_Self) g_Self->updateBaseInfo(answer.data["BaseInfo"]);
    if (const auto awards = readAwards(answer.data["AwardList"]); !awards.empty()) showAwardWnd(awards);
}

void cheerComposing(const Answer&) { showEffectUIPlayWnd(EChengGongFX::Hecheng); }

const BeforeSending prepared = {
    {WS_Bag_SelectableBoxPreView_Req,
     [](Value& request, const Value& call) {
         request.set("TemplateId", call["bagItem"]["TemplateId"]);
         return true;
     }},
};

const Acks registered = {
    {WS_Bag_SaleItem_Ack, {change}},
    {WS_Bag_SaleLimit_Ack, {change}},
    {WS_Bag_OpenBox_Ack, {change, showContents}},
    {WS_Bag_SelectableBoxPreView_Ack, {showChoices}},
    {WS_Bag_SelectableBoxOpen_Ack, {change, showChosen}},
    {WS_Bag_OpenGiftCard_Ack, {change, storeGiven({"VipInfo"}), showGiftCard}},
    {WS_Bag_ItemCompose_Ack, {change, cheerComposing}},
    {WS_Equip_Compose_Ack, {change, tellAnyway(qyGameEvent::Event_WS_Equip_Compose_Ack)}},
};

const Failures failures = {
    {WS_Bag_SelectableBoxOpen_Ack,
     [] {
         if (g_Self) g_Self->kBagItemHandler->needHideOpenBoxWnd = false;
     }},
};

}  // namespace
