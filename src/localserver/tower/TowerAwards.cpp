#include "localserver/Gains.h"
#include "localserver/task/TargetTasks.h"
#include "localserver/tower/Climb.h"
#include "tables/tower/qyPataScoreAwardTable.h"

namespace {

/// A layer is cleared once the player has left it; the top one has nothing above.
bool hasCleared(const Role& role, const qyTargetTaskRecord& layer) {
    const int best = kTower.of(role).BaseInfo.BestLayer;
    return layer.param2 < best || best >= g_TargetTaskTable.getMaxLevelByType(ETargetTaskType::Pata);
}

Reply claimScoreAward(const Request& request) {
    PataInfo& tower = kTower.of(request.role);
    const qyScoreAwardRecord* step = g_PataScoreAwardTable.getRecord(request.body["AwardScore"].integer());
    std::vector<PataInfo::Step>& claimed = tower.ScoreAwardInfo.IndexList;
    if (!step || std::ranges::count(claimed, step->score, &PataInfo::Step::Score))
        return EErrorCode::IllegalRequest;
    if (step->score > tower.BaseInfo.TotalScore) return EErrorCode::LevelLocked;
    claimed.push_back({step->score});
    giveAwards(request.role, step->awardList);
    return towerAnswer(request.role, {"BaseInfo", "ScoreAwardInfo"});
}

const RegisterTargets firstClears{ETargetTaskType::Pata, hasCleared};
const RegisterServices services{{MSG_ID::WS_Pata_GetScoreAward_Req, claimScoreAward}};

}  // namespace
