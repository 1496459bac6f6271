/*
 * Ties the VIP messages to what happens around them. Two order requests are completed with data
 * from the login before they go out, and each acknowledgement has its list of steps, which store
 * parts of the answer, change what the player owns or show a toast. Where a list tells an event,
 * that step stands last, so that a window refreshing on it finds the new state already stored.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/texts.h"
#include "base/util/ServerEnum.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/net/gainedHeroes.h"
#include "gamelogic/scene/whereabouts.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

using namespace MSG_ID;

enum Text { Recharged = 10067 };

/// Who has gone on is no longer asked to pay.
void handToStore(const Answer& answer) {
    if (mayOpenNow()) qyChannelUtil_Pay::onPayOrderInfoReqByChanelType(answer.data);
}

void takeDirectGifts(const Answer& answer) {
    g_Self->kGmActivityHandler->updateDirectGiftInfo(answer.data["DirectGift"]);
}

/// The toast goes first.
void changeAfterToast(const Answer& answer) {
    // A named local, so that it lives until the end of the function and spans the change below; an
    // unnamed temporary would be gone before it.
    const AwardsWait wait(2);
    change(answer);
}

void takeGrowthGifts(const Answer& answer) {
    g_Self->kVipHandler->updateGrowthGift(answer.data["GrowthGift"]);
}

std::vector<Award> ofGoods(const Answer& answer) {
    // The goods are looked up by the id that was asked for, not by anything in the answer's data.
    return g_VipShopTable.getOrEmpty(answer.asked["GoodsId"].integer()).awardList;
}

// The steps shared by orders paid with money and by purchases with purple diamonds; the toast's
// text is their one difference.
std::vector<AckStep> credited(int text) {
    return {toast(text),
            storeGiven({"VipInfo"}),
            takeBaseInfo,
            takeDirectGifts,
            storeGiven({"ActivityGm.RobTreasure", "ActivityGm.PrivilegeDraw"}),
            changeAfterToast,
            tell(qyGameEvent::Event_Update_Diamond)};
}

// These three must stand above the table that uses them, since the objects of one file are
// initialized in the order of their definition.
const AckStep vipInfo = storeGiven({"VipInfo"});
const AckStep subscription = storeGiven({"VipInfo.Subscribe"});
const AckStep tellDiamonds = tell(qyGameEvent::Event_Update_Diamond);

const BeforeSending prepared = {
    {WS_Vip_CreateOrder_Req,
     [](Value& order, const Value&) {
         order.set("ChannelId", toServer(g_Login->channel)).set("PayChannel", toServer(g_Login->pay_channel));
         return true;
     }},
    {WS_Vip_CreateOrderX7_Req,
     [](Value& order, const Value&) {
         // Unlike the request above, this one gets the pay channel alone, without ChannelId.
         order.set("PayChannel", toServer(g_Login->pay_channel));
         return true;
     }},
};

// An empty list means that nothing is done here on that answer: verifying an order credits
// nothing, as the crediting steps hang on WS_Vip_SuccessOrder_Ack.
const Acks registered = {
    {WS_Vip_CreateOrder_Ack, {handToStore}},
    {WS_Vip_CreateOrderX7_Ack, {handToStore}},
    {WS_Vip_VerifyOrder_Ack, {}},
    {WS_Vip_SuccessOrder_Ack, credited(Recharged)},
    {WS_Vip_PurpleConsume_Ack, credited(texts::HasBought)},
    {WS_Vip_VipGiftBuy_Ack, {change, vipInfo, tellDiamonds}},
    {WS_Vip_LimitAward_Ack, {vipInfo, changeWith(ofGoods), tellDiamonds}},
    {WS_Vip_ActivateGrowthGift_Ack, {takeGrowthGifts}},
    {WS_Vip_SubscribeData_Ack, {subscription}},
    {WS_Vip_SubscribeAward_Ack, {change, subscription, tellDiamonds}},
    {WS_Vip_SubscribeShop_Ack, {change, subscription, tellDiamonds}},
    {WS_ActivityAct_GetVipDailyAward_Ack,
     {store("ActivityAct.VipAward", "VipAward"), change, tell(qyGameEvent::Event_Activity_Ack)}},
};

}  // namespace
