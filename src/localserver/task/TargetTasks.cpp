/*
 * Pays milestones whose kinds other features register. A RegisterTargets object puts a test into
 * kinds, and claim looks up the test by the task's type, then notes the id in the role's
 * TargetTask entry. A kind without a test is refused.
 */
#include "localserver/task/TargetTasks.h"

#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/entryOf.h"
#include "protocol/task/Messages.h"

namespace {

std::map<ETargetTaskType, RegisterTargets::IsReached>& kinds() {
    // Created on first use, so registrations from static objects elsewhere work whatever order
    // they are built in.
    static std::map<ETargetTaskType, RegisterTargets::IsReached> all;
    return all;
}

Reply claim(const Request& request) {
    const auto* task = g_TargetTaskTable.getRecord(request.body["TaskId"].integer());
    if (!task || !kinds().contains(task->type)) return EErrorCode::NotOffered;
    const bool isReached = kinds().at(task->type)(request.role, *task);
    std::vector<int>& claimed =
        entryOf(request.role.game.TargetTask, &TargetTaskState::TaskType, task->type).GetList;
    const bool isTaken = std::ranges::count(claimed, task->id) > 0;
    if (const auto refusal = refusalOf(claimState(isReached, isTaken))) return *refusal;
    claimed.push_back(task->id);
    giveAwards(request.role, task->award);
    return Value::record({{"TargetTask", toValue(request.role.game.TargetTask)}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_TargetTask_Award_Req, claim},
};

}  // namespace

RegisterTargets::RegisterTargets(ETargetTaskType kind, IsReached isReached) { kinds()[kind] = isReached; }
