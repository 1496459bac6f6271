/*
 * Answers for two rewards of the tower: target tasks for cleared layers, and awards claimed once
 * for a total score. Both only read how far the climb has come.
 */
#include "localserver/ScoreAwards.h"
#include "localserver/task/TargetTasks.h"
#include "localserver/tower/Climb.h"
#include "protocol/tower/Messages.h"
#include "tables/tower/qyPataScoreAwardTable.h"

namespace {

/// A layer is cleared once the player has left it; the top one has nothing above.
bool hasCleared(const Role& role, const qyTargetTaskRecord& layer) {
    const int best = kTower.of(role).BaseInfo.BestLayer;
    // With a best layer of 46, tasks up to 45 are done. Once the best reaches the highest level
    // among these tasks, all of them are.
    return layer.param2 < best || best >= g_TargetTaskTable.getMaxLevelByType(ETargetTaskType::Pata);
}

Reply claimForScore(const Request& request) {
    PataInfo& tower = kTower.of(request.role);
    const auto refused =
        claimScoreAward(request.role, g_PataScoreAwardTable, request.body["AwardScore"].integer(),
                        tower.BaseInfo.TotalScore, tower.ScoreAwardInfo.IndexList);
    if (refused) return *refused;
    return towerAnswer(request.role, {"BaseInfo", "ScoreAwardInfo"});
}

const RegisterTargets firstClears{ETargetTaskType::Pata, hasCleared};
const RegisterServices<EFuncType::Pata> services{{MSG_ID::WS_Pata_GetScoreAward_Req, claimForScore}};

}  // namespace
