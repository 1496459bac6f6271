/*
 * Answers what the player's VIP level lets them claim or buy, and has growth gifts offered as
 * milestones are reached. The queries read the told `VipInfo` records anew at each call and keep
 * no result. `onSecond` runs `activeGrowthGift`, which picks the goods to pursue for each kind;
 * `askFor` sends the request and keeps its pauses in `asked_`. New offers come in through
 * `updateGrowthGift`, after which `getBuyRecord` finds them and no further request is made for
 * those goods.
 */
#include "gamecore/player/vip/qyVipHandler.h"

#include "base/data/entryWith.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/Events.h"
#include "gamecore/player/vip/GrowthOffer.h"
#include "protocol/vip/Messages.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/vip/qyVipTable.h"

namespace {

using enum E_GROWTH_TYPE;

constexpr E_GROWTH_TYPE kKinds[] = {E_LEVEL, E_PATA, E_AREA, E_FV, E_PVE, E_EQUIP, E_HERO, E_OFFICE};
// In the unit of `serverNow()`, to which `askFor` adds them.
constexpr double kFirstPause = 10, kLongestPause = 3600;

std::vector<GrowthGiftOffer> offers() { return told(&VipInfo::GrowthGift).BuyRecordList; }

// One purchase closes an offer, and so does its end: with exactly 0 seconds left it is closed.
bool isOpen(const GrowthGiftOffer& offer) { return offer.BuyCount <= 0 && secondsUntil(offer.EndTm) > 0; }

bool isOfKind(const GrowthGiftOffer& offer, E_GROWTH_TYPE kind) {
    return std::ranges::count(growthOffers(kind), offer.GoodsId, &GrowthOffer::goodsId) > 0;
}

}  // namespace

bool qyVipHandler::bSubscribe() const {
    const Subscription subscription = told(&VipInfo::Subscribe);
    // A start of 0 means no subscription; without that test it would pass as a start long ago.
    // Both ends count as running.
    return subscription.StartTime != 0 && secondsUntil(subscription.StartTime) <= 0 &&
           secondsUntil(subscription.EndTime) >= 0;
}

VipLevelGift qyVipHandler::getVipGiftDetailByLevel(int level) const {
    const auto gifts = told(&VipInfo::VipGift);
    const auto* gift = entryWith(gifts, &VipLevelGift::Level, level);
    return gift ? *gift : VipLevelGift();
}

bool qyVipHandler::hasVipLevelGift() const {
    return std::ranges::any_of(told(&VipInfo::VipGift), [](const VipLevelGift& gift) {
        return gift.State == ClaimState::Waiting && gift.Level > 0 && gift.Level <= g_Self->getVipLevel();
    });
}

bool qyVipHandler::canBuyLevelGift(int level) const {
    // The price is that of the gift's level, not of the player's.
    return getVipGiftDetailByLevel(level).State == ClaimState::Waiting && level <= g_Self->getVipLevel() &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond,
                                                  g_VipTable.getOrEmpty(level).vipGiftDiamond);
}

bool qyVipHandler::canBuyLevelGift() const {
    return std::ranges::any_of(told(&VipInfo::VipGift),
                               [this](const VipLevelGift& gift) { return canBuyLevelGift(gift.Level); });
}

void qyVipHandler::activeGrowthGift() {
    for (const E_GROWTH_TYPE kind : kKinds) {
        for (const GrowthOffer& offer : growthOffers(kind)) {
            const auto* goods = g_VipShopTable.getRecord(offer.goodsId);
            // A kind pursues one goods at a time. If the first is bought, `optionGrowthGift` gives
            // false and the second is tried; if that is open or being asked for, the third must
            // wait.
            if (goods && offer.isReached(goods->triggerCondition) && optionGrowthGift(offer.goodsId)) break;
        }
    }
}

std::optional<GrowthGiftOffer> qyVipHandler::getBuyRecord(int goodsId) const {
    const auto all = offers();
    const auto* made = entryWith(all, &GrowthGiftOffer::GoodsId, goodsId);
    return made ? std::optional(*made) : std::nullopt;
}

bool qyVipHandler::optionGrowthGift(int goodsId) {
    if (const auto made = getBuyRecord(goodsId)) return isOpen(*made);
    askFor(goodsId);
    // True even when `askFor` held the request back, so that later goods of the kind don't
    // overtake this one.
    return true;
}

void qyVipHandler::askFor(int goodsId) {
    Asked& asked = asked_[goodsId];
    if (!g_WsMsgHandler || serverNow() < asked.again) return;
    // The pause starts at 0, so it runs 10, 20, 40 and so on to 2560, then stays at 3600, as 5120
    // is cut.
    asked.pause = std::clamp(asked.pause * 2, kFirstPause, kLongestPause);
    asked.again = serverNow() + asked.pause;
    ask::WS_Vip_ActivateGrowthGift_Req(goodsId);
}

std::optional<GrowthGiftOffer> qyVipHandler::getGrowthGiftByType(E_GROWTH_TYPE kind) const {
    for (const GrowthOffer& gift : growthOffers(kind)) {
        const auto offer = getBuyRecord(gift.goodsId);
        if (offer && isOpen(*offer)) return offer;
    }
    return std::nullopt;
}

qyVipHandler::OpenGift qyVipHandler::getGrowthGift() const {
    const auto all = offers();
    const auto open = std::ranges::find_if(all, isOpen);
    if (open == all.end()) return {std::nullopt, E_LEVEL};
    const auto* kind =
        std::ranges::find_if(kKinds, [&](auto candidate) { return isOfKind(*open, candidate); });
    // Goods that no kind lists are reported as E_LEVEL.
    return {*open, kind == std::end(kKinds) ? E_LEVEL : *kind};
}

void qyVipHandler::updateGrowthGift(const Value& growthGift) {
    // Stored before the event, so that listeners read the new offers.
    g_GameData.store("VipInfo.GrowthGift", growthGift);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_GrowthGift);
}
