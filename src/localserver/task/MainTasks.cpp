/*
 * Lists the current tasks of the chains and pays the award of one that is reached. The role stores
 * just the ids of paid tasks; what is current follows from them and from preId, which names the
 * task before. claim adds an id, so the list it answers with already shows the successor.
 */
#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/Services.h"
#include "localserver/Tell.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/login/LoginAnswer.h"
#include "protocol/records/Tasks.h"
#include "protocol/task/Messages.h"
#include "tables/task/qyMainTaskTable.h"

// The chains of goals that lead through the game. Of each the player sees one task: the first whose award
// hasn't been taken.
namespace {

const Note<std::vector<int>> kPaid{"MainTasksPaid"};

bool isPaid(const Role& role, int taskId) { return std::ranges::count(kPaid.of(role), taskId) > 0; }

bool isReached(const Role& role, const qyMainTaskRecord& task) {
    switch (task.type) {
        case EMainTaskType::RoleLevel:
            return role.level() >= task.param1;
        case EMainTaskType::GameLevelNormal:
            return isLevelWon(role, task.param2, ELevelType::Normal);
        case EMainTaskType::GameLevelElite:
            return isLevelWon(role, task.param2, ELevelType::Elite);
        case EMainTaskType::FightValue:
            return role.game.Formation.BestFV >= task.param1;
        case EMainTaskType::BuildingUpgrade:
            return false;  // the city's buildings have no levels
    }
    return false;
}

bool isCurrent(const Role& role, const qyMainTaskRecord& task) {
    // Say tasks 1, 2 and 3 follow one another and 1 is paid. Task 1 gives way as 2 follows it, 2
    // is current, and 3 waits for 2. Once 3 is paid it stays listed as taken, having no successor.
    // The search for one is a lambda so that it runs for paid tasks alone.
    const bool isOpen = task.preId == 0 || isPaid(role, task.preId);
    const auto isLast = [&] { return !g_MainTaskTable.first(&qyMainTaskRecord::preId, task.id); };
    return isOpen && (!isPaid(role, task.id) || isLast());
}

std::vector<MainTask> mainTasks(const Role& role) {
    std::vector<MainTask> tasks;
    for (const qyMainTaskRecord& task : g_MainTaskTable.records()) {
        if (isCurrent(role, task))
            tasks.push_back({task.id, task.type, claimState(isReached(role, task), isPaid(role, task.id))});
    }
    return tasks;
}

Reply claim(const Request& request) {
    Role& role = request.role;
    const auto* task = g_MainTaskTable.getRecord(request.body["TaskId"].integer());
    if (!task) return EErrorCode::NotOffered;
    // Asked before isCurrent, since a paid task with a successor isn't current and would be
    // refused as not done.
    if (isPaid(role, task->id)) return EErrorCode::AwardTaken;
    if (!isCurrent(role, *task) || !isReached(role, *task)) return EErrorCode::TaskNotDone;
    kPaid.of(role).push_back(task->id);
    giveAwards(role, task->award);
    return answerWith(mainTasks(role));
}

const RegisterServices<EFuncType::MainTask> services{
    {MSG_ID::WS_MainTask_GetData_Req, tellWhenAsked<mainTasks>},
    {MSG_ID::WS_MainTask_Award_Req, claim},
};

const OnLoginAnswer toldAtLogin{tellOf<mainTasks>};

}  // namespace
