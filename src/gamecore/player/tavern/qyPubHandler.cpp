#include "gamecore/player/tavern/qyPubHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "protocol/tavern/Messages.h"
#include "protocol/tavern/drawPrice.h"

namespace {

bool hasTicketOrAward(const BarPool& pool, ECommonAwardType ticket) {
    return g_GameData.Wealth[ticket] >= 1 || pool.TargetAward.isReached();
}

}  // namespace

std::optional<BarPool> qyPubHandler::pool(EBarType pool) {
    switch (pool) {
        case EBarType::Normal:
            return ifTold(&BarInfo::Normal);
        case EBarType::Friend:
            return ifTold(&BarInfo::Friend);
        case EBarType::Country:
            return ifTold(&BarInfo::Country);
        default:
            return std::nullopt;
    }
}

bool qyPubHandler::isFree(EBarType type, int count) {
    return count == 1 && pool(type).value_or(BarPool{}).DailyFree == 1;
}

Award qyPubHandler::drawPrice(EBarType type, int count) {
    return ::drawPrice(g_GameData.Wealth, type, pool(type).value_or(BarPool{}), count);
}

void qyPubHandler::draw(EBarType pool, int count, std::function<void()> onRevealed) {
    ask::WS_Bar_Draw_Req(pool, count);
    callBack = std::move(onRevealed);
}

void qyPubHandler::noteDraw(EBarType pool, int count) {
    if (pool < EBarType::Normal || pool > EBarType::Country) return;
    lastbarTab = static_cast<EBarTab>(pool);
    lastbarCount = count;
}

void qyPubHandler::updateBarInfoAwardList(const Value& barInfo, std::vector<Award> awards) {
    if (barInfo.isRecord()) g_GameData.store(BarInfo::kToldAs, barInfo);
    AwardList = std::move(awards);
}

bool qyPubHandler::hasNormalGift() const {
    const auto normal = pool(EBarType::Normal);
    return (normal && (normal->DailyFree == 1 || hasTicketOrAward(*normal, ECommonAwardType::BarMoney))) ||
           g_Self->kActivityHandler->hasBar50Gift();
}

bool qyPubHandler::hasFriendGift() const {
    const auto friends = pool(EBarType::Friend);
    return friends && hasTicketOrAward(*friends, ECommonAwardType::BarCard);
}

bool qyPubHandler::hasCountryGift() const {
    const auto country = pool(EBarType::Country);
    return country && (g_Self->kSetHandler->getBarCountryFirstRed() ||
                       hasTicketOrAward(*country, ECommonAwardType::BarMoney));
}

bool qyPubHandler::hasBarGift() const {
    return g_Self->kGmActivityHandler->hasTimeHeroGift() || hasCountryGift() || hasNormalGift() ||
           hasFriendGift();
}
