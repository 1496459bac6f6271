#include "gamecore/player/task/TargetTasks.h"

#include "gamecore/GameData.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "tables/task/qyTargetTaskTable.h"
#include "tables/trial/TrialEnums.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

namespace {

/// A layer counts once the player has left it; the top one has nothing above.
int passedLayers() {
    const int best = g_Self->kPataHandler->getBestLayer();
    return best >= g_TargetTaskTable.getMaxLevelByType(ETargetTaskType::Pata) ? best : best - 1;
}

/// The difficulty up to which every trial has stars without a gap.
int passedTrialLevels() {
    int passed = static_cast<int>(ETrialLevel::MaxCount);
    for (const auto& trial : g_HeroTrialBaseTable.records())
        passed = std::min(passed, g_Self->kHeroTrialHandler->getTrialCurrDiff(trial.trialId));
    return passed;
}

std::size_t soulsInHall(int hallId) {
    return g_Self->kHeroSoulHallHandler->getHall(hallId).HeroSoulList.size();
}

}  // namespace

bool isTargetTaskReached(const qyTargetTaskRecord& task) {
    switch (task.type) {
        case ETargetTaskType::GameLevelNormal:
        case ETargetTaskType::GameLevelElite:
        case ETargetTaskType::GameLevelHard:
            return g_Self->kWarPathHandler->bForcePassed(task.param2, static_cast<ELevelType>(task.type));
        case ETargetTaskType::Pata:
            return task.param2 <= passedLayers();
        case ETargetTaskType::HeroTrial:
            return task.param2 <= passedTrialLevels();
        case ETargetTaskType::HeroHandBook:
            return g_Self->kHeroHandler->getHasCountryNum(static_cast<ECountryType>(task.param1)) >=
                   task.param2;
        case ETargetTaskType::HeroSoulHall:
            return soulsInHall(task.param2) >= static_cast<std::size_t>(task.param3);
    }
    return false;
}

bool isTargetTaskTaken(const qyTargetTaskRecord& task) {
    const auto& states = g_GameData.TargetTask;
    const auto state = std::ranges::find(states, task.type, &TargetTaskState::TaskType);
    return state != states.end() && std::ranges::count(state->GetList, task.id);
}

bool hasTargetTaskRed(ETargetTaskType kind, int param1, int param2) {
    const bool isChapter = kind <= ETargetTaskType::GameLevelHard;
    const bool isCountry = kind == ETargetTaskType::HeroHandBook;
    return std::ranges::any_of(g_TargetTaskTable.records(), [&](const qyTargetTaskRecord& task) {
        return task.type == kind && (!(isChapter || isCountry) || task.param1 == param1) &&
               (!isChapter || task.param2 == param2) && !isTargetTaskTaken(task) && isTargetTaskReached(task);
    });
}
