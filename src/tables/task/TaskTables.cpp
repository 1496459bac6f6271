/*
 * Sets up the tables of daily, main and target tasks, activeness chests and store achievements,
 * and checks most of them. Main tasks are also held against the campaign's levels and against each
 * other.
 */
#include "tables/campaign/qyForceSetTable.h"
#include "tables/common/DesignData.h"
#include "tables/task/qyAchivementGpTable.h"
#include "tables/task/qyActivenessRewardTable.h"
#include "tables/task/qyDailyTaskTable.h"
#include "tables/task/qyMainTaskTable.h"
#include "tables/task/qyTargetTaskTable.h"

TABLE(g_DailyTaskTable, "task/dailyTask");
TABLE(g_ActivenessRewardTable, "task/activenessReward");
TABLE(g_ActivenessWeekRewardTable, "task/activenessWeekReward");
TABLE(g_MainTaskTable, "task/mainTask");
TABLE(g_TargetTaskTable, "task/targetTask");
TABLE(g_AchivementGpTable, "task/achivementgp");

namespace {

// Takes param2 as a campaign level only for the two types won in the campaign. Other types give an
// empty list, so a FightValue task has no level to be looked up.
Ids levelOf(const qyMainTaskRecord& task) {
    const bool isWonInCampaign =
        task.type == EMainTaskType::GameLevelNormal || task.type == EMainTaskType::GameLevelElite;
    return isWonInCampaign ? Ids{task.param2} : Ids{};
}

}  // namespace

CHECKS() {
    Rows(g_TargetTaskTable, &qyTargetTaskRecord::id).needAwards(&qyTargetTaskRecord::award);
    // The task before is looked up in the same table, so removing a row affects those that follow
    // it.
    Rows(g_MainTaskTable, &qyMainTaskRecord::id)
        .need("main task", hasRow<g_MainTaskTable>, &qyMainTaskRecord::preId)
        .need("campaign level", hasRow<g_ForceSetTable>, levelOf)
        .needAwards(&qyMainTaskRecord::award);
    // Joins the awards of all three level bands, so that each is checked and not just the one a
    // given player would get.
    Rows(g_DailyTaskTable, &qyDailyTaskRecord::type)
        .needAwards([](const auto& task) { return joined(task.award); })
        .needTold(&qyDailyTaskRecord::description, &qyDailyTaskRecord::maxComplete);
    // The chests of the day and the week share a record type and so the same check.
    for (const auto* chests : {&g_ActivenessRewardTable, &g_ActivenessWeekRewardTable})
        Rows(*chests, &qyActivenessRewardRecord::id).needAwards(&qyActivenessRewardRecord::rewardItem);
}
