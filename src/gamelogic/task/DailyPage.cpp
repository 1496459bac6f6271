/*
 * Shows the daily tasks and two chest bars, one for the day and one for the week, all from a
 * single DailyTask record. build makes the bars and has to run before refresh, which uses them
 * unchecked. Claiming only sends a request; the page shows the outcome when it is refreshed.
 */
#include "gamelogic/task/DailyPage.h"

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/task/TaskRow.h"
#include "protocol/task/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/task/qyDailyTaskTable.h"

namespace {

void showTask(Row& row, const DailyTask::Chore& chore) {
    // The claim handler runs at a later tap, so it keeps a copy of the number and not the chore.
    const int type = chore.TaskType;
    const qyDailyTaskRecord& task = g_DailyTaskTable.getOrEmpty(type);
    // A Count of 2 with maxComplete 5 and active 10 reads "2/5" and "+10".
    row.setText("lbCount", fmt::format("{}/{}", chore.Count, task.maxComplete));
    row.setText("lbActive", fmt::format("+{}", task.active));
    TaskRow{.icon = qyIconHelper::getDailyIconPath(type),
            .title = task.linkName,
            .desc = task.description,
            .awards = task.awardAt(g_Self->getLevel()),
            .state = chore.State,
            .claim = [type] { ask::WS_DailyTask_Complete_Req(type); },
            .link = task.linkUrl,
            .go = [link = task.linkUrl] { qyLinkHelper::execLink(link); }}
        .showIn(row);
}

}  // namespace

void DailyPage::build() {
    day_.emplace(part("day"), g_ActivenessRewardTable,
                 [](int points) { ask::WS_DailyTask_Award_Req(points); });
    week_.emplace(part("week"), g_ActivenessWeekRewardTable,
                  [](int points) { ask::WS_DailyTask_WeekAward_Req(points); });
}

void DailyPage::refresh() {
    const auto today = told<DailyTask>();
    day_->refresh(today.ActiveCount, today.AwardList);
    week_->refresh(today.WeekTaskInfo.ActiveCount, today.WeekTaskInfo.AwardList);
    list().fill(waitingFirst(today.TaskList), showTask);
}
