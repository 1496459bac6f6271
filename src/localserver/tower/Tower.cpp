#include "localserver/Gains.h"
#include "localserver/Requests.h"
#include "tables/task/qyTargetTaskTable.h"

namespace {

bool hasCleared(const Role& role, int layer) {
    const int best = role.game["PataInfo"]["BaseInfo"]["BestLayer"].integer();
    return layer < best || best >= g_TargetTaskTable.getMaxLevelByType(ETargetTaskType::Pata);
}

std::vector<int>& claimedOf(Role& role, ETargetTaskType kind) {
    auto& states = role.game.TargetTask;
    const auto state = std::ranges::find(states, kind, &TargetTaskState::TaskType);
    return (state != states.end() ? *state : states.emplace_back(kind)).GetList;
}

Reply claimFirstClear(const Request& request) {
    const auto* task = g_TargetTaskTable.getRecord(request.body["TaskId"].integer());
    if (!task || task->type != ETargetTaskType::Pata) return EErrorCode::NotOffered;
    if (!hasCleared(request.role, task->param2)) return EErrorCode::LevelLocked;
    std::vector<int>& claimed = claimedOf(request.role, task->type);
    if (std::ranges::count(claimed, task->id)) return EErrorCode::IllegalRequest;
    claimed.push_back(task->id);
    giveAwards(request.role, task->award);
    return Value::record({{"TargetTask", toValue(request.role.game.TargetTask)}});
}

}  // namespace

Services towerServices() { return {{MSG_ID::WS_TargetTask_Award_Req, claimFirstClear}}; }
