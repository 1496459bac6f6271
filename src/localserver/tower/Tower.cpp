#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "tables/task/qyTargetTaskTable.h"

namespace {

bool hasCleared(const Role& role, int layer) {
    const int best = role.game["PataInfo"]["BaseInfo"]["BestLayer"].integer();
    return layer < best || best >= g_TargetTaskTable.getMaxLevelByType(ETargetTaskType::Pata);
}

Reply claimFirstClear(const Request& request) {
    const auto* task = g_TargetTaskTable.getRecord(request.body["TaskId"].integer());
    if (!task || task->type != ETargetTaskType::Pata) return EErrorCode::NotOffered;
    if (!hasCleared(request.role, task->param2)) return EErrorCode::LevelLocked;
    std::vector<int>& claimed =
        entryOf(request.role.game.TargetTask, &TargetTaskState::TaskType, task->type).GetList;
    if (std::ranges::count(claimed, task->id)) return EErrorCode::IllegalRequest;
    claimed.push_back(task->id);
    giveAwards(request.role, task->award);
    return Value::record({{"TargetTask", toValue(request.role.game.TargetTask)}});
}

const RegisterServices services{
    {MSG_ID::WS_TargetTask_Award_Req, claimFirstClear},
};

}  // namespace
