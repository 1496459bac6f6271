#include "base/event/qyGameEvent.h"
#include "base/util/ServerEnum.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/Messages.h"

namespace {

using enum MSG_ID;

constexpr int kPurchased = 10067;

void handToStore(const Answer& answer) { qyChannelUtil_Pay::onPayOrderInfoReqByChanelType(answer.data); }

void takeDirectGifts(const Answer& answer) {
    g_Self->kGmActivityHandler->updateDirectGiftInfo(answer.data["DirectGift"]);
}

/// The toast goes first.
void changeAfterToast(const Answer& answer) {
    const AwardsWait wait(2);
    change(answer);
}

void takeGift(const Answer& answer) { changeAndReveal(answer, g_Self->kVipHandler->lastTemplateId); }

void presentNobody() {
    if (g_Self) g_Self->kVipHandler->lastTemplateId = 0;
}

void takeGrowthGifts(const Answer& answer) {
    g_Self->kVipHandler->updateGrowthGift(answer.data["GrowthGift"]);
}

const std::vector<AckStep> credited = {toast(kPurchased),
                                       storeGiven({"VipInfo"}),
                                       takeBaseInfo,
                                       takeDirectGifts,
                                       storeGiven({"ActivityGm.RobTreasure", "ActivityGm.PrivilegeDraw"}),
                                       changeAfterToast,
                                       tell(qyGameEvent::Event_Update_Diamond)};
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
         order.set("PayChannel", toServer(g_Login->pay_channel));
         return true;
     }},
};

const Acks registered = {
    {WS_Vip_CreateOrder_Ack, {handToStore}},
    {WS_Vip_CreateOrderX7_Ack, {handToStore}},
    {WS_Vip_VerifyOrder_Ack, {}},
    {WS_Vip_SuccessOrder_Ack, credited},
    {WS_Vip_PurpleConsume_Ack, credited},
    {WS_Vip_VipGiftBuy_Ack, {takeGift, vipInfo, tellDiamonds}},
    {WS_Vip_LimitAward_Ack, {vipInfo, takeGift, tellDiamonds}},
    {WS_Vip_ActivateGrowthGift_Ack, {takeGrowthGifts}},
    {WS_Vip_SubscribeData_Ack, {subscription}},
    {WS_Vip_SubscribeAward_Ack, {change, subscription, tellDiamonds}},
    {WS_Vip_SubscribeShop_Ack, {change, subscription, tellDiamonds}},
    {WS_ActivityAct_GetVipDailyAward_Ack,
     {store("ActivityAct.VipAward", "VipAward"), change, tell(qyGameEvent::Event_Activity_Ack)}},
};

const Failures failures = {
    {WS_Vip_VipGiftBuy_Ack, presentNobody},
    {WS_Vip_LimitAward_Ack, presentNobody},
};

}  // namespace
