#include "gamecore/player/vip/qyVipHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/vip/GrowthOffer.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/vip/qyVipTable.h"

namespace {

using enum E_GROWTH_TYPE;

constexpr E_GROWTH_TYPE kKinds[] = {E_LEVEL, E_PATA, E_AREA, E_FV, E_PVE, E_EQUIP, E_HERO, E_OFFICE};
constexpr double kFirstPause = 10, kLongestPause = 3600;

const Value kNothing;

const Value& offers() { return g_GameData["VipInfo"]["GrowthGift"]["BuyRecordList"]; }

bool isOpen(const Value& offer) {
    return offer["BuyCount"].number() <= 0 && offer["EndTm"].number() > serverNow();
}

bool isOfKind(const Value& offer, E_GROWTH_TYPE kind) {
    return std::ranges::count(growthOffers(kind), offer["GoodsId"].integer(), &GrowthOffer::goodsId) > 0;
}

}  // namespace

bool qyVipHandler::bSubscribe() const {
    const Value& subscription = g_GameData["VipInfo"]["Subscribe"];
    const double start = subscription["StartTime"].number();
    return start != 0 && start <= serverNow() && serverNow() <= subscription["EndTime"].number();
}

const Value& qyVipHandler::getVipGiftDetailByLevel(int level) const {
    return g_GameData["VipInfo"]["VipGift"].entryWith("Level", level);
}

bool qyVipHandler::hasVipLevelGift() const {
    for (int level = 1; level <= g_Self->getVipLevel(); ++level) {
        if (isWaiting(getVipGiftDetailByLevel(level)["State"])) return true;
    }
    return false;
}

bool qyVipHandler::canBuyLevelGift(int level) const {
    return isWaiting(getVipGiftDetailByLevel(level)["State"]) && level <= g_Self->getVipLevel() &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond,
                                                  g_VipTable.getOrEmpty(level).vipGiftDiamond);
}

bool qyVipHandler::canBuyLevelGift() const {
    for (int level = 1; level <= g_Self->getVipLevel(); ++level) {
        if (canBuyLevelGift(level)) return true;
    }
    return false;
}

void qyVipHandler::activeGrowthGift() {
    for (const E_GROWTH_TYPE kind : kKinds) {
        for (const GrowthOffer& offer : growthOffers(kind)) {
            const auto* goods = g_VipShopTable.getRecord(offer.goodsId);
            if (goods && offer.isReached(goods->triggerCondition) && optionGrowthGift(offer.goodsId)) break;
        }
    }
}

const Value& qyVipHandler::getBuyRecord(int goodsId) const { return offers().entryWith("GoodsId", goodsId); }

bool qyVipHandler::optionGrowthGift(int goodsId) {
    const Value& made = getBuyRecord(goodsId);
    if (made.isTable()) return isOpen(made);
    askFor(goodsId);
    return true;
}

void qyVipHandler::askFor(int goodsId) {
    Asked& asked = asked_[goodsId];
    if (!g_WsMsgHandler || serverNow() < asked.again) return;
    asked.pause = std::clamp(asked.pause * 2, kFirstPause, kLongestPause);
    asked.again = serverNow() + asked.pause;
    g_WsMsgHandler->WS_Vip_ActivateGrowthGift_Req(goodsId);
}

const Value& qyVipHandler::getGrowthGiftByType(E_GROWTH_TYPE kind) const {
    for (const GrowthOffer& gift : growthOffers(kind)) {
        for (const Value& offer : offers().items()) {
            if (offer["GoodsId"].integer() == gift.goodsId && isOpen(offer)) return offer;
        }
    }
    return kNothing;
}

qyVipHandler::OpenGift qyVipHandler::getGrowthGift() const {
    const auto& all = offers().items();
    const auto open = std::ranges::find_if(all, isOpen);
    if (open == all.end()) return {kNothing, E_LEVEL};
    const auto* kind =
        std::ranges::find_if(kKinds, [&](auto candidate) { return isOfKind(*open, candidate); });
    return {*open, kind == std::end(kKinds) ? E_LEVEL : *kind};
}

void qyVipHandler::updateGrowthGift(const Value& growthGift) {
    g_GameData.store("VipInfo.GrowthGift", growthGift);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_GrowthGift);
}
