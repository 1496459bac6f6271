#include "gamecore/player/tavern/qyPubHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/welfare/qyActivityHandler.h"

namespace {

const Value& room(std::string_view name) { return g_GameData["BarInfo"][name]; }

bool hasTicketOrAward(const Value& room, ECommonAwardType ticket) {
    const Value& target = room["TargetAward"];
    return room.isRecord() &&
           (g_GameData.Wealth[ticket] >= 1 ||
            (target.isRecord() && target["Count"].integer() >= target["Target"].integer()));
}

}  // namespace

bool qyPubHandler::hasNormalGift() const {
    return room("Normal")["DailyFree"].integer() == 1 || g_Self->kActivityHandler->hasBar50Gift() ||
           hasTicketOrAward(room("Normal"), ECommonAwardType::BarMoney);
}

bool qyPubHandler::hasFriendGift() const {
    return hasTicketOrAward(room("Friend"), ECommonAwardType::BarCard);
}

bool qyPubHandler::hasCountryGift() const {
    return hasTicketOrAward(room("Country"), ECommonAwardType::BarMoney) ||
           (room("Country").isRecord() && g_Self->kSetHandler->getBarCountryFirstRed());
}

bool qyPubHandler::hasBarGift() const {
    return hasCountryGift() || hasNormalGift() || hasFriendGift() ||
           g_Self->kGmActivityHandler->hasTimeHeroGift();
}
