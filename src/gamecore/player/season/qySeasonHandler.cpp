#include "gamecore/player/season/qySeasonHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/waitingAwards.h"

namespace {

template <ECSType kind, EFuncType function>
bool isUnvisited() {
    return g_Self->kSetHandler->getCSFirstRedType(kind) && !qyFunHelper::isLockNoTip(function);
}

constexpr SeasonFeature kFeatures[] = {
    {"legion_boss",
     [] { return g_Self->kLegionHandler->hasBossAwardGet() || g_Self->kLegionHandler->hasBossFight(); }},
    {"kuafuzhan", isUnvisited<ECSType::Crossserver, EFuncType::CrossServer>},
    {"minecross", isUnvisited<ECSType::Minecross, EFuncType::MineWar>},
    {"kingroad", [] { return g_Self->kKingRoadHandler->hasKingRoadGift(); }},
    {"sign", [] { return g_Self->kGiftHandler->hasSignGift(); }},
};

}  // namespace

std::span<const SeasonFeature> qySeasonHandler::features() { return kFeatures; }

bool qySeasonHandler::isTaskTargetGetted(int score) const {
    return g_GameData["MonthTask"]["ScoreAward"].contains(score);
}

bool qySeasonHandler::hasTaskNotify() const { return hasWaitingAward(g_GameData["MonthTask"]["TaskList"]); }

bool qySeasonHandler::hasRedPoint() const {
    const Value& season = g_GameData["SeasonInfo"];
    if (!season.isTable()) return false;
    return equals(season["MonthAwardState"], 0) || equals(season["DailyAwardState"], 0) ||
           std::ranges::any_of(kFeatures, [](const SeasonFeature& feature) { return feature.hasNews(); }) ||
           hasTaskNotify();
}
