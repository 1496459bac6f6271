#include "gamecore/player/season/qySeasonHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"

namespace {

bool isUnvisited(ECSType kind, EFuncType function) {
    return g_Self->kSetHandler->getCSFirstRedType(kind) && !qyFunHelper::isLockNoTip(function);
}

}  // namespace

bool qySeasonHandler::hasTaskNotify() const { return hasWaitingAward(g_GameData["MonthTask"]["TaskList"]); }

bool qySeasonHandler::hasRedPoint() const {
    const Value& season = g_GameData["SeasonInfo"];
    if (!season.isTable()) return false;
    return equals(season["MonthAwardState"], 0) || equals(season["DailyAwardState"], 0) ||
           g_Self->kLegionHandler->hasBossAwardGet() || g_Self->kLegionHandler->hasBossFight() ||
           isUnvisited(ECSType::Crossserver, EFuncType::CrossServer) ||
           isUnvisited(ECSType::Minecross, EFuncType::MineWar) ||
           g_Self->kKingRoadHandler->hasKingRoadGift() || g_Self->kGiftHandler->hasSignGift() ||
           hasTaskNotify();
}
