/*
 * Decides whether the season shows a red point, from its own awards, the news of its features and
 * the waiting month task awards. kFeatures pairs each feature's name with a question to the
 * handler in charge, and features() gives out that same table, so an entry added there also counts
 * for the red point.
 */
#include "gamecore/player/season/qySeasonHandler.h"

#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "protocol/records/SeasonInfo.h"
#include "protocol/records/Tasks.h"

namespace {

// The kind and the function are template arguments, so each instance takes no parameters and fits
// into kFeatures like the lambdas do.
template <ECSType kind, EFuncType function>
bool isUnvisited() {
    return g_Self->kSetHandler->getCSFirstRedType(kind) && !qyFunHelper::isLockNoTip(function);
}

// The table holds questions, not answers: g_Self is used only when one is asked, and must exist by
// then.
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
    // A score counts as taken once it is listed in ScoreAward.
    return std::ranges::count(told(&MonthTask::ScoreAward), score) > 0;
}

bool qySeasonHandler::hasTaskNotify() const { return hasWaitingAward(told(&MonthTask::TaskList)); }

bool qySeasonHandler::hasRedPoint() const {
    const auto season = ifTold<SeasonInfo>();
    // Until the season was told there is no red point, even if a feature has news.
    if (!season) return false;
    // A state of 0 in either award is enough, and the features and tasks are then not asked.
    return season->MonthAwardState == 0 || season->DailyAwardState == 0 ||
           std::ranges::any_of(kFeatures, [](const SeasonFeature& feature) { return feature.hasNews(); }) ||
           hasTaskNotify();
}
