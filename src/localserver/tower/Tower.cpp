/*
 * Tells the tower's target tasks whether their layer is cleared, reading the best layer from the
 * game data by key.
 */
#include "localserver/task/TargetTasks.h"

namespace {

bool hasCleared(const Role& role, const qyTargetTaskRecord& layer) {
    const int best = role.game["PataInfo"]["BaseInfo"]["BestLayer"].integer();
    return layer.param2 < best || best >= g_TargetTaskTable.getMaxLevelByType(ETargetTaskType::Pata);
}

const RegisterTargets firstClears{ETargetTaskType::Pata, hasCleared};

}  // namespace
